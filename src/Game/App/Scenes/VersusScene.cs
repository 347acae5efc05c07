using System.Numerics;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;

namespace Game.App;

/// <summary>What the scenes have in common in which players' heroes fight each other.</summary>
public abstract class VersusScene : BattleScene
{
    /// <summary>How far the hero is seen before whom he has beaten.</summary>
    const float BeforeLoser = 3.5f;

    static readonly Vector3 towardsPlayer = Vector3.Normalize(new(1, 0, 1));

    public override void InitSessionCheck() => VezSessionManager.Instance.StartSessionCheck(EndSession);

    /// <summary>The camera comes to the hero, who has won or lost.</summary>
    protected void ShowOutcome(bool isWon)
    {
        if (isWon)
            Actors.SetForceBIdleStatePlayer();
        if (Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is { } hero && !hero.IsDying())
        {
            if (Actors.FindRival() is { } rival
                && Vector3.Distance(rival.Transform.Position, hero.Transform.Position) < BeforeLoser)
                hero.SetForcePosition(rival.Transform.Position + towardsPlayer * BeforeLoser);
            if (isWon)
                hero.Triumph();
            else
                hero.SetLookAt(hero.Transform.Position + towardsPlayer);
        }
        var closeUp = isWon ? "Event_PVP_Win_CUT" : "Event_PVP_Lose_CUT";
        VezEventSceneManager.Instance.LoadEventScene(closeUp)?.PlayScene(false);
        VezSoundManager.Instance.PlaySound(isWon ? "common_ui_PveWin_01" : "common_ui_GameOver_01", GameObject);
        Screens.HidePopupUI(PopupUIType.InGamePvPUI);
        Screens.HideCanvasGroup(CanvasGroupType.Hud);
    }
}
