using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.InGame;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;

namespace Game.UI.Modes;

/// <summary>A rift that was won. While it is repeated, the next run begins from here.</summary>
public sealed class DailyResultPopupUI : BaseResultPopupUI
{
    const float TimeSeconds = 0.7f;

    [Content] ContinueCountDownUI m_cCountDown = new();

    /// <summary>The one that makes more of some rewards, if it runs.</summary>
    public static Rules.Model.HotTimeEvent? HotTime =>
        VezDataManager.HotTimeEvent.GetActiveEvent(HOT_TIME_EVENT_CONTENT.HotTimeEventDaily, HOT_TIME_EVENT_BUFF.UpgradeStone);

    protected override MsgID ClearRequest => MsgID.MsgClearDailyInvasion;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameDailyInvasionResultUI;

    public static void SetIsRewardBuffed(RewardInfo reward)
    {
        if (HotTime is { } hotTime && ChallengeRules.IsPromotionStone(reward.SavedType, reward.TemplateID))
            reward.SetBuffedContext(hotTime);
    }

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        Web?.ReqClearDailyInvasion(Now.SelectedDailyID, Now.selectedDailyIDX, true);
        BlurBattle();
    }

    public override void OnResClearDaily(List<RewardInfo> rewardList)
    {
        rewardList.ForEach(SetIsRewardBuffed);
        // Midnight ends the repeating as the last ticket does.
        var day = Tables.DailyInvasion.FindContext(Now.SelectedDailyID)?.m_eDayType;
        if (MyHero.dailyTicket < 1 || day != VezDataManager.NetData.GetToday())
            Now.CancelConsecutivePlay();
        StopRoutines();
        StartRoutine(WaitShowUI(rewardList));
    }

    IEnumerator WaitShowUI(List<RewardInfo> rewards)
    {
        m_isResultUIComplite = false;
        m_timeObj.Show(true);
        yield return UpdateCall(TimeSeconds, 0, m_iClearSec, SetTime);
        yield return m_cRewardViewer.SetInfo(rewards, bIsAllCreate: true);
        yield return ButtonDirect();
        m_isResultUIComplite = true;
        if (Now.IsConsecutivePlaying)
            yield return m_cCountDown.Count();
    }
}
