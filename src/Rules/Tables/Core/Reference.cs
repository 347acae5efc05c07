/*
 * Works out which table an id in a row points to, and whether it means one row or a group. Of
 * decides from the column alone, by its attribute first and by the field's name otherwise. Where
 * the answer depends on a kind in a neighbouring column, Of gives null and the caller passes that
 * kind to OfKind. The lookup lists are built once and only read afterwards.
 */
using System.Reflection;

namespace Rules.Tables;

/// <summary>What an id in a table names: a row of a table, or all rows of a group.</summary>
public readonly record struct Reference(eTemplateType Table, bool IsGroup = false)
{
    /// <summary>What the ids of such a kind of reward, product or goal name. Others are explained by their kind alone.</summary>
    static readonly Dictionary<Enum, Reference> kinds = new()
    {
        [RewardType.MONEY] = new(eTemplateType.eMoney),
        [RewardType.MATERIAL] = new(eTemplateType.eStorage),
        [RewardType.ITEMEQUIP] = new(eTemplateType.eItemEquip),
        [RewardType.ITEMCOSTUME] = new(eTemplateType.eItemCostume),
        [RewardType.ITEMRUNE] = new(eTemplateType.eItemRune),
        [RewardType.ITEMCORE] = new(eTemplateType.eItemCore),
        [RewardType.SOULSTONE] = new(eTemplateType.eSoulStone),
        [PurchaseItemType.MONEY] = new(eTemplateType.eMoney),
        [PurchaseItemType.MATERIAL] = new(eTemplateType.eStorage),
        [RaidRewardType.MONEY] = new(eTemplateType.eMoney),
        [RaidRewardType.STORAGE] = new(eTemplateType.eStorage),
        [ShopProductType.PACKAGE] = new(eTemplateType.ePackageProduct, IsGroup: true),
        [ShopProductType.MONEY] = new(eTemplateType.eMoney),
        [ShopProductType.MATERIAL] = new(eTemplateType.eStorage),
        [ShopProductType.MONTHLY] = new(eTemplateType.eSpecialProduct, IsGroup: true),
        [ShopProductType.CHARACTER_LEVEL] = new(eTemplateType.eSpecialProduct, IsGroup: true),
        [ShopProductType.MASTER_LEVEL] = new(eTemplateType.eSpecialProduct, IsGroup: true),
        [CraftOutputTableType.ITEMEQUIP] = new(eTemplateType.eItemEquip),
        [CraftOutputTableType.COMMONMATERIAL] = new(eTemplateType.eStorage),
        [CraftOutputTableType.MANUFACTUREMATERIAL] = new(eTemplateType.eStorage),
        [CraftOutputTableType.ENCHANTMATERIAL] = new(eTemplateType.eEnchantMaterial),
        [CraftOutputTableType.COREENCHANTMATERIAL] = new(eTemplateType.eItemCoreEnchantMaterial),
        [CraftOutputTableType.SKILLMATERIAL] = new(eTemplateType.eStorage),
        [CraftOutputTableType.RANDOM_BOX] = new(eTemplateType.eRandomBoxMaterial),
        [CraftMaterialTableType.ITEMEQUIP] = new(eTemplateType.eItemEquip),
        [CraftMaterialTableType.COMMONMATERIAL] = new(eTemplateType.eStorage),
        [CraftMaterialTableType.MANUFACTUREMATERIAL] = new(eTemplateType.eStorage),
        [CraftMaterialTableType.ENCHANTMATERIAL] = new(eTemplateType.eEnchantMaterial),
        [CraftMaterialTableType.COREENCHANTMATERIAL] = new(eTemplateType.eItemCoreEnchantMaterial),
        [CraftMaterialTableType.SKILLMATERIAL] = new(eTemplateType.eStorage),
        [CraftMaterialTableType.RANDOM_BOX] = new(eTemplateType.eRandomBoxMaterial),
        [CodexType.NORMAL] = new(eTemplateType.eItemEquip),
        [CodexType.SET] = new(eTemplateType.eItemEquip),
        [CodexType.UNIQUE] = new(eTemplateType.eItemEquip),
        [CodexType.COSTUME] = new(eTemplateType.eItemCostume),
        [EventType.ATTENDANCE_7] = new(eTemplateType.eAttendance),
        [EventType.ATTENDANCE_14] = new(eTemplateType.eAttendance),
        [EventType.ATTENDANCE_21] = new(eTemplateType.eAttendance),
        [EventType.JOURNEY_EVENT] = new(eTemplateType.eJourneyEvent, IsGroup: true),
        [EventType.PLAY_EVENT] = new(eTemplateType.eContentPlayEvent, IsGroup: true),
        [AchieveType.STORY] = new(eTemplateType.eScenario),
        [AchieveType.ZARN] = new(eTemplateType.eZarn),
        [AchieveType.RAID] = new(eTemplateType.eRaid),
        [AchieveType.DAILYINVASION] = new(eTemplateType.eDailyInvasion),
    };

    /// <summary>
    /// Table names without their leading "e", longest first, because the first match wins: a field
    /// ending in ItemCoreEnchantMaterial also ends in EnchantMaterial, and must find the longer
    /// one. A new table with a longer matching name takes over such fields from the shorter.
    /// </summary>
    static readonly (string Name, eTemplateType Table)[] names =
    [
        .. from table in Enum.GetValues<eTemplateType>()
           let name = table.ToString()[1..]
           orderby name.Length descending
           select (name, table),
    ];

    /// <summary>
    /// TGIDRef has to stand before GIDRef, which is also its ending; the other way round
    /// "m_uRaidMissionTGIDRef" would leave "m_uRaidMissionT", and RaidMission would not be found.
    /// Case counts, hence both TIDRef and TiDRef.
    /// </summary>
    static readonly (string Ending, bool IsGroup)[] endings =
        [("TGIDRef", true), ("GroupIDRef", true), ("GIDRef", true), ("TIDRef", false), ("TiDRef", false), ("TID", false)];

    /// <summary>
    /// Enum keys are equal only if type and value both agree, so RewardType.MONEY and
    /// ShopProductType.MONEY stay separate entries even if their numbers are the same. Null means
    /// that the kind has no table listed.
    /// </summary>
    public static Reference? OfKind(Enum kind) => kinds.TryGetValue(kind, out var reference) ? reference : null;

    /// <summary>
    /// What the ids of a column name. Its attribute tells, or its own name: m_uOpenZarnTIDRef names a row of the Zarn table,
    /// m_uRaidMissionTGIDRef a group of missions, m_uNameStringTIDRef a text.
    /// </summary>
    public static Reference? Of(Column column)
    {
        // Comes first so that an attribute can correct a misleading name. The search finds derived
        // attributes too: [ToGroup] gives its table as a group, and [Drawn] gives eMax as a group.
        // Except isn't part of the result; whoever needs it reads the attribute.
        if (column.Field.GetCustomAttribute<ToAttribute>() is { } to)
            return new(to.Table, to is ToGroupAttribute or DrawnAttribute);
        // Ids are whole numbers in the file, so texts, floats, flags and enumerations drop out
        // here. What counts is the stored type, not the type the row holds.
        if (column.Stored != typeof(uint) && column.Stored != typeof(int))
            return null;
        // One table can't be told from the column: [By] needs the kind in the row, and [Talk] ids
        // differ for each hero. Without this exit they would go on to be judged by their names.
        if (column.Field.IsDefined(typeof(ByAttribute)) || column.Field.IsDefined(typeof(TalkAttribute)))
            return null;
        // Numbered fields share one meaning: "m_uSummonStorageTIDRef3" becomes
        // "m_uSummonStorageTIDRef". The field's name is used because a column's name may have an
        // index added or be the key of a map.
        var name = column.Field.Name.TrimEnd("0123456789".ToCharArray());
        foreach (var (ending, isGroup) in endings)
            if (name.EndsWith(ending, StringComparison.Ordinal))
            {
                var subject = name[..^ending.Length];
                // Takes "m_uOpenWorldBossTIDRef" as "m_uOpenWorldBoss" and finds WorldBoss at its
                // end. Case is ignored here, unlike for the endings, so "Soulstone" would find
                // SoulStone.
                var found = Array.FindIndex(names, n => subject.EndsWith(n.Name, StringComparison.OrdinalIgnoreCase));
                // A name that claims to be a reference but fits no table stops with an error, so
                // that a new column can't pass unnoticed as a plain number.
                if (found < 0)
                    throw new InvalidOperationException(
                        $"{column.Field.DeclaringType!.Name}.{name} doesn't say which table it means: mark it with [To]");
                return new(names[found].Table, isGroup);
            }
        // A whole number without a known ending, such as m_iGold or m_uGroupID, refers to nothing.
        return null;
    }
}
