using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The doors of the two towers, and how long it is until they turn.</summary>
public sealed class InfinityEntrancePopupUI : ChallengeScreen
{
    const uint TurnIn = 258030014, Lesson = 23010;
    const float FadeSeconds = 0.5f;

    [Content] Text m_txtRemainTime;

    int shownMinutes;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyInfinityEntrancePopupUI;

    protected override void OnShowPopup(object? obj)
    {
        shownMinutes = -1;
        ShowTitle(Texts.EndlessTowers);
        Bus?.OnSetActiveMoneyType(MoneyType.INFINITE_TOWER_TICKET);
        VezTimeManager.Instance.AddTicketRemainTimer(MyHero.UpdateInfiniteTicket);
        VezTimeManager.Instance.AddCalculateInfiniteResetRemainTime(MyHero.UpdateInfiniteTowerResetRemainTime);
        EndLesson(Lesson);
    }

    protected override void OnHidePopup()
    {
        VezTimeManager.Instance.DeleteTicketRemainTimer(MyHero.UpdateInfiniteTicket);
        VezTimeManager.Instance.DeleteCalculateInfiniteResetRemainTime(MyHero.UpdateInfiniteTowerResetRemainTime);
        Bus?.OnSetInactiveMoneyType();
    }

    protected override void OnFrame()
    {
        var minutes = (int)Math.Max(0, Now.InfiniteTower_resetDate_remain_time / 60);
        if (minutes != shownMinutes)
            m_txtRemainTime.SetTextFormat(TurnIn, minutes / 1440, minutes / 60 % 24, minutes % 60);
        shownMinutes = minutes;
    }

    /// <summary>A new month: the towers have turned. Who stands on a floor is told when he wants to go in.</summary>
    public override void OnResQuestRemainSec()
    {
        if (Now.InfiniteTower_resetDate_remain_time <= 0 && Screens.GetActivePopup() == GetPopupUIType())
            Web?.ReqInfiniteTowerInfo();
    }

    public void OnClickSilum() => Enter(InfiniteTowerMainType.INFINITE_TOWER_SILRUM);

    public void OnClickInferno() => Enter(InfiniteTowerMainType.INFINITE_TOWER_INFERNO);

    void Enter(InfiniteTowerMainType tower) => AutoFade.Instance.Fade(FadeSeconds, () =>
    {
        if (m_bEnabled)
            InfiniteTowerPopupUI.Open(tower);
    }, FadeSeconds);
}
