using System.Globalization;
using System.Reflection;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>
/// Where things come from and what takes them, as the tables have it. Players read it under "Where to find it", and by it
/// ./tool check finds what is asked for and never given.
/// </summary>
sealed class Supply
{
    const int MostLines = 6;
    const int LinesOfAKind = 2;
    const int FirstRoot = 1;

    /// <summary>
    /// Boxes are in boxes, and what they hold makes other things: after so many rounds nothing changes any more.
    /// </summary>
    const int Rounds = 8;

    readonly record struct Thing(eTemplateType Kind, string Id);

    /// <summary>A way to come by things, or to use them: each row of a table is one.</summary>
    /// <param name="Often">How many times a day somebody who plays an hour or two has it, if nothing that it takes is
    /// short.</param>
    /// <param name="Place">What players call it; a place in braces is a column with words. None for what only takes.</param>
    /// <param name="Gives">Columns that name things or groups of them, each with a number or with the column of the
    /// amount.</param>
    /// <param name="Takes">The same.</param>
    sealed record Way(string Table, double Often, string Place, string Gives, string Takes = "")
    {
        /// <summary>How much more or less often than the others this row is had.</summary>
        public Func<SourceRow, double> Share { get; init; } = static _ => 1;

        public bool Names(string column) => $"{Gives}, {Takes}".Contains(column + " ", StringComparison.Ordinal);
    }

    sealed record Deal(Way Way, SourceRow Row, string Place, double Often, List<(Thing Thing, double Amount)> Gives,
        List<(Thing Thing, double Amount)> Takes)
    {
        /// <summary>A day, with what there is of what it takes.</summary>
        public double Times { get; set; }
    }

