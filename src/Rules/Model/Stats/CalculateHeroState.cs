using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// Works out a hero's stats from tables and what the hero wears, knows and leads. It asks nothing else, so that servers
/// come to the same numbers with it.
/// </summary>
public sealed class CalculateHeroState
{
    const float RatingPoints = 120000;

    static readonly PCLevelInfo noLevel = new();

    readonly HeroStatInput input;
    readonly PCLevelInfo level;
    readonly OptionTotals totals = new();

    public CalculateHeroState(HeroData heroData) : this(heroData.GetStatInput())
    {
    }

    /// <summary>What the hero would be with other pieces in place of all that are worn, and without a spirit.</summary>
    public CalculateHeroState(HeroData heroData, List<ItemData> tempEquipList) : this(heroData.GetStatInput(tempEquipList))
    {
    }

    public CalculateHeroState(HeroStatInput input)
    {
        this.input = input;
        level = input.Level ?? noLevel;
        AddOptions();
    }

    /// <summary>What all sources together give of one kind.</summary>
    public float GetTotalOptionValue(OptionType eOption) => totals[eOption];

    /// <summary>
    /// What the random options of the spirit's pieces alone give of one kind. Of a kind that multiplies it is the share that
    /// they leave: 1 without any.
    /// </summary>
    public float GetPossessionItemOption(OptionType eOption)
    {
        var own = new OptionTotals();
        foreach (var option in SpiritItems.SelectMany(item => item.options))
            if (VezTemplateManager.ItemOption.Collection.TryGetValue(option.OptionId, out var row))
                own.Add(row.m_eOption, option.Value);
        return OptionTotals.CheckOptionValue(eOption) ? 1 - own[eOption] : own[eOption];
    }

    internal void WriteTo(Span<float> stats)
    {
        var hero = input.Hero;
        Set(stats, StatusType.ATK, CountAttack());
        Set(stats, StatusType.Critical, (hero.m_fCriticalRate + totals[OptionType.CRI_RATE_UP_PER]) / RatingPoints);
        Set(stats, StatusType.CriticalDmgPer, hero.m_fCriticalDamage + totals[OptionType.CRI_DMG_UP_PER]);
        Set(stats, StatusType.DefensePierce, totals[OptionType.PNT_UP_PER] / RatingPoints);
        Set(stats, StatusType.AttackSpeed, hero.m_fAttackSpeed + totals[OptionType.ATK_SPD_UP_PER]);
        Set(stats, StatusType.HP, Count(hero.m_iDefaultHp + level.m_iHealth, ItemEquipSlotType.PENDANT, ItemEquipSlotType.TITLE,
            OptionType.MAX_HP_UP_FIX, OptionType.MAX_HP_UP_PER, input.Guardian?.AddHealth));
        Set(stats, StatusType.DEF, Count(hero.m_iDefaultDef + level.m_iDefence, ItemEquipSlotType.HELMET, ItemEquipSlotType.SHOES,
            OptionType.DEF_UP_FIX, OptionType.DEF_UP_PER, input.Guardian?.AddDefense));
        Set(stats, StatusType.ResistCritical, totals[OptionType.CRI_RATE_RES_UP_PER] / RatingPoints);
        Set(stats, StatusType.ResistPenetratePer, totals[OptionType.PNT_RES_UP_PER] / RatingPoints);
        foreach (var (stat, option) in plain)
            Set(stats, stat, totals[option]);

        if (input.Possession is not { } spirit)
            return;
        Set(stats, StatusType.PossessionATK, spirit.PossessionInfo.m_iAttack);
        Set(stats, StatusType.PossessionDEF, spirit.PossessionInfo.m_iDefence);
        Set(stats, StatusType.PossessionHP, spirit.PossessionInfo.m_iHealth);
        if (spirit.GetPossessionData is { iAwakeStep: > 0 } && spirit.AwakeInfo is { } awakening)
        {
            Set(stats, StatusType.PossessionAwakeOptionType, (int)awakening.m_eAwakeOption);
            Set(stats, StatusType.PossessionAwakeOptionValue, awakening.m_fAwakeOptionValue);
        }
    }

