using Engine.Core;
using Game.UI.Framework;
using Game.UI.InGame;

namespace Game.UI.Arena;

/// <summary>The two who are about to duel. When it closes, the count begins.</summary>
public sealed class PvPStartPopupUI : UIPopup
{
    [Content] FighterCard m_MyTeam, m_EnemyTeam;

    public override PopupUIType GetPopupUIType() => PopupUIType.PVPStartUI;

    protected override void OnShowPopup(object? obj)
    {
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        SetMyInfo();
        SetEnemyInfo();
    }

    void SetMyInfo() => m_MyTeam.SetInfo(FighterCard.Own(MyHero.PvPInfo), MyHero.PvPInfo.LeagueRanking);

    void SetEnemyInfo()
    {
        if (Now.PVPOpponentHero is { } rival)
            m_EnemyTeam.SetInfo(FighterCard.Of(rival), rival.DuelRanking);
    }

    protected override void OnHidePopup() =>
        GameMainUI.Current?.GetUIObject().GetStartCountDownUI.GetOrAdd<PvPStartCountDown>().StartCountDown();
}
