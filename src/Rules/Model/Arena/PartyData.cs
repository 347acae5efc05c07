using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>The heroes whom a server has brought together for one battle, in the order in which it has named them.</summary>
public abstract class PartyData
{
    readonly OrderedDictionary<long, PVPOtherHero> heroes = [];
    readonly Dictionary<long, ArenaLoadingInfo> cards = [];

    public IReadOnlyCollection<PVPOtherHero> Members => heroes.Values;

    /// <summary>What the play server calls this connection.</summary>
    public uint PVPEntity { get; set; }

    /// <summary>How many of them stand in the lobby by now. Screens wait for it.</summary>
    public int LoadCharacterCount { get; set; }

    /// <summary>By the index of the hero.</summary>
    public IEnumerator<KeyValuePair<long, PVPOtherHero>> GetOtherHeroesEnumerator() => heroes.GetEnumerator();

    /// <param name="SerialID">The index of a hero, or else of a partner.</param>
    public PVPOtherHero? GetPvPOtherPlayer(long SerialID) =>
        heroes.GetValueOrDefault(SerialID) ?? heroes.Values.FirstOrDefault(hero => hero.CreatureIdx == SerialID);

    public ArenaLoadingInfo? GetOtherHeroLoadingInfo(long HeroIdx) => cards.GetValueOrDefault(HeroIdx);

    public int GetStartPositionIndex(long SerialID) => heroes.GetValueOrDefault(SerialID)?.PosIndex ?? 0;

    public string GetOtherHeroNickName(long HeroIdx) => GetPvPOtherPlayer(HeroIdx)?.HeroNickname ?? "";

    public uint GetHeroEntity(long HeroIdx) => GetPvPOtherPlayer(HeroIdx)?.Entity ?? 0;

    /// <summary>The row of a hero or a partner; -1 for one who is not of the party.</summary>
    public int GetCharacterType(long SerialID)
    {
        if (GetPvPOtherPlayer(SerialID) is not { } hero)
            return -1;
        return hero.HeroIdx == SerialID ? hero.HeroId : hero.CreatureId;
    }

    /// <summary>The model that a partner's cores have given it; "" for its own.</summary>
    public string GetCoreCostumeModelPath(long SerialID) => GetPvPOtherPlayer(SerialID) is { } hero
        ? new GuardianStat((uint)hero.CreatureId, Records.Build(hero.CreatureCore, Core.Create)).CostumeModelPath : "";

    /// <summary>What a hero wears; none for one who is not of the party. A piece that no table has shows its own clothes.</summary>
    public OrderedDictionary<OutfitSlot, OutfitData>? GetOutfits(long HeroIdx)
    {
        if (!heroes.TryGetValue(HeroIdx, out var hero))
            return null;
        var type = (CharacterConstant)hero.HeroId;
        var outfits = OutfitData.OwnOf(type);
        // A map has no order on the wire; by their numbers, costumes come over the gear.
        foreach (var (slot, id) in hero.RenderItemIdMap.OrderBy(worn => worn.Key))
            if (OutfitData.Find((ItemEquipSlotType)slot, (uint)id) is { } piece && piece.Fits(type))
                outfits[OutfitData.GetOutfitSlotType(piece.EquipSlot)] = piece;
        return outfits;
    }

    /// <summary>Who is known already stays as it is.</summary>
    protected void AddMembers(IEnumerable<PVPOtherHero> members)
    {
        foreach (var member in members)
            if (heroes.TryAdd(member.HeroIdx, member))
            {
                var card = cards[member.HeroIdx] = ArenaLoadingInfo.Of(member);
                card.Outfits = GetOutfits(member.HeroIdx);
            }
    }

    protected void ClearMembers()
    {
        heroes.Clear();
        cards.Clear();
    }
}