    /// <summary>Stats that are the total of one kind of option and nothing else.</summary>
    static readonly (StatusType Stat, OptionType Option)[] plain =
    [
        (StatusType.AttackAddDmgPer, OptionType.ATK_DMG_UP_PER),
        (StatusType.SkillAddDmgPer, OptionType.SKILL_DMG_UP_PER),
        (StatusType.NormalMonDmgAdd, OptionType.NOMARL_DMG_UP_PER),
        (StatusType.EliteMonDmgAdd, OptionType.ELITE_DMG_UP_PER),
        (StatusType.ChampionMonDmgAdd, OptionType.CHAMPION_DMG_UP_PER),
        (StatusType.BossMonDmgAdd, OptionType.BOSS_DMG_UP_PER),
        (StatusType.AllDmgAdd, OptionType.ALL_DMG_UP_PER),
        (StatusType.ResistCriticalDmgPer, OptionType.CRI_DMG_RES_UP_PER),
        (StatusType.NormalAttackMinusDmg, OptionType.ATK_DMG_DOWN_PER),
        (StatusType.SkillAttackMinusDmg, OptionType.SKILL_DMG_DOWN_PER),
        (StatusType.TotalMinusDmg, OptionType.ALL_DMG_DOWN_PER),
        (StatusType.BadConditionTimeShorten, OptionType.ALL_RES_UP_PER),
        (StatusType.StunTimeShorten, OptionType.STUN_RES_UP_PER),
        (StatusType.FreezingTimeShorten, OptionType.FREEZE_RES_UP_PER),
        (StatusType.BlindTimeShorten, OptionType.BLIND_RES_UP_PER),
        (StatusType.SilenceTimeShorten, OptionType.SILENCE_RES_UP_PER),
        (StatusType.SlowTimeShorten, OptionType.SLOW_RES_UP_PER),
        (StatusType.ElectricShockTimeShorten, OptionType.ELECTRIC_RES_UP_PER),
        (StatusType.WeakenTimeShorten, OptionType.WEAK_RES_UP_PER),
        (StatusType.SkilLCooltimeMinus, OptionType.COOLTIME_DOWN_PER),
        (StatusType.WhenKillAddHP, OptionType.LIFE_STEAL_KILL_PER),
        (StatusType.WhenHitAddHP, OptionType.LIFE_STEAL_HIT_FIX),
        (StatusType.GetGoldAdd, OptionType.GOLD_UP_PER),
        (StatusType.GetExpAdd, OptionType.EXP_UP_PER),
    ];

    /// <summary>
    /// Whether anything is made of such options. Nobody is ever blind, so it is no help to be so for a shorter time.
    /// </summary>
    public static bool Counts(OptionType option) => option switch
    {
        OptionType.BLIND_RES_UP_PER => false,
        OptionType.ATK_UP_FIX or OptionType.DEF_UP_FIX or OptionType.MAX_HP_UP_FIX => true,
        OptionType.ATK_UP_PER or OptionType.DEF_UP_PER or OptionType.MAX_HP_UP_PER or OptionType.ATK_SPD_UP_PER => true,
        OptionType.CRI_RATE_UP_PER or OptionType.CRI_DMG_UP_PER or OptionType.PNT_UP_PER => true,
        OptionType.CRI_RATE_RES_UP_PER or OptionType.PNT_RES_UP_PER => true,
        _ => Array.Exists(plain, one => one.Option == option),
    };

    static void Set(Span<float> stats, StatusType stat, float value) => stats[(int)stat] = value;

    /// <summary>The weapon's value counts unrounded, unlike that of the other slots.</summary>
    float CountAttack()
    {
        float attack = input.Hero.m_iDefaultAtk + level.m_iAttack;
        attack = attack + GetEnchantValue(GetItemData(ItemEquipSlotType.WEAPON)) + totals[OptionType.ATK_UP_FIX]
            + GetEnchantValue(GetPossessionEquipItemData(ItemEquipSlotType.WEAPON));
        return MathF.Round(attack * (1 + totals[OptionType.ATK_UP_PER]) + (input.Guardian?.AddAttack ?? 0));
    }

    float Count(int own, ItemEquipSlotType first, ItemEquipSlotType last, OptionType amount, OptionType share, int? guardian)
    {
        var worn = 0f;
        for (var slot = first; slot <= last; slot++)
            worn = worn + GetEnchantValue(GetItemData(slot)) + GetEnchantValue(GetPossessionEquipItemData(slot));
        return MathF.Round((totals[amount] + (own + (int)worn)) * (1 + totals[share]) + (guardian ?? 0));
    }

    static float GetEnchantValue(ItemData? item) => item == null ? 0 : item.value * (1 + item.EnchantRate);

    ItemData? GetItemData(ItemEquipSlotType eSlotType) => Find(input.Items, eSlotType);

    ItemData? GetPossessionEquipItemData(ItemEquipSlotType slot) => Find(SpiritItems, slot);

    IReadOnlyList<ItemData> SpiritItems =>
        input.Possession?.GetPossessionData is { } spirit ? spirit.Equipped_Item.Values : [];

    static ItemData? Find(IReadOnlyList<ItemData> items, ItemEquipSlotType slot)
    {
        for (var i = 0; i < items.Count; i++)
            if (items[i].context.m_eEquipSlot == slot)
                return items[i];
        return null;
    }

    /// <summary>What the follower at its side does for it.</summary>
    public FollowerBuffInfo? Company => input.Follower is { IsEquipped: true } follower ? follower.BuffInfo : null;

    /// <summary>What gear and follower do for it now and then: the terms, and the condition that they bring.</summary>
    public List<(uint Terms, uint Condition)> GetHelp()
    {
        var help = GetSetUniqueItemOptionList().ConvertAll(option => (option.m_uTermsOptionTIDRef, option.m_uConditionTIDRef));
        if (Company is { } follower)
            help.Add((follower.m_uTermsOptionTIDRef, follower.m_uConditionTIDRef));
        return help;
    }

    // ---- The eight sources of options

