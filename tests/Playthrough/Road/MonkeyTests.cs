using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;

namespace Playthrough.Tests;

/// <summary>
/// Presses whatever can be pressed, and the back key. $PRESSES says how often, $SEED in which order; the options, which can
/// end the game, have tests of their own.
/// </summary>
public sealed class MonkeyTests : Journey
{
    const int FramesToWait = 1500, PressesInBattle = 25;

    readonly Random random = new(Setting("SEED", 1));
    readonly Dictionary<string, int> pressed = [];
    readonly Queue<string> lately = [];
    readonly Dictionary<string, string> errors = [];

    Person player = null!;

    static int Setting(string name, int otherwise) => int.TryParse(Environment.GetEnvironmentVariable(name), out var value) ? value : otherwise;

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    static bool IsInLobby => VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene) && !VezSceneManager.Instance.IsLoading;

    [Theory]
    [InlineData("Poor", "setstory 3")]
    [InlineData("Rich", "setlevel 60,setstory 15,setzarn 20,addgold 500000000,addcash 90000,addmaterials 500,addsouls 200")]
    public void Nothing_that_is_pressed_fails_or_leaves_a_lock(string name, string cheats)
    {
        player = Begin(name, cheats.Split(','));
        player.Expect(""); // all are collected, each with the presses that led to it
        Log.Printed += Hear;
        try
        {
            for (int press = 0, inBattle = 0; press < Setting("PRESSES", 300); press++)
            {
                inBattle = IsInLobby ? 0 : inBattle + 1;
                if (inBattle > PressesInBattle)
                    player.StartAgain();
                else
                    PressSomething();
            }
            if (IsInLobby)
                GoBack();
        }
        finally
        {
            Log.Printed -= Hear;
            Assert.True(errors.Count == 0, string.Join("\n\n", errors.Values));
        }
        if (IsInLobby)
            player.CompareWithFreshSignIn();
    }

    void Hear(Engine.Core.LogLevel level, string text)
    {
        if (level == Engine.Core.LogLevel.Error)
            errors.TryAdd(string.Concat(text.Take(200)), $"after {string.Join(", ", lately)}: {string.Join('\n', text.Split('\n').Take(6))}");
    }

    void PressSomething()
    {
        var things = new List<RectTransform>();
        for (var frames = 0; things.Count == 0; frames++)
        {
            Assert.True(frames < FramesToWait, $"nothing can be pressed at {Top}, after {string.Join(", ", lately)}");
            player.Step();
            player.WaitForServer();
            things = [.. Person.Seen<Component>().Where(part => part is IPointerClick).Select(part => part.Transform).OfType<RectTransform>().Where(Person.IsWithinReach)];
        }
        if (Top == PopupUIType.GameOptionUI || (Top != PopupUIType.None && random.Next(14) == 0))
        {
            Note("the back key");
            player.Press(Key.Escape);
            return;
        }
        // What is new is more tempting.
        var thing = things.MinBy(one => random.NextDouble() * (1 + pressed.GetValueOrDefault(one.Path)))!;
        pressed[thing.Path] = pressed.GetValueOrDefault(thing.Path) + 1;
        Note($"{thing.Name} of {Top}");
        player.Hand.Click(Person.Middle(thing));
        player.Watch(random.Next(4) == 0 ? 0.1f : 0.4f);
    }

    /// <summary>The back key, or else some button, leads out of everything.</summary>
    void GoBack()
    {
        for (var presses = 0; Top != PopupUIType.None && IsInLobby; presses++)
        {
            Assert.True(presses < 60, $"there is no way out of {Top}");
            var before = Top;
            player.Press(Key.Escape);
            player.Watch(1);
            if (Top == before)
                PressSomething();
        }
    }

    void Note(string press)
    {
        lately.Enqueue(press);
        if (lately.Count > 5)
            lately.Dequeue();
    }
}
