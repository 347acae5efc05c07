using OvrinCommon;

namespace Game.Model;

// The party against the boss. The player's own hero is one of it.
partial class WorldBossData : PartyData
{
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
        LoadCharacterCount = 0;
    }
}
