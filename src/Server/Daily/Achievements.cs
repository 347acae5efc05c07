using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Daily;

/// <summary>
/// Goals for a hero's whole life, in chains. A hero has a record of each chain in which it has done anything.
/// </summary>
[Family]
static class Achievements
{
    public static CompleteAchieveResponse Complete(Call call, CompleteAchieveRequest request)
    {
        Call.Require(call.Hero.AchieveList.TryGetValue(request.AchieveIdx, out var achieve) && !achieve.IsComplete,
            Refusal.Silently);
        var row = Tables.Achieve.Collection[(uint)achieve.AchieveId];
        Call.Require(achieve.ProcessValue >= row.m_iClearValue, Refusal.Silently);
        if (Tables.Achieve.Collection.GetValueOrDefault(row.m_uNextAchieveTIDRef) is { m_bIsProgress: true } next)
        {
            achieve.AchieveId = (int)next.m_uID;
            achieve.AchieveType = (int)next.m_eAchieveType;
            achieve.ProcessValue = Done(call, next);
        }
        else
        {
            achieve.IsComplete = true;
        }
        call.State<News>().Achieves.Add(achieve.AchieveIdx);
        Rewards.Grant(call, row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue);
        return call.Tell(new CompleteAchieveResponse());
    }

    /// <summary>Brings the chains that count a deed up to the hero's tally.</summary>
    internal static void Follow(Call call, AchieveType deed)
    {
        var held = call.Hero.AchieveList;
        var rows = Tables.Achieve.Collection.Values.Where(row => row.m_bIsProgress && row.m_eAchieveType == deed);
        foreach (var row in rows)
        {
            var achieve = held.Values.FirstOrDefault(chain => chain.GroupId == row.m_uGroupID);
            var current = achieve?.AchieveId ?? (int)row.m_uGroupID; // a chain has the id of its first row
            if (row.m_uID != current)
                continue;
            var done = Done(call, row);
            if (done <= (achieve?.ProcessValue ?? 0))
                continue;
            achieve ??= new()
            {
                AchieveIdx = call.NextIndex(), AchieveId = (int)row.m_uID, GroupId = (int)row.m_uGroupID,
                Division = (int)row.m_eDivision, AchieveType = (int)deed,
            };
            held[achieve.AchieveIdx] = achieve;
            achieve.ProcessValue = done;
            call.State<News>().Achieves.Add(achieve.AchieveIdx);
        }
    }

    static int Done(Call call, AchieveInfo row)
    {
        var reference = row.m_ePlayType == AchievePlayType.SPECIFIC ? row.m_uReferenceTIDRef : 0;
        return Math.Min(row.m_iClearValue, call.State<Tally>()[row.m_eAchieveType, reference]);
    }
}