    static readonly Way[] ways =
    [
        new("Zarn", 12, "{m_uTitleStringTIDRef}, {level} | {m_uTitleStringTIDRef} {level}", "m_uZarnRewardTIDRef 1")
            { Share = row => row["m_eModeType"] == "ZARN" ? 1 : 0.2 },
        new("Zarn", 1, "Repeating stages of Zarn | 쟈른 스테이지 반복", "m_uRepeatRewardTIDRef m_iRepeatRewardValue"),
        new("Zarn", 0.1, "First clears in Zarn | 쟈른 첫 완료", "m_uFirstRewardTIDRef m_iFirstRewardValue"),
        new("ZarnStarReward", 0.02, "Stars of Zarn | 쟈른의 별", "m_uStorageTIDRef m_iStorageValue"),
        new("SpecialMonster", 4, "What glitters in Zarn | 쟈른의 반짝이는 도둑", "m_uRandomRewardTGIDRef 1"),
        new("OvrinBox", 6, "{m_uNameStringTIDRef}", "m_uRandomRewardTGIDRef 1", "m_uCommonMateriallTIDRef m_iNeedValue"),
        new("ScenarioReward", 0.1, "Story, the first time | 이야기 첫 완료", "m_uStorageTIDRef1 m_iValue1, m_uStorageTIDRef2 m_iValue2"),
        new("ReverseStory", 0.6, "Reverse Story | 뒤집힌 이야기",
            "m_uFixRewardID1 m_iFixRewardValue1, m_uFixRewardID2 m_iFixRewardValue2, perhaps 1"),
        new("ReverseStoryMission", 0.02, "Missions of the Reverse Story | 뒤집힌 이야기 임무", "m_uRewardTIDRef m_iRewardValue"),
        new("DailyInvasion", 0.4, "{m_uNameStringTIDRef}", "m_uRewardTIDRef m_iRewardValue"),
        new("RaidReward", 3, "Raids: {raid}, {raidLevel} | 레이드: {raid} {raidLevel}",
            "m_uRandomRewardTGIDRef 2, m_uSoulStoneTIDRef 1.5"),
        new("Raid", 0.3, "Repeating raids | 레이드 반복", "m_uRepeatGachaTGIDRef 1"),
        new("RaidMission", 0.3, "Missions in raids | 레이드 임무", "m_uRewardTIDRef m_iRewardValue"),
        new("InfiniteTower", 2, "Endless towers | 무한의 탑",
            "m_uClear1RewardID m_iClear1RewardCount, m_uClear2RewardID m_iClear2RewardCount"),
        new("WorldBossReward", 1, "World boss | 월드 보스",
            "m_uPhase1RewardStorageTIDRef m_iPhase1RewardCount, m_uPhase2RewardStorageTIDRef m_iPhase2RewardCount, "
            + "m_iPhase3FirstRandomRewardTGIDRef 1, m_iPhase3SecondRandomRewardTGIDRef 1, "
            + "m_iPhase3SpecialRandomRewardTGIDRef 0.1"),
        new("WorldBossRank", 0.1, "Ranks of the world boss | 월드 보스 순위", "m_uRewardTIDRef m_iRewardValue"),
        new("FollowerRequest", 1, "Errands | 의뢰", Numbered(6, "m_uRewardRandomBoxMaterialTIDRef# m_iRewardValue#")),
        new("Quest", 1, "Missions | 임무", "m_uRewardTIDRef m_iRewardValue")
            { Share = row => row["m_eDivision"] switch { "WEEKLY" => 1 / 7.0, "MONTHLY" => 1 / 30.0, _ => 1 } },
        // No button leads there.
        new("MainQuest", 0, "Main missions | 주 임무", Numbered(2, "m_uRewardTIDRef# m_iRewardValue#")),
        new("Achieve", 0.03, "Achievements | 업적", "m_uRewardTIDRef m_iRewardValue"),
        new("JourneyEvent", 0.03, "Events | 이벤트", "m_uRewardTIDRef m_iRewardValue"),
        new("ContentPlayEvent", 0.1, "Events | 이벤트", "m_uRewardTIDRef m_iRewardValue"),
        new("AttendanceReward", 0.07, "Attendance | 출석", "m_uRewardTIDRef m_iRewardValue")
            { Share = row => row["m_eAttendanceSubType"] is "NEWBIE" or "COMEBACK" ? 0 : 1 }, // nobody else can look for it there
        new("AccessTime", 1, "Gifts for playing | 접속 선물", "m_uTimeRewardTIDRef m_iTimeRewardValue"),
        new("GachaStore", 1, "Wishes | 소원", "m_uRandomRewardTGIDRef 1, m_uBlessRandomRewardTGIDRef 0.2")
            { Share = row => row["m_eMoney"] == "CASH" ? 0.3 : 1 },
        new("GachaBonus", 0.05, "Thank-you gifts for wishes | 소원 감사 선물",
            Numbered(3, "m_uFirstStorageTIDRef# 1, m_uSecondStorageTIDRef# 1")),
        new("ShopProduct", 1, "Shop: {shop} | 상점: {shop}", "m_uProductID m_iProductValue",
            "m_uPurchasePriceTIDRef m_iPurchasePrice")
            { Share = row => row["m_ePurchasesPriceType"] switch { "INAPP" => 0, "GOLD" => 1, "EVENT_MONEY" => 1, _ => 0.1 } },
        new("GuildStore", 0.3, "Guild shop | 길드 상점", "m_uProductID m_iProductValue"),
        new("CodexReward", 0.02, "Collection | 도감", "title 1"),
        new("RandomBoxMaterial", 10, "{box}", "m_uRandomRewardTGIDRef 1", "m_uID 1"),
        new("Manufacture", 5, "Workshop | 제작소", "m_uOutputReferenceTIDRef 1",
            Numbered(3, "m_uMaterialReferenceTIDRef# m_iMaterialValue#"))
            { Share = row => row["m_iisDisplayBool"] == "0" ? 0 : 1 },
        new("ItemCoreEnchantMaterial", 1, "Combining stones | 강화석 합성", "m_uID 1", "m_uCombineID m_iCombineValue")
            { Share = row => row["m_bisCombine"] == "1" ? 1 : 0 },
        new("ItemEquip", 15, "Taking gear apart | 장비 분해",
            "m_uBreakMainItemMaterialTIDRef m_iBreakMainValue, m_uBreakSubItemMaterialTIDRef 0.3", "m_uID 1")
            { Share = row => row["m_iisBreakBool"] == "1" ? 0 : 1 },
        new("ItemEquip", 0.2, "Combining gear | 장비 합성", "m_uComposeRandomRewardTIDRef 1", "m_uID 2")
            { Share = row => row["m_iisCombineBool"] == "1" ? 0 : 1 },

        // What is only taken
        new("ItemEquip", 1, "", "",
            "m_uPromotionItemMaterialTIDRef m_iPromotionNeedValue, m_uCombineStorageTIDRef m_iCombineValue"),
        new("Possession", 1, "", "", Numbered(4, "m_uSummonStorageTIDRef# m_iSummonValue#")),
        new("Possession", 1, "", "", "m_uPromotionStorageTIDRef m_iPromotionValue"),
        new("PossessionAwake", 1, "", "", "m_uAwakeStorageTIDRef m_iAwakeValue"),
        new("PatternSkill", 1, "", "", "m_uEnchantStorageTIDRef m_iEnchantMaterialValue"),
        new("Skill", 1, "", "", "m_uLearnItemMaterialTIDRef m_iLearnMaterialNum"),
        new("FollowerBase", 1, "", "", "m_uSoulStoneTIDRef m_iSummonSoulStone"),
        new("FollowerPromotion", 1, "", "", "m_uSoulStoneTIDRef m_iPromotionSoulStone"),
    ];

