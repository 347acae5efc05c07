using OvrinCommon;
using Rules.Model;

namespace Game.Model;

/// <summary>What clearing a story stage brought.</summary>
public sealed class StoryContentsResult : BaseContentsResult
{
    public StoryContentsResult(HeroUpdateInfos? heroInfo, UserUpdateInfos? userInfo, List<RewardInfo> reward)
        : base(heroInfo, userInfo, reward) =>
        TakeGoldAndExp(heroInfo, userInfo);

    protected override HOT_TIME_EVENT_CONTENT HotTime => HOT_TIME_EVENT_CONTENT.HotTimeEventStage;
}
