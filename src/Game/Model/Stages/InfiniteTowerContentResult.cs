using OvrinCommon;
using Rules.Model;

namespace Game.Model;

/// <summary>
/// What clearing a floor of a tower brought. Towers have no hot times of their own, and share those of raids.
/// </summary>
public sealed class InfiniteTowerContentResult : BaseContentsResult
{
    public InfiniteTowerContentResult(HeroUpdateInfos? heroInfo, UserUpdateInfos? userInfo, List<RewardInfo> reward)
        : base(heroInfo, userInfo, reward) =>
        TakeGoldAndExp(heroInfo, userInfo);

    protected override HOT_TIME_EVENT_CONTENT HotTime => HOT_TIME_EVENT_CONTENT.HotTimeEventRaid;
}
