using OvrinCommon;

namespace Rules.Model;

// The party against the boss. The player's own hero is one of it.
partial class WorldBossData : PartyData
{
    public const int MostMembers = 4;

    /// <summary>The place of whoever leads the party.</summary>
    public const int Captain = 1;

    /// <summary>Members who have gone since the party has set out.</summary>
    public HashSet<long> Leavers { get; } = [];

    /// <summary>The boss, as the server has made him for this fight.</summary>
    public Monster? WorldBossMonsterInfo { get; set; }

    public bool IsPartyFull => Members.Count >= MostMembers;

    public bool IsMyCharacterCaptain() => GetStartPositionIndex(hero.hero_idx) == Captain;

    /// <summary>The hero as a member, where no server has described it.</summary>
    public PVPOtherHero DescribeOwnHero() => new()
    {
        HeroIdx = hero.hero_idx, HeroId = (int)hero.hero_id, HeroNickname = hero.Nickname,
        CountryCode = hero.Session.CountryCode, HeroLevel = hero.level, MasterLevel = hero.HeroMasterLevel,
        WarPoint = hero.GetHeroWarPoint,
    };

    /// <summary>Somebody has just come into the room; its screen clears this when it has waited for them.</summary>
    public bool IsPlayerIn;

    /// <summary>The whole party, as it is now.</summary>
    public void UpdateWorldBossOtherHeroList(IEnumerable<PVPOtherHero> members)
    {
        ClearMembers();
        AddMembers(members);
    }

    public void ClearWorldBossData()
    {
        ClearMembers();
        Leavers.Clear();
        LoadCharacterCount = 0;
    }
}