    void AddOptions()
    {
        var source = new OptionTotals();
        var item = new OptionTotals();
        for (var slot = ItemEquipSlotType.WEAPON; slot <= ItemEquipSlotType.TITLE; slot++)
        {
            AddItem(GetItemData(slot));
            AddItem(GetPossessionEquipItemData(slot));
        }
        totals.Take(source);

        AddSets(GetSetItemOptions());
        totals.Take(source);

        AddSets(CountSets(SpiritItems, anySlot: true));
        totals.Take(source);

        AddRunes(source);
        totals.Take(source);

        foreach (var skills in new[] { input.PassiveSkills, input.MasterPassiveSkills, input.Master2PassiveSkills })
            foreach (var skill in skills)
                source.Add(skill.OptionType, skill.OptionValue);
        totals.Take(source);

        if (Company is { } buff)
            source.Add(buff.m_eOption, buff.m_fValue);
        totals.Take(source);

        AddCostumes(source);
        totals.Take(source);

        AddCostumeSets(source);
        totals.Take(source);

        void AddItem(ItemData? worn)
        {
            if (worn == null)
                return;
            foreach (var option in worn.options)
                if (VezTemplateManager.ItemOption.Collection.TryGetValue(option.OptionId, out var row))
                    item.Add(row.m_eOption, option.Value);
            source.Take(item);
        }

        void AddSets(OrderedDictionary<uint, int> sets)
        {
            foreach (var option in OptionsOf(sets))
                source.Add(option.m_eOption, option.m_fOptionValue);
        }
    }

    void AddRunes(OptionTotals source)
    {
        foreach (var rune in input.Runes)
        {
            Add(rune.option_main);
            for (var i = 0; i < Math.Min(rune.context.m_iRandomOptionNum, rune.options.Count); i++)
                Add(rune.options[i]);
        }

        void Add(ItemOption option)
        {
            if (VezTemplateManager.ItemOption.Collection.TryGetValue(option.OptionId, out var row))
                source.Add(row.m_eOption, option.Value);
        }
    }

    void AddCostumes(OptionTotals source)
    {
        foreach (var costume in input.Costumes)
            foreach (var option in costume.Options)
                if (VezTemplateManager.ItemCostumeOption.Collection.TryGetValue(option.OptionId, out var row))
                    source.Add(row.m_eOptionType, option.Value);
    }

    void AddCostumeSets(OptionTotals source)
    {
        foreach (var set in CountCostumeSets())
        {
            var row = set.data;
            Add(row.m_iNeedNum1, row.m_eOptionType1, row.m_fOptionValue1);
            Add(row.m_iNeedNum2, row.m_eOptionType2, row.m_fOptionValue2);
            Add(row.m_iNeedNum3, row.m_eOptionType3, row.m_fOptionValue3);
            Add(row.m_iNeedNum4, row.m_eOptionType4, row.m_fOptionValue4);

            void Add(int needed, OptionType type, float value)
            {
                if (type != OptionType.NONE && set.Count >= needed)
                    source.AddSigned(type, value);
            }
        }
    }

    List<CostumeSetInfo> CountCostumeSets()
    {
        var sets = new List<CostumeSetInfo>();
        foreach (var costume in input.Costumes)
        {
            var outfit = costume.context.m_uItemCostumeAttributeTIDRef;
            if (costume.context.m_eItemAttribute != ItemAttribute.SET
                || !VezTemplateManager.ItemCostumeAttribute.Collection.TryGetValue(outfit, out var row))
                continue;
            var set = sets.Find(s => s.data == row);
            if (set == null)
                sets.Add(set = new(row));
            set.Count++;
        }
        return sets;
    }

    // ---- Equipment sets

    /// <summary>How many worn items belong to each set, by the id of the set's row.</summary>
    public OrderedDictionary<uint, int> GetSetItemOptions() => CountSets(input.Items, anySlot: false);

    /// <summary>
    /// The options of all sets that are worn far enough, special ones with effects in battle and on skills too.
    /// </summary>
    public List<ItemAttributeInfo.Option> GetSetUniqueItemOptionList() =>
        [.. OptionsOf(GetSetItemOptions(), ItemAttribute.SET)];

    static OrderedDictionary<uint, int> CountSets(IReadOnlyList<ItemData> items, bool anySlot)
    {
        var sets = new OrderedDictionary<uint, int>();
        foreach (var piece in items.Select(item => item.context))
            if (anySlot || piece.m_eEquipSlot is >= ItemEquipSlotType.WEAPON and <= ItemEquipSlotType.TITLE)
                sets[piece.m_uItemAttributeTIDRef] = sets.GetValueOrDefault(piece.m_uItemAttributeTIDRef) + 1;
        return sets;
    }

    static IEnumerable<ItemAttributeInfo.Option> OptionsOf(
        OrderedDictionary<uint, int> sets, ItemAttribute from = ItemAttribute.NONE)
    {
        foreach (var (id, count) in sets)
            if (VezTemplateManager.itemAttribute.FindContext(id) is { } set && set.m_eAttribute >= from)
                foreach (var option in set.m_Options)
                    if (option.m_iNeedNum <= count)
                        yield return option;
    }
}
