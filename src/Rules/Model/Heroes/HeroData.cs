using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// One hero with everything that is theirs. Each file of this class holds one side of it. Replies replace the objects in
/// here, so keep indexes and ask <see cref="NetworkData.ActiveHero"/> again, rather than keep a hero or an item.
/// </summary>
public sealed partial class HeroData : BaseNetData
{
    HeroData(UserData account)
    {
        Account = account;
        worldBossData = new(this);
    }

    public UserData Account { get; }

    internal GameSession Session => Account.Net.Session;

    /// <summary>The server's index.</summary>
    public long hero_idx;

    /// <summary>The hero's row; also the number of a <see cref="CharacterConstant"/>.</summary>
    public uint hero_id;
    public string Nickname = "";
    public int level;

    /// <summary>Experience within the level.</summary>
    public long exp;
    public long cumulativeExp;
    public int gold;
    public int guild_coin;
    public int honorPoint;
    public CreatureData creature = new();

    /// <summary>How many of each the hero can have.</summary>
    public int InvenEquipCount;
    public int InvenCostumeCount;
    public int InvenRuneCount;
    public int InvenCoreCount;

    /// <summary>The reward for a first defeat was taken.</summary>
    public bool IsGetFirstFailReward;

    public CharacterConstant Type => (CharacterConstant)hero_id;

    /// <summary>0 as long as the hero still has levels of their own to go.</summary>
    public int HeroMasterLevel => LevelInfo is { m_eLevelType: LevelType.MASTER } row ? row.m_iLevel : 0;

    PCLevelInfo? LevelInfo => VezTemplateManager.PCLevel.GetPCLevelInfo(level, Account.MasterLevel);

    public string strCharacterName => TemplateExtension.GetCharacterName(Type);

    /// <summary>The name of the hero's partner.</summary>
    public string strSpiritName => TemplateExtension.GetCharacterName((CharacterConstant)CreatureId);

    // ---- For the other files

    static void Each<T>(IEnumerable<T>? records, Action<T> take) => Records.Each(records, take);

    static void Replace<TFrom, TTo>(List<TTo> list, IEnumerable<TFrom> records, Func<TFrom, TTo> build)
    {
        list.Clear();
        list.AddRange(records.Select(build));
    }

    /// <summary>Appends to the list of a key, which is made on first use.</summary>
    static void File<TKey, T>(OrderedDictionary<TKey, List<T>> lists, TKey key, T value) where TKey : notnull
    {
        if (!lists.TryGetValue(key, out var list))
            lists[key] = list = [];
        list.Add(value);
    }

    static OrderedDictionary<TKey, T> SubDictionary<TOuter, TKey, T>(
        OrderedDictionary<TOuter, OrderedDictionary<TKey, T>> outer, TOuter key)
        where TOuter : notnull where TKey : notnull =>
        outer.TryGetValue(key, out var inner) ? inner : outer[key] = [];

    static void MarkNew(List<long> marks, long index)
    {
        if (!marks.Contains(index))
            marks.Add(index);
    }
}
