using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using Mission = OvrinCommon.ContentsMission;

namespace Server.Challenges;

/// <summary>How often a hero has won each raid. The count in the hero's record is used up by rewards.</summary>
sealed class RaidWins
{
    public Dictionary<uint, int> Counts = [];
}

/// <summary>What is paid once for winning a raid in a certain way.</summary>
[Family]
static class RaidMissions
{
    public static RaidMissionListResponse List(Call call, RaidMissionListRequest request)
    {
        var normal = GroupOf(RaidLevel.NORMAL);
        var expert = GroupOf(RaidLevel.EXPERT);
        var master = GroupOf(RaidLevel.MASTER);
        Call.Require(normal != 0, ErrorCode.NotExistsRaidId);
        return new()
        {
            RaidGroupId = request.RaidGroupId,
            RaidNormalMissionGroupId = (int)normal, NormalMissionList = { Of(call, normal) },
            RaidExpertMissionGroupId = (int)expert, ExpertMissionList = { Of(call, expert) },
            RaidUltraExpertMissionGroupId = (int)master, UltraExpertMissionList = { Of(call, master) },
        };

        uint GroupOf(RaidLevel level) =>
            Tables.RaidTemplate.GetRaidInfoByGroupId((uint)request.RaidGroupId, level)?.m_uRaidMissionTGIDRef ?? 0;
    }

    public static RaidMissionRewardResponse Claim(Call call, RaidMissionRewardRequest request)
    {
        var missions = Of(call, Raids.Find(request.RaidId).m_uRaidMissionTGIDRef);
        var mission = missions.Find(one => one.MissionId == request.MissionId)
            ?? throw new Refusal(ErrorCode.WrongRaidTypeForRaidMission);
        Call.Require(mission.IsCleared, ErrorCode.RaidMissionNotCleared);
        Call.Require(!mission.IsRewardDone, ErrorCode.RaidMissionRewardAlreadyDone);
        mission.IsRewardDone = true;
        var row = RowOf(mission);
        Rewards.Grant(call, row.KindOfReward(), row.m_uRewardTIDRef, row.m_iRewardValue);
        return call.Tell(new RaidMissionRewardResponse
        {
            RaidId = request.RaidId, MissionId = request.MissionId, RaidMissionList = { Told(missions, [mission]) },
        });
    }

    /// <summary>Clears the missions that a win has met. Answers all of that raid, as a reply lists them.</summary>
    internal static List<Mission> Judge(Call call, RaidInfo raid, ClearRaidRequest fight)
    {
        var counts = call.State<RaidWins>().Counts;
        var wins = counts[raid.m_uID] = Progress.Sum(counts.GetValueOrDefault(raid.m_uID), 1);
        List<Mission> missions = Of(call, raid.m_uRaidMissionTGIDRef), cleared = [];
        foreach (var mission in missions.Where(one => !one.IsCleared)
            .OrderBy(one => RowOf(one).m_eRaidMission == RaidMission.ALL_CLEAR))
        {
            mission.IsCleared = IsMet(RowOf(mission));
            if (mission.IsCleared)
                cleared.Add(mission);
        }
        return Told(missions, cleared);

        bool IsMet(RaidMissionInfo row) => row.m_eRaidMission switch
        {
            RaidMission.HIT_COUNT => fight.HitCount <= row.m_iMissionValue,
            RaidMission.CLEAR_COUNT => wins >= row.m_iMissionValue,
            RaidMission.DAMAGED_LIMIT => fight.Hp * 100.0 >= Stats.Of(call).FHP * (100 - row.m_iMissionValue),
            RaidMission.TIME_LIMIT => fight.ClearSec <= row.m_iMissionValue,
            RaidMission.ALL_CLEAR => missions.Count(one => one.IsCleared) >= row.m_iMissionValue,
            _ => false,
        };
    }

    /// <summary>In the order of their rows. Those that are newer than the hero are added now.</summary>
    static List<Mission> Of(Call call, uint group) => Tables.RaidMission.GetRaidMissionGroup(group).ConvertAll(row =>
    {
        var kept = call.Hero.Notify.RaidMissionListNotify;
        if (kept.FirstOrDefault(one => one.MissionId == row.m_uID) is not { } mission)
            kept.Add(mission = new() { MissionGroupId = (int)group, MissionId = (int)row.m_uID });
        return mission;
    });

    static List<Mission> Told(List<Mission> missions, List<Mission> changed) =>
        missions.ConvertAll(one => new Mission(one) { IsUpdate = changed.Contains(one) });

    static RaidMissionInfo RowOf(Mission mission) => Tables.RaidMission.Collection[(uint)mission.MissionId];
}
