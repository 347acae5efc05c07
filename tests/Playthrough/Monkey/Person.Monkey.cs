using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;

namespace Playthrough.Tests;

// For a player who follows no plan, and may end the game himself.
partial class Person
{
    public bool HasLeft => client.World.IsQuitting;

    public static bool WaitsForServer => IsAsking;

    public void Look() => critic.Look(Texts());

    /// <summary>Clicks the way into a battle, and leaves that to the hero.</summary>
    public void GoAndFight(string[] way, Func<bool> isOver)
    {
        foreach (var thing in way)
        {
            Click(thing);
            WaitForServer(); // a map is drawn anew when its progress comes
        }
        WaitFor("the battle", () => Monkey.Scene > SceneType.LobbyScene);
        WaitFor("its end", () =>
        {
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
            if (VezUIManager.Instance.GetActivePopup() == PopupUIType.TalkScriptPopupUI)
                VezProxyManager.GetGameProxy()!.OnTalkEscape();
            return isOver();
        }, seconds: 400);
    }

    /// <summary>Ends the game and starts it again, up to its logo.</summary>
    public void Relaunch(Action? meanwhile = null)
    {
        client.Dispose();
        meanwhile?.Invoke();
        StartGame();
    }
}
