using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The missions of a group of the reverse story, but for that of the whole chapter.</summary>
public sealed class FirstRewardScrollModule : BaseInventoryModule<ReverseStoryMissionInfo>
{
    public uint m_uMissionGroup { get; set; }

    protected override IEnumerable<ReverseStoryMissionInfo> GetScrollList() => Tables.ReverseStoryMission
        .GetReverseMissionList(m_uMissionGroup).Where(mission => mission.m_eReverseMission != ReverseStoryMission.CHAPTER_CLEAR);
}