    /// <summary>The same columns for each number from 1 on, which stands in the place of #.</summary>
    static string Numbered(int count, string columns) =>
        string.Join(", ", Enumerable.Range(1, count).Select(number => columns.Replace("#", $"{number}")));

    /// <summary>Kinds of materials that screens take by themselves, or that are there to be sold.</summary>
    static readonly string[] usedByKind =
    [
        nameof(MaterialSubType.FREE_OPTION), nameof(MaterialSubType.AWAKE_TRANSFER_COSTUME),
        nameof(MaterialSubType.CUSTOMIZE_COSTUME), nameof(MaterialSubType.FOR_SELL),
        .. Enum.GetNames<MaterialSubType>().Where(name => name.StartsWith("FREE_GACHA", StringComparison.Ordinal)),
    ];

    /// <summary>Tables of the same ids as the storage's, which say more of its materials.</summary>
    static readonly eTemplateType[] materials =
        [eTemplateType.eEnchantMaterial, eTemplateType.eItemCoreEnchantMaterial, eTemplateType.eRandomBoxMaterial];

    /// <summary>Tables of what can be given or taken.</summary>
    static readonly eTemplateType?[] things =
    [
        eTemplateType.eStorage, eTemplateType.eSoulStone, eTemplateType.eItemEquip, eTemplateType.eItemCostume,
        eTemplateType.eRandomBoxMaterial, eTemplateType.eMax,
    ];

    static readonly (string Table, eTemplateType Kind)[] found =
    [
        ("Storage", eTemplateType.eStorage), ("ItemEquip", eTemplateType.eItemEquip),
        ("ItemCostume", eTemplateType.eItemCostume), ("SoulStone", eTemplateType.eSoulStone),
    ];

    /// <summary>
    /// Columns that name things and neither give nor take them: what a goal counts, what somebody wears, what a group
    /// holds.
    /// </summary>
    static readonly string[] neither =
    [
        "Achieve.m_uReferenceTIDRef", "MainQuest.m_uReferenceTIDRef", "EventContent.m_uEventTIDRef",
        "Codex.m_uItemEquipCostumeTIDRef", "RandomReward.m_uRewardTIDRef",
        "PackageProduct.m_uPurchaseID", "SpecialProduct.m_uPurchaseID",
        "WorldMap.m_uStarItemBaseTIDRef", "WorldMap.m_uZarnBonusTIDRef", "Tutorial.m_uTutorialMaterial",
        "ItemEquip.m_uPromotionItemBaseTIDRef", "ItemCostume.m_uPromotionItemCostumeTIDRef",
        "ItemRune.m_uPromotionItemRuneProcessTIDRef", "ItemRune.m_uComposeItemRuneProcessTIDRef",
        "PC.m_uTutorialItemEquipTIDRef", "PC.m_uTutorialEnchantItemEquipTIDRef",
        "PC.m_uiBaseWeaponID", "PC.m_uiBaseHelmetID", "PC.m_uiBaseClothID", "PC.m_uiBaseGlovesID",
        "PC.m_uiBaseShoesID", "PC.m_uiBaseNecklaceID", "PC.m_uiBaseRingID", "PC.m_uiBaseDecoID",
    ];

    readonly TableSet tables;
    readonly Dictionary<(string, string), SourceRow> rows = [];
    readonly Dictionary<string, List<(Thing, double)>> drawn;
    readonly List<Deal> deals = [];

    /// <summary>How many of a thing come in a day.</summary>
    Dictionary<Thing, double> income = [];

