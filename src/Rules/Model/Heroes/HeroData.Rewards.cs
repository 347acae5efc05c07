using Google.Protobuf;
using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>What replies give.</summary>
partial class HeroData
{
    /// <summary>
    /// Gives the hero every reward and answers a line for each, for the popup that shows them. Materials and soul stones are
    /// not counted by the rewards: their new totals come in the other two lists.
    /// </summary>
    public List<RewardInfo> ProcessRewardsData(IEnumerable<RewardData>? rewards,
        IEnumerable<Material>? materialList = null, IEnumerable<OvrinCommon.Soul>? soulList = null)
    {
        var lines = new List<RewardInfo>();
        Each(rewards, reward =>
        {
            if (ProcessRewardData(reward) is { } line)
                lines.Add(line);
        });
        UpdateMaterials(materialList);
        Each(soulList, soul => ChangeSoulStoneCount(Soul.Create(soul), false));
        return lines;
    }

    /// <summary>Gives the hero a reward. No line tells of money of events, nor of what comes by mail.</summary>
    public RewardInfo? ProcessRewardData(RewardData reward)
    {
        var type = (RewardType)reward.RewardType;
        switch (type)
        {
            case RewardType.MONEY:
                var money = Read(MoneyData.Parser);
                UpdateGoods((MoneyType)money.MoneyType, money.Value, true);
                if ((MoneyType)money.MoneyType is MoneyType.STAMINA or MoneyType.PVP_TICKET or MoneyType.RAID_TICKET)
                    RemainTime((MoneyType)money.MoneyType) = money.RemainingTimeSec;
                return new((MoneyType)money.MoneyType, money.Value);
            case RewardType.MATERIAL:
                var material = Read(OvrinCommon.MaterialReward.Parser);
                var row = VezTemplateManager.Storage.FindContext((uint)material.MaterialId, true)!;
                return row.m_eMaterialSubType == MaterialSubType.FOR_EVENT
                    ? null
                    : new(type, row.m_uID, material.Count);
            case RewardType.ITEMEQUIP:
                var item = Read(Item.Parser);
                AddItem(item, true);
                return new(type, (uint)item.ItemId, 0, item.ItemIdx);
            case RewardType.ITEMCOSTUME:
                var costume = Read(OvrinCommon.Costume.Parser);
                AddCostume(costume, true);
                return new(type, (uint)costume.CostumeId, 0);
            case RewardType.ITEMRUNE:
                var rune = Read(RuneStone.Parser);
                AddRune(rune, true);
                return new(type, (uint)rune.RuneId, 0, rune.RuneIdx);
            case RewardType.ITEMCORE:
                var core = Read(OvrinCommon.Core.Parser);
                AddCore(Core.Create(core), true);
                return new(type, (uint)core.CoreId, 0);
            case RewardType.SOULSTONE:
                var soul = Read(SoulReward.Parser);
                return new(type, (uint)soul.SoulId, soul.SoulCount);
            case RewardType.SPECIAL_SHOP:
                var product = Read(SpecialShop.Parser);
                UpdateSpecialShopInfo(product.SubscriptionProductData);
                return new(type, product.SpecialProductTemplateGId, 0);
            case RewardType.ATTENDANCE_REWARD:
                var attendance = Read(OvrinCommon.Attendance.Parser);
                Account.Net.UpdateProcessAttendance(attendance);
                return new(type, (uint)attendance.AttendanceTemplateId, 0);
            default:
                return null;
        }

        T Read<T>(MessageParser<T> parser) where T : IMessage<T> => parser.ParseFrom(reward.Data);
    }
}
