using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The league of duels. The server chooses the opponent.</summary>
public sealed class PvPPopupUI : LeaguePopupUI
{
    const uint LessonOfTheButton = 21020;

    protected override BattleType battleType => BattleType.DUEL;
    protected override uint Title => 1014;

    public override PopupUIType GetPopupUIType() => PopupUIType.PvPPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        Tutorials.CheckStartTutorial(LessonOfTheButton, TutoTermsType.BUTTON_CLICK, "Btn_1");
    }

    protected override void StartMatch() => Web?.ReqStartDuel();
}