    public Supply(TableSet tables)
    {
        this.tables = tables;
        foreach (var name in (string[])["String", "Storage", "Shop"])
            foreach (var row in tables[name].Rows)
                rows.TryAdd((name, row["m_uID"]), row);
        drawn = tables["RandomReward"].Rows.GroupBy(row => row["m_uGroupID"]).ToDictionary(group => group.Key, Draw);
        foreach (var way in ways)
            foreach (var row in tables[way.Table].Rows)
                deals.Add(new(way, row, way.Place == "" ? "" : Name(way, row), way.Often * way.Share(row),
                    Read(way, row, way.Gives), Read(way, row, way.Takes)));
        for (var round = 0; round < Rounds; round++)
            Live();
    }

    /// <summary>
    /// What tables can't say of themselves: where most of a thing comes from, and which products hold a surprise.
    /// </summary>
    public void Write()
    {
        WriteRoots();
        var surprises = tables["RandomBoxMaterial"].Rows.Select(row => row["m_uID"]).ToHashSet();
        foreach (var deal in deals.Where(deal => deal.Way.Table == "ShopProduct"))
            deal.Row.Values["m_bisRandomProduct"] = deal.Gives.Exists(one => surprises.Contains(one.Thing.Id))
                ? "1"
                : "0";
    }

    void WriteRoots()
    {
        var lines = new Dictionary<Thing, List<(Deal Deal, double Amount)>>();
        foreach (var deal in deals.Where(deal => deal.Times > 0))
            foreach (var (thing, amount) in deal.Gives)
                (lines.TryGetValue(thing, out var list) ? list : lines[thing] = []).Add((deal, amount * deal.Times));
        var roots = new Dictionary<string, string>();
        foreach (var (table, kind) in found)
            foreach (var row in tables[table].Rows)
                row.Values["m_uMaterialRootTIDRef"] = lines.TryGetValue(new(kind, row["m_uID"]), out var own)
                    ? RootOf(own, row.Place)
                    : "0";

        string RootOf(List<(Deal Deal, double Amount)> own, Place place)
        {
            var best = own.GroupBy(line => (line.Deal.Way, line.Deal.Place))
                .Select(line => (line.Key, Most: line.Max(one => one.Amount)))
                .GroupBy(line => line.Key.Way)
                .SelectMany(way => way.OrderByDescending(line => line.Most).Take(LinesOfAKind))
                .OrderByDescending(line => line.Most)
                .Select(line => line.Key.Place)
                .Distinct()
                .Take(MostLines)
                .ToList();
            if (roots.TryGetValue(string.Join('\n', best), out var id))
                return id;
            roots[string.Join('\n', best)] = id = (FirstRoot + roots.Count).ToString(CultureInfo.InvariantCulture);
            var values = best.Index().ToDictionary(line => $"m_uRootStringTIDRef{line.Index + 1}", line => line.Item);
            tables["MaterialRoot"].Rows.Add(new(place, new(values) { ["m_uID"] = id }));
            return id;
        }
    }

    /// <summary>Prices that nobody can pay, and things that are good for nothing.</summary>
    public IEnumerable<(Place Place, string Fault)> FindFaults()
    {
        foreach (var part in tables.Parts.Where(part => part.Table is not StringTemplate && part.Rows.Count > 0))
            foreach (var column in Column.Of(part.Table.RowType))
                if (NamesThings(column)
                    && !Array.Exists(ways, way => way.Table == part.Name && way.Names(column.Name))
                    && !neither.Contains($"{part.Name}.{column.Name.TrimEnd("0123456789".ToCharArray())}"))
                    yield return (part.Rows[0].Place,
                        $"does {column.Name} give something, or take it? {nameof(Supply)}.{nameof(ways)} has to say so");
        var missed = new HashSet<Thing>();
        foreach (var deal in deals.Where(deal => deal.Often > 0))
            foreach (var (thing, _) in deal.Takes)
                if (thing.Kind is eTemplateType.eStorage or eTemplateType.eSoulStone
                    && !income.ContainsKey(thing)
                    && missed.Add(thing))
                {
                    var name = rows.GetValueOrDefault(("Storage", thing.Id))?["m_uNameStringTIDRef"] ?? "";
                    yield return (deal.Row.Place, $"this takes {thing.Id} {Words(name).English}, which nothing gives");
                }
        var taken = deals.Where(deal => deal.Often > 0)
            .SelectMany(deal => deal.Takes, (_, take) => take.Thing).ToHashSet();
        foreach (var row in tables["Storage"].Rows)
            if (!taken.Contains(new(eTemplateType.eStorage, row["m_uID"])) && !IsUsedByKind(row))
                yield return (row.Place, $"nothing takes {row["m_uID"]} {row["m_szName"]}");
    }

