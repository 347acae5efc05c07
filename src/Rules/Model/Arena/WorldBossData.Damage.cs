namespace Rules.Model;

/// <summary>What one of the party has done to the boss.</summary>
public sealed class WorldBossDamageData(long heroIdx)
{
    public readonly long HeroIdx = heroIdx;
    public long damage;

    /// <summary>The place among the party, from 1 on.</summary>
    public int rank = 1;
}

// Who of the party hits hardest.
partial class WorldBossData
{
    readonly List<WorldBossDamageData> m_listDamage = [];

    public double worldBossTotalDamage { get; private set; }

    public int PartySize => m_listDamage.Count;

    public WorldBossDamageData? GetPartyRank(long heroIdx) => m_listDamage.Find(member => member.HeroIdx == heroIdx);

    /// <summary>A member's share of the damage, in whole percent.</summary>
    public int ContributionOf(WorldBossDamageData member) =>
        worldBossTotalDamage > 0 ? (int)(member.damage * 100.0 / worldBossTotalDamage) : 0;

    /// <summary>The fight begins: nobody has hit yet.</summary>
    public void InitWorldBossDamageData()
    {
        m_listDamage.Clear();
        worldBossTotalDamage = 0;
        for (var members = GetOtherHeroesEnumerator(); members.MoveNext();)
            m_listDamage.Add(new(members.Current.Key));
    }

    /// <summary>Whoever tells this has the battle screen show the ranks anew.</summary>
    public void UpdateWorldBossDamageData(long idx, int damage)
    {
        if (GetPartyRank(idx) is not { } hitter)
            return;
        hitter.damage += damage;
        worldBossTotalDamage += damage;
        m_listDamage.Sort(static (a, b) =>
            a.damage != b.damage ? b.damage.CompareTo(a.damage) : a.rank.CompareTo(b.rank));
        for (var i = 0; i < m_listDamage.Count; i++)
            m_listDamage[i].rank = i + 1;
    }
}
