using Game.App;
using Game.UI.Framework;
using Game.UI.Modes;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The two towers. Here the replies open the screens, the result among them.</summary>
partial class WebNet
{
    public void ReqInfiniteTowerInfo() => SendRequest(MsgID.MsgInfiniteTowerInfo, new InfiniteTowerInfoRequest());

    void ResInfiniteTowerInfo(InfiniteTowerInfoResponse reply)
    {
        TakeUpTowers(reply.InfiniteTowerInfoMap.Values);
        TakeUpTowerTickets(reply.InfiniteTowerTicket, reply.InfiniteTowerTicketRemainingTimeSec);
        Now.isRemainStart_InfiniteTicket = true;
        Now.InfiniteTower_resetDate = DateTime.FromOADate(reply.ResetDate);
        MyHero.UpdateInfiniteTowerResetRemainTime();
        if (!reply.IsNoEntryTime)
        {
            Bus?.ShowPopupUI(PopupUIType.LobbyInfinityEntrancePopupUI);
            Bus?.OnRefreshMoney();
            if (Now.InfiniteInfo is { } floor)
                Bus?.OnRefreshInfiniteTower(floor.m_eInfiniteTowerMainType);
        }
        if (reply.IsResetRec)
            MessagePopupExtension.SystemDlg(Texts.TowersHaveTurned);
        if (reply.IsNoEntryTime)
            MessagePopupExtension.SystemDlg(Texts.TowersAreClosed);
    }

    public void ReqStartInfiniteTower(uint _uStageID) =>
        SendRequest(MsgID.MsgStartInfiniteTower, new StartInfiniteTowerRequest { StageId = (int)_uStageID });

    void ResStartInfiniteTower(StartInfiniteTowerResponse reply)
    {
        var floor = (uint)reply.StageId;
        Now.SetGamePlayInfo(ContentType.INFINITE_TOWER, floor);
        MyHero.ApplyStatusInfoUpdate(reply.StatusInfo);
        TakeUpTowerTickets(reply.InfiniteTowerTicket, reply.InfiniteTowerTicketRemainingTimeSec);
        Now.InfiniteWebState = reply.StatusInfo;
        Now.InfiniteTowerStartKey = reply.StartKey;
        Now.IsInfiniteTowerGiveup = false;
        Now.InfiniteInfo = Tables.InfiniteTower.FindContext(floor);
        Bus?.OnResStartGame(floor);
        Bus?.OnRefreshMoney();
    }

    /// <summary>Tells that a floor is won. The hero takes his pose meanwhile.</summary>
    public void ReqClearInfiniteTower() => SendQuietly(MsgID.MsgClearInfiniteTower, new ClearInfiniteTowerRequest
    {
        StageId = (int)Now.CurrentStageID,
        StartKey = Now.InfiniteTowerStartKey,
        StatusInfo = Now.InfiniteWebState,
        ClearSec = VezTimeManager.Instance.RealPlayTimeInSecond,
    });

    void ResClearInfiniteTower(ClearInfiniteTowerResponse reply)
    {
        TakeUpTowerTickets(reply.InfiniteTowerTicket, reply.InfiniteTowerTicketRemainingTimeSec);
        var rewards = ReplyChanges.TakeUp(reply);
        TakeUpTowers(reply.InfiniteTowerInfoMap.Values);
        if (!reply.IsResetRec && Tables.InfiniteTower.FindContext((uint)reply.StageId) is { } floor)
            TellOfFloor(floor);
        InfiniteTowerScene.ShowAnswer(() =>
        {
            InfiniteTowerResultPopupUI.Open(isCleared: true);
            Bus?.OnRefreshInfiniteTower(rewards);
            TellOfTurning(reply.IsResetRec, reply.IsNoEntryTime);
        });
    }

    /// <summary>Has the lobby say that a key was found, or the end reached.</summary>
    static void TellOfFloor(InfiniteTowerInfo floor)
    {
        const uint foundKey = 258020009;
        var isSilrum = floor.m_eInfiniteTowerMainType == InfiniteTowerMainType.INFINITE_TOWER_SILRUM;
        if (isSilrum && floor.m_eInfiniteTowerSubType == InfiniteTowerSubType.SPECIAL)
            Screens.ReserveMessage(new OpenGetMessage
            {
                message = TemplateExtension.GetTextFormat(foundKey,
                    TemplateExtension.GetTextFormat(Texts.Floor, floor.m_iFloorString)),
                iconPath = "UI/UI_InfiniteTower/Icon_Key",
            });
        if (floor.IsLast())
            Screens.ReserveMessage(new OpenGetMessage
            {
                message = TemplateExtension.GetText(isSilrum ? Texts.EndOfSilrum : Texts.EndOfInferno),
            });
    }

    void ResClearFailInfiniteTower(ClearFailInfiniteTowerResponse reply)
    {
        TakeUpTowers(reply.InfiniteTowerInfoMap.Values);
        if (!Now.IsInfiniteTowerGiveup)
            InfiniteTowerResultPopupUI.Open(isCleared: false);
        TellOfTurning(reply.IsResetRec, reply.IsNoEntryTime);
    }

    public void ReqOpenInfiniteTower(InfiniteTowerMainType _eTowerType) =>
        SendRequest(MsgID.MsgOpenInfiniteTower,
            new OpenInfiniteTowerRequest { TargetTowerMainType = (int)_eTowerType });

    void ResOpenInfiniteTower(OpenInfiniteTowerResponse reply)
    {
        TakeUpTowers(reply.InfiniteTowerInfoMap.Values);
        Screens.HidePopupUI(PopupUIType.LobbyInfiniteKeyOpenPopupUI);
        Bus?.ShowPopupUI(PopupUIType.LobbyInfiniteTowerOpenPopupUI);
    }

    static void TakeUpTowers(IEnumerable<OvrinCommon.InfiniteTower_Info> records) =>
        Records.Each(records, MyHero.UpdateInfiniteTower);

    static void TakeUpTowerTickets(int count, int seconds)
    {
        MyHero.infiniteTowerTicket = count;
        MyHero.infiniteTower_remaining_time_sec = seconds;
    }

    static void TellOfTurning(bool haveTurned, bool areClosed)
    {
        if (haveTurned)
            MessagePopupExtension.SystemDlg(Texts.TowersHaveTurned);
        else if (areClosed)
            MessagePopupExtension.ConfirmDlg(Texts.TowersAreClosed, static () => Bus?.EndStage(LobbyModeType.MODE_LOBBY));
    }
}