    static bool IsUsedByKind(SourceRow row) =>
        usedByKind.Contains(row["m_eMaterialSubType"])
        || row["m_eMaterialMainType"] == nameof(MaterialMainType.CORE_ENCHANT)
        && row["m_eMaterialSubType"] == nameof(MaterialSubType.ENCHANT);

    static bool NamesThings(Column column) =>
        column.Field.IsDefined(typeof(ByAttribute)) || things.Contains(Reference.Of(column)?.Table);

    // ---- A day

    void Live()
    {
        var next = new Dictionary<Thing, double>();
        foreach (var way in deals.GroupBy(deal => deal.Way))
        {
            // Of many rows of a kind a player has the best one for what he is after.
            var best = new Dictionary<Thing, double>();
            foreach (var deal in way)
            {
                deal.Times = deal.Takes.Select(take => income.GetValueOrDefault(take.Thing) / take.Amount)
                    .Append(deal.Often).Min();
                if (deal.Times > 0)
                    foreach (var (thing, amount) in deal.Gives)
                        best[thing] = Math.Max(best.GetValueOrDefault(thing), amount * deal.Times);
            }
            foreach (var (thing, amount) in best)
                next[thing] = next.GetValueOrDefault(thing) + amount;
        }
        income = next;
    }

    // ---- Reading the tables

    /// <summary>What a draw brings on the average. The kinds of a group are drawn by themselves.</summary>
    static List<(Thing, double)> Draw(IEnumerable<SourceRow> group)
    {
        var drawn = new List<(Thing, double)>();
        foreach (var kind in group.GroupBy(row => row["m_eRewardType"]))
        {
            if (!Enum.TryParse<RewardType>(kind.Key, out var type)
                || Reference.OfKind(type) is not { IsGroup: false, Table: var table })
                continue;
            var sum = kind.Sum(row => Number(row["m_iChance"]));
            foreach (var row in kind)
            {
                var chance = Number(row["m_iChance"]);
                var count = Math.Max(1, (Number(row["m_iValueMin"]) + Number(row["m_iValueMax"])) / 2);
                if (chance > 0)
                    drawn.Add((new(table, row["m_uRewardTIDRef"]), chance / sum * count));
            }
        }
        return drawn;
    }

    List<(Thing Thing, double Amount)> Read(Way way, SourceRow row, string pairs)
    {
        var read = new List<(Thing, double)>();
        foreach (var pair in pairs.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var column = pair.Split(' ')[0];
            var amount = pair.Split(' ')[1];
            var count = amount.StartsWith("m_", StringComparison.Ordinal) ? Number(row[amount]) : Number(amount);
            if (column == "title")
                read.AddRange(TitlesOf(row));
            else if (column == "perhaps")
                read.AddRange(PerhapsOf(row));
            else if (row[column] is "" or "0" || count <= 0)
                continue;
            else if (column == "m_uID")
                read.Add((new(KindOf(tables[way.Table].Table.GetTemplateType()), row[column]), count));
            else
                read.AddRange(Open(TargetOf(way.Table, column, row), row[column], count));
        }
        return read;
    }

    /// <summary>The things that an id names: one, or all of a group.</summary>
    IEnumerable<(Thing, double)> Open(Reference? target, string id, double count) => target switch
    {
        { Table: eTemplateType.eMax } => drawn.GetValueOrDefault(id, []).Select(one => (one.Item1, one.Item2 * count)),
        { Table: eTemplateType.ePackageProduct } =>
            Products("PackageProduct", id, "m_ePurchaseItemType", "m_uPurchaseID", "m_iPurchaseValue"),
        { Table: eTemplateType.eSpecialProduct } =>
        [
            .. Products("SpecialProduct", id, "m_ePurchaseItemType1", "m_uPurchaseID1", "m_iPurchaseValue1"),
            .. Products("SpecialProduct", id, "m_ePurchaseItemType2", "m_uPurchaseID2", "m_iPurchaseValue2"),
        ],
        { IsGroup: false, Table: var table } => [(new(KindOf(table), id), count)],
        _ => [],
    };

