using Game.App;
using Game.UI.Account;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The dungeons of the weekdays.</summary>
partial class WebNet
{
    public void ReqStartDailyInvasion(uint dailyID) =>
        SendRequest(MsgID.MsgStartDailyInvasion, new StartDailyInvasionRequest { DailyInvasionId = (int)dailyID });

    void ResStartDailyInvasion(StartDailyInvasionResponse reply)
    {
        Now.selectedDailyIDX = reply.DailyInvasionIdIdx;
        Bus?.OnResStartDaily((uint)reply.DailyInvasionId);
        Bus?.OnRefreshMoney();
    }

    public void ReqClearDailyInvasion(uint dailyID, long dailyIDX, bool isClear) =>
        SendRequest(MsgID.MsgClearDailyInvasion, new ClearDailyInvasionRequest
        {
            DailyInvasionId = (int)dailyID,
            DailyInvasionIdIdx = dailyIDX,
            ClearSec = Now.selectedDailyMode == ModeType.SURVIVAL ? 0 : VezTimeManager.Instance.RealPlayTimeInSecond,
            ClearFlag = isClear,
        });

    void ResClearDailyInvasion(ClearDailyInvasionResponse reply)
    {
        if (!MyHero.daily_State.Contains(reply.DailyInvasionId))
            MyHero.daily_State.Add(reply.DailyInvasionId);
        var rewards = ReplyChanges.TakeUp(reply);
        Bus?.OnResClearDaily(rewards);
        if (Tables.DailyInvasion.FindContext((uint)reply.DailyInvasionId) is { } rift
            && Enum.TryParse<AdjustEventType>($"DIMENSIONAL_{rift.m_eDayType}", ignoreCase: true, out var played))
            VezGameServicesManager.Instance.SetAdjustEvent(played);
    }

    public void ReqBuyDailyInvasionCount() =>
        SendRequest(MsgID.MsgBuyDailyInvasionCount, new BuyDailyInvasionCountRequest());

    void ResBuyDailyInvasionCount(BuyDailyInvasionCountResponse reply)
    {
        if (reply.CalculateSize() == 0)
        {
            VezLogManager.Error("ResBuyDailyInvasionCount Data is null");
            return;
        }
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshPopupDaily();
        Bus?.OnRefreshMoney();
    }
}
