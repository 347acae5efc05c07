using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Raids, their missions, and the reward for coming back.</summary>
partial class WebNet
{
    public void ReqStartRaid(uint uRaidID) =>
        SendRequest(MsgID.MsgStartRaid, new StartRaidRequest { RaidId = (int)uRaidID });

    void ResStartRaid(StartRaidResponse reply)
    {
        MyHero.raidTicket = reply.CurrentRaidTicket;
        MyHero.raid_remaining_time_sec = reply.RaidTicketRemainingTimeSec;
        Now.SelectedRaidIDX = reply.RaidIdx;
        ReplyChanges.TakeUp(reply);
        Bus?.OnPlayRaid((uint)reply.RaidId);
        Bus?.OnRefreshMoney();
    }

    public void ReqClearRaid(uint uRaidID, long lRaidIDX) => SendRequest(MsgID.MsgClearRaid, new ClearRaidRequest
    {
        RaidId = (int)uRaidID,
        RaidIdx = lRaidIDX,
        Hp = (int)(Actors.GetMainPlayerScript<PlayerLifeObject>()?.Attr.HP ?? 0),
        ClearSec = VezTimeManager.Instance.RealPlayTimeInSecond,
        HitCount = Now.RaidUnderAttackCount,
    });

    void ResClearRaid(ClearRaidResponse reply)
    {
        const uint isOpenNow = 252020015;
        var isFirst = !MyHero.IsClearRaid(Now.SelectedRaidID);
        MyHero.SetCurrentRaidClear(true);
        var result = new RaidContentsResult(reply.Heroupdateinfos, reply.Userupdateinfos, ReplyChanges.TakeUp(reply));
        if (reply.RaidMissionList is [var first, ..])
            MyHero.UpdateRaidMissionList((uint)first.MissionGroupId, RaidMissionsOf(reply.RaidMissionList));
        Bus?.OnResClearRaid(result);
        foreach (var raid in isFirst ? MyHero.GetNewOpenRaidInfo() : [])
        {
            var name = TemplateExtension.GetText(raid.m_uNameStringTIDRef);
            var level = GameData.GetRaidlevelText((ZarnLevel)raid.m_eRaidLevel);
            Screens.ReserveMessage(new SystemMessage
            {
                message = TemplateExtension.GetTextFormat(isOpenNow, name, level),
            });
        }
    }

    public void ReqRaidMissionList(uint raidGroupID) =>
        SendQuietly(MsgID.MsgRaidMissionList, new RaidMissionListRequest { RaidGroupId = (int)raidGroupID });

    void ResRaidMissionList(RaidMissionListResponse reply)
    {
        MyHero.AddRaidMissionList((uint)reply.RaidNormalMissionGroupId, RaidMissionsOf(reply.NormalMissionList));
        MyHero.AddRaidMissionList((uint)reply.RaidExpertMissionGroupId, RaidMissionsOf(reply.ExpertMissionList));
        MyHero.AddRaidMissionList((uint)reply.RaidUltraExpertMissionGroupId, RaidMissionsOf(reply.UltraExpertMissionList));
        Bus?.OnShowRaidMissionReward((uint)reply.RaidGroupId);
    }

    public void ReqRaidMissionReward(int missionID, int raidID) =>
        SendQuietly(MsgID.MsgRaidMissionReward,
            new RaidMissionRewardRequest { MissionId = missionID, RaidId = raidID });

    void ResRaidMissionReward(RaidMissionRewardResponse reply)
    {
        ReplyChanges.TakeUp(reply).ForEach(MessagePopupExtension.OpenGetDlg);
        if (Tables.RaidTemplate.FindContext((uint)reply.RaidId) is { } raid)
            MyHero.UpdateRaidMissionList(raid.m_uRaidMissionTGIDRef, RaidMissionsOf(reply.RaidMissionList));
        Bus?.OnRefreshMoney();
        Bus?.OnRefrashRaid();
        Bus?.OnResRaidMissionReward((uint)reply.RaidId, (uint)reply.MissionId);
        Bus?.OnRefreshBadge();
    }

    public void ReqRaidRepeatCountReward(uint raidID) =>
        SendQuietly(MsgID.MsgRaidRepeatCountReward, new RaidRepeatCountRewardRequest { RaidId = (int)raidID });

    void ResRaidRepeatCountReward(RaidRepeatCountRewardResponse reply)
    {
        foreach (var clears in reply.ClearRaidList)
            MyHero.ChaingeRaidClearCount((uint)clears.ClearRaidId, clears.ClearCount);
        ReplyChanges.TakeUp(reply);
        if (Records.One(reply.MaterialRewardList.FirstOrDefault(), TellGift))
            VezSoundManager.Instance.PlayUISound("alert");
        Bus?.OnRefrashRaid();
        Bus?.OnResRaidRepeatCountReward((uint)reply.RaidId);
        Bus?.OnRefreshBadge();
    }

    static void TellGift(OvrinCommon.MaterialReward gift)
    {
        var name = RewardInfo.Describe(RewardType.MATERIAL, (uint)gift.MaterialId).Name;
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(Texts.YouReceived, name, gift.Count));
    }

    static List<ContentsMission> RaidMissionsOf(IEnumerable<OvrinCommon.ContentsMission> records) =>
        [.. records.Select(record => new ContentsMission(record))];
}
