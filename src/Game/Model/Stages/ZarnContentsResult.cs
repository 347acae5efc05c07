using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.Model;

/// <summary>What clearing a Zarn stage brought.</summary>
public sealed class ZarnContentsResult : BaseContentsResult
{
    public ZarnContentsResult(HeroUpdateInfos? heroUpdate, UserUpdateInfos? userUpdate, ZarnReward? zarnReward,
        List<RewardInfo> baseRewards, List<RewardInfo> specialRewards) : base(heroUpdate, userUpdate, baseRewards)
    {
        AcquireExp = heroUpdate is { AddExp: > 0 } ? heroUpdate.AddExp : MasterExpOf(userUpdate);
        if (zarnReward != null)
        {
            GainStar = zarnReward.GainStar;
            AddHellpoint = zarnReward.AddHellpoint;
            CurHellpoint = zarnReward.CurHellpoint;
            RewardOvrinBox = zarnReward.OvrinBoxReward;
        }
        ZarnSpecialReward = specialRewards;
        AcquireGold = RewardList.Concat(ZarnSpecialReward).Where(IsGold).Sum(gold => gold.Value);
        RewardList.RemoveAll(IsGold);
        ZarnSpecialReward.RemoveAll(IsGold);
    }

    /// <summary>The stars of the clear, up to three.</summary>
    public int GainStar { get; }

    public int AddHellpoint { get; }

    /// <summary>Points of the region after the clear.</summary>
    public int CurHellpoint { get; }

    public List<RewardInfo> ZarnSpecialReward { get; }

    /// <summary>The box that the clear won, if any.</summary>
    public OvrinCommon.OvrinBox? RewardOvrinBox { get; }

    public bool IsHellpointBuffed { get; private set; }

    protected override HOT_TIME_EVENT_CONTENT HotTime => HOT_TIME_EVENT_CONTENT.HotTimeEventZarn;

    /// <summary>What a hero has got, as rewards to show. Only gear, runes and materials count.</summary>
    public static List<RewardInfo> GetRewardList(IEnumerable<KeyValuePair<RewardType, BaseNetData>> got) =>
    [
        .. got.Select(pair => (pair.Key, pair.Value) switch
        {
            (RewardType.ITEMEQUIP, ItemData item) => new RewardInfo(pair.Key, item.context.m_uID, 0),
            (RewardType.ITEMRUNE, RuneData rune) => new RewardInfo(pair.Key, rune.context.m_uID, 0),
            (RewardType.MATERIAL, IStorable stuff) => new RewardInfo(pair.Key, stuff.TemplateId, stuff.Count),
            _ => null,
        }).OfType<RewardInfo>(),
    ];

    public override void SetBuffState()
    {
        base.SetBuffState();
        IsHellpointBuffed = IsBuffed(HOT_TIME_EVENT_BUFF.HellPoint);
    }
}
