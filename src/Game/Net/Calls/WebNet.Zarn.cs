using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Zarn: its stages, what stars and clears bring, and its boxes.</summary>
partial class WebNet
{
    public void ReqStartZarn(uint uZarnID) =>
        SendRequest(MsgID.MsgStartZarn, new StartZarnRequest { ZarnId = (int)uZarnID });

    void ResStartZarn(StartZarnResponse reply, StartZarnRequest? request)
    {
        var drops = reply.RewardId ?? new();
        var context = new ZarnStageContext
        {
            uID = (uint)request!.ZarnId,
            uMapID = (uint)reply.ZarnMapID,
            uSpawnID = (uint)reply.ZarnSpawnID,
            ItemIdList = Ids(drops.ItemIdList),
            RuneIdList = Ids(drops.RuneIdList),
            MaterialIdList = Ids(drops.MaterialIdList),
            SpecialSpawnList = [.. reply.SpecialMonsterGroup],
            IsConsecutivePlay = Now.IsConsecutivePlaying,
        };
        MyHero.UpdateGoods(MoneyType.STAMINA, reply.Stamina, false);
        MyHero.stamina_remaining_time_sec = reply.StaminaRemainingTimeSec;
        MyHero.UpdateHellPoint(context.uID, reply.HellPoint);
        ReplyChanges.TakeUp(reply);
        Bus?.OnResStartZarn(context);
        Bus?.OnRefreshMoney();
        MyHero.ApplyStatusInfoUpdate(reply.StatusInfo);

        static List<uint> Ids(IEnumerable<int> ids) => [.. ids.Select(id => (uint)id)];
    }

    public void ReqClearZarn(ZarnStageContext context, int iClearSec,
        IEnumerable<OvrinCommon.ClearZarnSpecialInfos> specialClearInfo) =>
        SendRequest(MsgID.MsgClearZarn, new ClearZarnRequest
        {
            ClearSec = iClearSec,
            ZarnID = (int)context.uID,
            ZarnMapID = (int)context.uMapID,
            ZarnSpawnID = (int)context.uSpawnID,
            SpecialMonsterKillInfos = { specialClearInfo },
        });

    void ResClearZarn(ClearZarnResponse reply)
    {
        var reward = reply.Reward ?? new();
        Records.One(reward.ZarnStageInfo, stage =>
        {
            if (!MyHero.ZarnStageInfoMap.ContainsKey(stage.ZarnId))
                TellFirstClear(Tables.Zarn.FindContext((uint)stage.ZarnId, true)!);
            MyHero.ApplyZarnRewardCategoryInfo(reward);
            MyHero.UpdateZarnStageState(stage);
        });
        MyHero.UpdateOvrinBox(reward.OvrinBoxReward);
        Records.One(reply.Info, MyHero.UpdateZarnRewardQuest);
        var baseRewards = MyHero.ProcessRewardsData(reward.BaseRewardData, reward.MaterialList, null);
        var specialRewards = MyHero.ProcessRewardsData(reward.SpecialRewardData, null, null);
        ReplyChanges.TakeUp(reply);
        Bus?.OnResClearZarn(new(reply.Heroupdateinfos, reply.Userupdateinfos, reward, baseRewards, specialRewards));
    }

    static void TellFirstClear(ZarnInfo stage)
    {
        if (VezDataManager.User.heroData_list.Count == 1
            && stage is { m_eZarnCategory: ZarnCategory.FIRST, m_eZarnLevel: ZarnLevel.NORMAL }
            && Enum.TryParse<AdjustEventType>($"ZARN_ILLUSION{stage.m_iLevel}_END", out var reached))
            VezGameServicesManager.Instance.SetAdjustEvent(reached);
        if (stage.m_uClearPopUpStringTIDRef != 0)
            Screens.ReserveMessage(new OpenGetMessage
            {
                message = TemplateExtension.GetText(stage.m_uClearPopUpStringTIDRef),
                iconPath = stage.m_szClearContantPopUpIcon,
            });
    }

    public void ReqStarZarn(ZarnCategory eCategory, ZarnLevel eLevel, ModeType eModeType) =>
        SendRequest(MsgID.MsgStarZarn,
            new StarZarnRequest { ZarnCategory = (int)eCategory, ZarnLevel = (int)eLevel, ModeType = (int)eModeType });

    void ResStarZarn(StarZarnResponse reply, StarZarnRequest? request)
    {
        ReplyChanges.TakeUp(reply).ForEach(MessagePopupExtension.OpenGetDlg);
        MyHero.ApplyZarnStarRewardCategoryInfo(request!.ZarnCategory, request.ZarnLevel,
            reply.NormalReceiveCount, reply.HellReceiveCount);
        Bus?.OnResZarnStarReward(
            (ZarnCategory)request.ZarnCategory, (ZarnLevel)request.ZarnLevel, (ModeType)request.ModeType);
        Bus?.OnRefreshMoney();
    }

    public void ReqZarnGetFirstAndRepeadReward(ZarnInfo stage, ZarnFirstAndRepeatReward kind) =>
        SendRequest(MsgID.MsgZarnGetFirstAndRepeadReward, new ZarnGetFirstAndRepeadRewardRequest
        {
            ZarnId = (int)stage.m_uID, ZarnCategory = (int)stage.m_eZarnCategory, ZarnLevel = stage.ClaimLevel(),
            ModeType = (int)stage.ClaimMode(), RewardType = (int)kind,
        });

    void ResZarnGetFirstAndRepeadReward(ZarnGetFirstAndRepeadRewardResponse reply,
        ZarnGetFirstAndRepeadRewardRequest? request)
    {
        const uint received = 5001;
        Records.One(reply.Info, MyHero.UpdateZarnRewardQuest);
        List<RewardInfo> sums =
        [
            .. from reward in ReplyChanges.TakeUp(reply)
               orderby reward.TemplateID
               group reward by reward.TemplateID into same
               select same.First().WithValue(same.Sum(one => one.Value)),
        ];
        if (sums.Count > 0)
            MessagePopupExtension.RewardDlg(received, sums);
        if (Tables.Zarn.FindContext((uint)(request?.ZarnId ?? 0)) is { } stage)
            VezBadgeManager.Instance.UpdateValueOfAddress(
                BadgeAddress.OfZarnReward(stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType));
        VezBadgeManager.Instance.UpdateValueOfAddress(BadgeAddress.OfOvrinBoxes);
        Bus?.OnRefreshBadge();
        Bus?.OnRefreshMoney();
    }

    public void ReqOpenOvrinBox(uint uOvrinBoxId, int iOpenCount) =>
        SendRequest(MsgID.MsgOpenOvrinBox,
            new OpenOvrinBoxRequest { OvrinBoxID = (int)uOvrinBoxId, OpenCount = iOpenCount });

    void ResOpenOvrinBox(OpenOvrinBoxResponse reply, OpenOvrinBoxRequest? request)
    {
        var opened = new Queue<RewardBoxInfo>(
            reply.RewardList.Select(box => new RewardBoxInfo(MyHero.ProcessRewardsData(box.Datas, null, null))));
        MyHero.UpdateOvrinBox(reply.Ovrinbox);
        ReplyChanges.TakeUp(reply);
        if (MyHero.MapOvrinBoxInventory.GetValueOrDefault(request?.OvrinBoxID ?? 0) is { } left)
            Bus?.OnResOpenOvrinBox(left);
        ResultRewardListPopupUI.Open(opened);
        Bus?.OnRefreshMoney();
    }
}
