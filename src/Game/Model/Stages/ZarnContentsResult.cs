using OvrinCommon;

namespace Game.Model;

/// <summary>What clearing a Zarn stage brought.</summary>
public sealed class ZarnContentsResult : BaseContentsResult
{
    public ZarnContentsResult(HeroUpdateInfos? heroUpdate, UserUpdateInfos? userUpdate, ZarnReward? zarnReward,
        List<RewardInfo> baseRewards, List<RewardInfo> specialRewards) : base(heroUpdate, userUpdate, baseRewards)
    {
        AcquireExp = heroUpdate?.AddExp ?? 0;
        if (zarnReward != null)
            (GainStar, AddHellpoint, CurHellpoint, RewardOvrinBox) =
                (zarnReward.GainStar, zarnReward.AddHellpoint, zarnReward.CurHellpoint, zarnReward.OvrinBoxReward);
        ZarnSpecialReward = specialRewards;
        AcquireGold = RewardList.Concat(ZarnSpecialReward).Where(IsGold).Sum(gold => gold.Value);
        RewardList.RemoveAll(IsGold);
        ZarnSpecialReward.RemoveAll(IsGold);
    }

    /// <summary>Up to three.</summary>
    public int GainStar { get; }

    public int AddHellpoint { get; }

    /// <summary>Points of the region after the clear.</summary>
    public int CurHellpoint { get; }

    public List<RewardInfo> ZarnSpecialReward { get; }

    /// <summary>The box that the clear won, if any.</summary>
    public OvrinCommon.OvrinBox? RewardOvrinBox { get; }

    public bool IsHellpointBuffed { get; private set; }

    protected override HOT_TIME_EVENT_CONTENT HotTime => HOT_TIME_EVENT_CONTENT.HotTimeEventZarn;

    public override void SetBuffState()
    {
        base.SetBuffState();
        IsHellpointBuffed = IsBuffed(HOT_TIME_EVENT_BUFF.HellPoint);
    }
}