    IEnumerable<(Thing, double)> Products(string table, string group, string kind, string thing, string amount) =>
        from row in tables[table].Rows
        where row["m_uGroupID"] == @group && row[kind] == nameof(PurchaseItemType.MATERIAL)
        select (new Thing(eTemplateType.eStorage, row[thing]), Number(row[amount]));

    /// <summary>Titles are gear of each hero's own.</summary>
    static IEnumerable<(Thing, double)> TitlesOf(SourceRow row)
    {
        if (row["m_eCodexRewardType"] != nameof(CodexRewardType.TITLE))
            yield break;
        for (var hero = 1; hero <= 3; hero++)
            yield return (new(eTemplateType.eItemEquip, $"{Number(row["m_iRewardValue"]) + hero * 10_000_000}"), 1);
    }

    /// <summary>A card shows some kinds, each with a chance; the groups behind them are numbered after the card's.</summary>
    IEnumerable<(Thing, double)> PerhapsOf(SourceRow row)
    {
        for (var n = 1; n <= 3; n++)
            foreach (var (thing, count) in drawn.GetValueOrDefault($"{Number(row["m_uRandomRewardTIDRef"]) + n}", []))
                yield return (thing, count * Number(row[$"m_iRandomRewardChance{n}"]) / 100_000);
    }

    static eTemplateType KindOf(eTemplateType table) => materials.Contains(table) ? eTemplateType.eStorage : table;

    Reference? TargetOf(string table, string name, SourceRow row)
    {
        var columns = Column.Of(tables[table].Table.RowType);
        var column = columns.First(c => c.Name == name);
        if (column.Field.GetCustomAttribute<ByAttribute>() is not { } by)
            return Reference.Of(column);
        var kind = columns.First(c => c.Name == by.Kind + name[column.Field.Name.Length..]);
        return Enum.TryParse(kind.Type, row[kind.Name], out var value) ? Reference.OfKind((Enum)value!) : null;
    }

    static double Number(string text) => text == "" ? 0 : Formula.Number(text);

    // ---- What players call it

    string Name(Way way, SourceRow row)
    {
        var (english, korean) = Words(way.Place);
        foreach (var place in english.Split('{').Skip(1).Select(part => part.Split('}')[0]))
        {
            var words = Words(place switch
            {
                "level" => LevelOf(row),
                "raid" => RaidOf(row)["m_uNameStringTIDRef"],
                "raidLevel" => NameOf(RaidOf(row)["m_eRaidLevel"]),
                "box" => rows.GetValueOrDefault(("Storage", row["m_uID"]))?["m_uNameStringTIDRef"] ?? "",
                "shop" => rows.GetValueOrDefault(("Shop", row["m_uGroupID"]))?["m_uNameStringTIDRef"] ?? "Event | 이벤트",
                _ => row[place],
            });
            english = english.Replace($"{{{place}}}", words.English);
            korean = korean.Replace($"{{{place}}}", words.Korean);
        }
        return $"{english} | {korean}";
    }

    /// <summary>The first raid that is paid so.</summary>
    SourceRow RaidOf(SourceRow reward) =>
        tables["Raid"].Rows.First(raid => raid["m_uRaidRewardTIDRef"] == reward["m_uID"]);

    static string LevelOf(SourceRow row) => (row["m_eModeType"] == nameof(ModeType.ZARN_HELL), row["m_eZarnLevel"]) switch
    {
        (true, "NORMAL") => "Hell | 지옥",
        (true, "EXPERT") => "Expert Hell | 숙련 지옥",
        (true, _) => "Master Hell | 달인 지옥",
        (_, var level) => NameOf(level),
    };

    static string NameOf(string level) => level switch
    {
        "NORMAL" => "Normal | 보통",
        "EXPERT" => "Expert | 숙련",
        _ => "Master | 달인",
    };

    /// <summary>A text is written in its place, or stands among the texts.</summary>
    (string English, string Korean) Words(string cell)
    {
        if (cell.Split('|', StringSplitOptions.TrimEntries) is [var english, var korean])
            return (english, korean);
        return rows.TryGetValue(("String", cell), out var text) ? (text["English"], text["Korean"]) : (cell, cell);
    }
}
