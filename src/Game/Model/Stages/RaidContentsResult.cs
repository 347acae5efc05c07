using OvrinCommon;
using Rules.Model;

namespace Game.Model;

/// <summary>What winning a raid brought.</summary>
public sealed class RaidContentsResult : BaseContentsResult
{
    public RaidContentsResult(HeroUpdateInfos? heroInfo, UserUpdateInfos? userInfo, List<RewardInfo> reward)
        : base(heroInfo, userInfo, reward) =>
        TakeGoldAndExp(heroInfo, userInfo);

    protected override HOT_TIME_EVENT_CONTENT HotTime => HOT_TIME_EVENT_CONTENT.HotTimeEventRaid;
}
