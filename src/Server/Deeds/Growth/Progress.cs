using Rules.Tables;
using Server.Daily;
using Server.Web;

namespace Server.Deeds;

/// <summary>
/// A family says here what a hero has done, and needn't know who counts it: quests,
/// achievements, the main quest, the journey and play events. What <see cref="Wallet"/>,
/// <see cref="Bag"/> and <see cref="Levels"/> do, they say themselves.
/// </summary>
static class Progress
{
    /// <summary>
    /// No deed implies another: a duel that was won is PVP and PVP_WIN, a stage of Zarn is ZARN and its difficulty.
    /// </summary>
    /// <param name="reference">The row of the stage, the piece or the material, for goals that ask for one.</param>
    public static void Count(Call call, AchieveType deed, int times = 1, uint reference = 0,
        AchieveSubType region = AchieveSubType.NONE)
    {
        if (deed == AchieveType.NONE || times <= 0 || !call.Counts)
            return;
        var tally = call.State<Tally>();
        tally[deed] = Sum(tally[deed], times);
        if (reference != 0 && IsAskedFor(deed, reference))
            tally[deed, reference] = Sum(tally[deed, reference], times);
        if (region != AchieveSubType.NONE)
            tally[deed, region: region] = Sum(tally[deed, region: region], times);
        Quests.Count(call, deed, times);
        Journeys.Count(call, deed, times);
        Achievements.Follow(call, deed);
        MainQuests.Follow(call);
    }

    /// <summary>Notes what is a height rather than a count, like a level.</summary>
    public static void Reach(Call call, AchieveType deed, int height)
    {
        if (call.Counts)
            Count(call, deed, height - call.State<Tally>()[deed]);
    }

    /// <summary>
    /// A battle has ended. Name the narrowest kind that fits: the wider ones count with it. Of what no kind names,
    /// Erenos comes here with NONE, and so do towers and the Reverse Story when they are lost; the story never does.
    /// </summary>
    public static void Played(Call call, ContentPlayType kind, bool cleared)
    {
        PlayEvents.Count(call, kind, cleared);
        if (!IsAskedFor(AchieveType.ATTACK_UP) && !IsAskedFor(AchieveType.DEFENCE_UP) && !IsAskedFor(AchieveType.HP_UP))
            return;
        var stats = Stats.Of(call);
        Reach(call, AchieveType.ATTACK_UP, (int)stats.FATK);
        Reach(call, AchieveType.DEFENCE_UP, (int)stats.FDEF);
        Reach(call, AchieveType.HP_UP, (int)stats.FHP);
    }

    /// <summary>Adds to a count, which stops at its goal.</summary>
    public static int Sum(int count, int more, int goal = int.MaxValue) => (int)Math.Min(goal, (long)count + more);

    static bool IsAskedFor(AchieveType deed, uint? reference = null)
    {
        return Tables.Achieve.Collection.Values.Any(row => Asks(row.m_eAchieveType, row.m_uReferenceTIDRef))
            || Tables.MainQuest.Collection.Values.Any(row => Asks(row.m_eAchieveType, row.m_uReferenceTIDRef));

        bool Asks(AchieveType asked, uint about) => asked == deed && (reference == null || reference == about);
    }
}
