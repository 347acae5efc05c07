using Rules.Tables;

namespace Rules.Model;

/// <summary>Raids and their missions.</summary>
partial class HeroData
{
    OrderedDictionary<uint, List<RaidInfo>>? raidGroups;

    /// <summary>How often each raid was won, by the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, int> m_dicClearRaid = [];

    /// <summary>By the group of their rows.</summary>
    public readonly OrderedDictionary<uint, List<ContentsMission>> m_dicRaidMission = [];

    /// <summary>All raids of the game, by their group.</summary>
    public OrderedDictionary<uint, List<RaidInfo>> dicRaidGroupData
    {
        get
        {
            if (raidGroups == null)
            {
                raidGroups = [];
                foreach (var row in VezTemplateManager.RaidTemplate.Collection.Values)
                    File(raidGroups, row.m_uGroupID, row);
            }
            return raidGroups;
        }
    }

    /// <summary>The ids of the first raid of each group.</summary>
    public List<uint> RaidSelectList => [.. dicRaidGroupData.Values.Select(raids => raids[0].m_uID)];

    public bool IsClearRaid(uint uRaidID) => m_dicClearRaid.ContainsKey(uRaidID);

    public int GetRaidClearCount(uint raidID) => m_dicClearRaid.GetValueOrDefault(raidID);

    /// <summary>The raid that is played was won.</summary>
    public void SetCurrentRaidClear(bool bIsClear)
    {
        if (bIsClear)
            SetRaidClear(Session.SelectedRaidID);
    }

    public void SetRaidClear(uint raidID) => m_dicClearRaid[raidID] = GetRaidClearCount(raidID) + 1;

    /// <summary>Taking the reward for repeating uses clears up.</summary>
    public void ChaingeRaidClearCount(uint raidID, int clearCount)
    {
        if (IsClearRaid(raidID))
            m_dicClearRaid[raidID] = clearCount;
    }

    // ---- Which are open

    bool IsStageReached(RaidInfo raid) => ZarnStageInfoMap.ContainsKey((int)raid.m_uOpenZarnTIDRef);

    /// <summary>All raids whose stage of the dungeon is cleared, and the raid before them, if they have one.</summary>
    public List<RaidInfo> GetNewOpenRaidInfoByClearStage() =>
    [
        .. VezTemplateManager.RaidTemplate.Collection.Values
            .Where(raid => IsStageReached(raid) && (raid.m_uOpenRaidTIDRef == 0 || IsClearRaid(raid.m_uOpenRaidTIDRef))),
    ];

    /// <summary>The raids that the one that is played has opened, once it is won.</summary>
    public List<RaidInfo> GetNewOpenRaidInfo() => !IsClearRaid(Session.SelectedRaidID) ? [] :
    [
        .. VezTemplateManager.RaidTemplate.Collection.Values.Where(raid =>
            raid.m_uOpenRaidTIDRef == Session.SelectedRaidID
                && IsStageReached(raid)
                && raid.m_eRaidType != RaidType.HIDDEN),
    ];

    /// <summary>A reward of a raid waits: for a mission, or for winning often.</summary>
    public bool GetRaidRewardAvailablity(uint groupId, RaidLevel level) =>
        VezTemplateManager.RaidTemplate.GetRaidInfoByGroupId(groupId, level) is { } raid && IsStageReached(raid)
        && (GetRaidClearCount(raid.m_uID) >= ChallengeRules.ClearsForReward
            || GetRaidMissionList(raid.m_uRaidMissionTGIDRef).Any(mission => mission is { IsCleared: true, IsRewardDone: false }));

    // ---- Missions

    public void AddRaidMissionList(IEnumerable<OvrinCommon.ContentsMission> records)
    {
        foreach (var record in records)
            File(m_dicRaidMission, (uint)record.MissionGroupId, new(record));
    }

    /// <summary>A group that is known already stays as it is.</summary>
    public void AddRaidMissionList(uint groupID, List<ContentsMission> missions) =>
        m_dicRaidMission.TryAdd(groupID, missions);

    public bool IsRaidMissionList(uint groupID) => m_dicRaidMission.ContainsKey(groupID);

    public List<ContentsMission> GetRaidMissionList(uint groupID) => m_dicRaidMission.GetValueOrDefault(groupID) ?? [];

    /// <summary>What is new of the missions of a group.</summary>
    public void UpdateRaidMissionList(uint groupID, List<ContentsMission> missionList)
    {
        if (m_dicRaidMission.TryAdd(groupID, missionList))
            return;
        var held = m_dicRaidMission[groupID];
        foreach (var mission in missionList)
            if (mission.IsUpdate && held.Find(old => old.MissionId == mission.MissionId) is { } old)
            {
                old.IsCleared = mission.IsCleared;
                old.IsRewardDone = mission.IsRewardDone;
                old.IsUpdate = false;
            }
    }
}
