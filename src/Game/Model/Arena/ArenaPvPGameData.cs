using OvrinCommon;

namespace Game.Model;

/// <summary>A match of the arena: who takes part beside the player's own hero.</summary>
public sealed class ArenaPvPGameData : PartyData
{
    public PVP_TEAM MyArenaTeam;

    /// <summary>Adds those who have come into the room.</summary>
    public void UpdateArenaPvPOtherHeroList(IEnumerable<PVPOtherHero> OtherHeroList) => AddMembers(OtherHeroList);

    public void ClearArenaData()
    {
        ClearMembers();
        LoadCharacterCount = 0;
    }
}
