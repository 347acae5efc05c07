/*
 * Turns one hero's result from a world boss fight into values that are fixed at construction, by
 * way of field initializers. Both reward lists take the same path: each record is parsed by its
 * reward type into a line, types without a case and lines without an icon drop out, and the rest
 * are grouped by type, template and server index. Nothing here adds the rewards to an inventory.
 */
using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>What one of the party has done in a fight against the world boss, and has got for it.</summary>
public sealed class WorldBossRewardData(PvPResult result, PVPOtherHero hero)
{
    public readonly long heroIdx = result.HeroIdx;
    /// <summary>
    /// The damage travels in the rank point field of the PvP result, so it must not be read as a
    /// rank score here.
    /// </summary>
    public readonly int damage = result.EarnRankPoint;

    /// <summary>The share of all damage, from 0 to 1.</summary>
    public readonly float damagepercent = float.IsFinite(result.ContributionDegree)
        ? Math.Clamp(result.ContributionDegree, 0, 1)
        : 0;

    /// <summary>
    /// Two gold records of 100 and 50 become one line of 150, while equipment or runes with
    /// different server indexes stay apart.
    /// </summary>
    public readonly List<RewardInfo> rewardInfoNormalList = ProcessRewardInfo(result.RewardDataList);
    /// <summary>
    /// Merged apart from the normal rewards, so gold in both lists stays two lines.
    /// </summary>
    public readonly List<RewardInfo> rewardInfoBonus = ProcessRewardInfo(result.BonusRewardDataList);
    /// <summary>
    /// Kept as passed in; nothing checks that it belongs to the same hero as the result.
    /// </summary>
    public readonly PVPOtherHero heroInfo = hero;

    /// <summary>Amounts of the same thing make one line.</summary>
    static List<RewardInfo> ProcessRewardInfo(IEnumerable<RewardData> rewards) =>
    [
        .. Records.Build(rewards, ProcessRewardData).OfType<RewardInfo>()
            .Where(line => line.IconPath != "")
            .GroupBy(line => (line.SavedType, line.TemplateID, line.ServerIdx))
            .Select(same => same.First().WithValue(same.Sum(line => line.Value))),
    ];

    /// <summary>Only describes it: it may be somebody else's.</summary>
    static RewardInfo? ProcessRewardData(RewardData reward) => (RewardType)reward.RewardType switch
    {
        RewardType.MONEY when MoneyData.Parser.ParseFrom(reward.Data) is var money =>
            new((MoneyType)money.MoneyType, money.Value),
        RewardType.MATERIAL when OvrinCommon.MaterialReward.Parser.ParseFrom(reward.Data) is var stack =>
            new(RewardType.MATERIAL, (uint)stack.MaterialId, stack.Count),
        RewardType.ITEMEQUIP when Item.Parser.ParseFrom(reward.Data) is var item =>
            new(RewardType.ITEMEQUIP, (uint)item.ItemId, 0, item.ItemIdx),
        RewardType.ITEMCOSTUME =>
            new(RewardType.ITEMCOSTUME, (uint)OvrinCommon.Costume.Parser.ParseFrom(reward.Data).CostumeId, 0),
        RewardType.ITEMRUNE when RuneStone.Parser.ParseFrom(reward.Data) is var rune =>
            new(RewardType.ITEMRUNE, (uint)rune.RuneId, 0, rune.RuneIdx),
        RewardType.ITEMCORE => new(RewardType.ITEMCORE, (uint)OvrinCommon.Core.Parser.ParseFrom(reward.Data).CoreId, 0),
        RewardType.SOULSTONE when SoulReward.Parser.ParseFrom(reward.Data) is var soul =>
            new(RewardType.SOULSTONE, (uint)soul.SoulId, soul.SoulCount),
        _ => null,
    };
}
