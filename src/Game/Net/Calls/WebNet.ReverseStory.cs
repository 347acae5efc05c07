using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>
/// The reverse story. Not every server keeps it; with one that doesn't, it is played without any of these.
/// </summary>
partial class WebNet
{
    public void ReqReverseStoryInfo() => SendRequest(MsgID.MsgReverseStoryInfo, new ReverseStoryInfoRequest());

    void ResReverseStoryInfo(ReverseStoryInfoResponse reply)
    {
        if (Records.One(reply.InfoMap, MyHero.UpdateReverseStory))
            Bus?.OnRefreshReverseStory();
    }

    public void ReqStartReverseStory(uint stage) =>
        SendRequest(MsgID.MsgStartReverseStory, new StartReverseStoryRequest { StageId = (int)stage });

    void ResStartReverseStory(StartReverseStoryResponse reply)
    {
        var stage = (uint)reply.StageId;
        MyHero.UpdateGoods(MoneyType.STAMINA, reply.Stamina, false);
        MyHero.stamina_remaining_time_sec = reply.StaminaRemainingTimeSec;
        MyHero.BeginReverseStage(stage, reply.RemainDailyPlayCount);
        MyHero.ApplyStatusInfoUpdate(reply.StatusInfo);
        Now.ReverseStoryStartKey = reply.StartKey;
        Bus?.OnRefreshMoney();
        Bus?.OnResStartReverseStory(stage);
    }

    public void ReqClearReverseStory(int iClearSec, int hitCombo) =>
        SendRequest(MsgID.MsgClearReverseStory, new ClearReverseStoryRequest
        {
            StageId = (int)Now.CurrentStageID,
            StartKey = Now.ReverseStoryStartKey,
            ClearSec = iClearSec,
            Hp = (int)(Actors.GetMainPlayerScript<PlayerLifeObject>()?.Attr.HP ?? 0),
            HitCount = Now.RaidUnderAttackCount,
            HitCombo = hitCombo,
        }, bLock: false);

    void ResClearReverseStory(ClearReverseStoryResponse reply)
    {
        const uint foundHidden = 145000010;
        var hidden = Tables.ReverseStory.Collection.Values
            .Where(one => one.m_eStageType == ReverseStoryStageType.REVERSE_HIDDEN && !MyHero.IsReverseStageOpen(one))
            .ToList();
        Records.One(reply.InfoMap, MyHero.UpdateReverseStory);
        var result = new StoryContentsResult(reply.Heroupdateinfos, reply.Userupdateinfos, ReplyChanges.TakeUp(reply));
        Bus?.OnRefreshMoney();
        Bus?.OnResClearScenario(result);
        if (reply.IsFirstClear
            && Tables.ReverseStory.FindContext((uint)reply.StageId) is { m_uClearPopUpStringTIDRef: not 0 } stage)
            TellInLobby(TemplateExtension.GetText(stage.m_uClearPopUpStringTIDRef));
        foreach (var found in hidden.Where(MyHero.IsReverseStageOpen))
        {
            var name = TemplateExtension.GetText(found.m_uStageNameStringTIDRef);
            TellInLobby(TemplateExtension.GetTextFormat(foundHidden, name));
        }

        static void TellInLobby(string message) =>
            Screens.ReserveMessage(new OpenGetMessage { message = message, iconPath = "UI/Icon/World" });
    }
}
