using OvrinCommon;
using Rules.Tables;
using Server.Web;

namespace Server.Deeds;

/// <summary>
/// Makes gear, costumes, runes and cores from their rows, with the luck
/// of their options. <see cref="Bag"/> gives them to a hero.
/// </summary>
static class Things
{
    sealed record Band(int Chance, float Least, float Most);

    public static Item Item(Call call, uint id)
    {
        var row = Tables.ItemEquip.Collection[id];
        return new()
        {
            ItemIdx = call.NextIndex(), ItemId = (int)id,
            Grade = (int)row.m_eGrade, InventoryType = (int)row.m_eMainClass,
            Value = Value(call, row.m_uMainItemOptionTIDRef),
            Options = { Options(call, row.m_uRandomItemOptionTIDRef, row.m_iRadOptionNum) },
        };
    }

    public static RuneStone Rune(Call call, uint id)
    {
        var row = Tables.ItemRune.Collection[id];
        return new()
        {
            RuneIdx = call.NextIndex(), RuneId = (int)id, Grade = (int)row.m_eGrade,
            Value = Value(call, row.m_uItemOptionTIDRef),
            Options = { Options(call, row.m_uRandomItemOptionTIDRef, row.m_iRandomOptionNum) },
        };
    }

    public static Costume Costume(Call call, uint id)
    {
        var row = Tables.ItemCostume.Collection[id];
        var costume = new Costume { CostumeIdx = call.NextIndex(), CostumeId = (int)id, Grade = (int)row.m_eGrade };
        var options = Tables.ItemCostumeOption.Collection.Values
            .Where(option => option.m_uGroupID == row.m_uMainItemCostumeOptionTIDRef);
        if (call.Random.Pick(options, option => option.m_iOptionChance) is { } main)
            costume.Option.Add(new ItemOption { OptionId = (int)main.m_uID, Value = main.m_fOptionGrade1stValue });
        return costume;
    }

    public static Core Core(Call call, uint id)
    {
        var row = Tables.ItemCore.Collection[id];
        var core = new Core
        {
            CoreIdx = call.NextIndex(), CoreId = (int)id,
            CoreType = (int)row.m_eCoreType, CoreSlotType = (int)row.m_eCoreSlotType,
        };
        uint[] groups = [row.m_uCoreOptionTIDRef1, row.m_uCoreOptionTIDRef2, row.m_uCoreOptionTIDRef3];
        foreach (var group in groups)
        {
            var open = Tables.ItemCoreOption.Collection.Values
                .Where(o => o.m_uGroupID == group && core.Options.All(has => has.OptionId != o.m_uID));
            if (call.Random.Pick(open, o => o.m_iCoreChoiceChance) is { } option)
                core.Options.Add(new ItemOption { OptionId = (int)option.m_uID, Value = Throw(call, BandsOf(option)) });
        }
        return core;
    }

    /// <summary>Throws so many different options of a group, for gear or a rune.</summary>
    /// <param name="others">Those that the thing has already: none comes that
    /// gives the same, whichever grade they were thrown at.</param>
    public static List<ItemOption> Options(Call call, uint group, int count, IEnumerable<ItemOption>? others = null)
    {
        var given = (others ?? []).Select(option => Tables.ItemOption.Collection[(uint)option.OptionId].m_eOption)
            .ToHashSet();
        var options = new List<ItemOption>();
        var open = count > 0 ? Tables.ItemOption.FindGroup(group).FindAll(row => !given.Contains(row.m_eOption)) : [];
        while (options.Count < count && call.Random.Pick(open, row => row.m_iOptionChance) is { } picked)
        {
            open.Remove(picked);
            options.Add(new() { OptionId = (int)picked.m_uID, Value = Value(call, picked.m_uID) });
        }
        return options;
    }

    /// <summary>What an option of gear or runes is worth this time; 0 if there is no such option.</summary>
    public static float Value(Call call, uint option) =>
        Tables.ItemOption.Collection.TryGetValue(option, out var row) ? Throw(call, BandsOf(row)) : 0;

    /// <summary>Amounts stay whole; shares get two places behind the point of their percentage.</summary>
    static float Throw(Call call, Band[] bands)
    {
        var (_, least, most) = call.Random.Pick(bands, band => band.Chance) ?? bands[0];
        var places = float.IsInteger(least) && float.IsInteger(most) ? 0 : 4;
        return MathF.Round(float.Lerp(least, most, call.Random.NextSingle()), places);
    }

    static Band[] BandsOf(ItemOptionInfo o) =>
    [
        new(o.m_iOptionGradeChance5th, o.m_fOption5thMin, o.m_fOption5thMax),
        new(o.m_iOptionGradeChance4th, o.m_fOption4thMin, o.m_fOption4thMax),
        new(o.m_iOptionGradeChance3rd, o.m_fOption3rdMin, o.m_fOption3rdMax),
        new(o.m_iOptionGradeChance2nd, o.m_fOption2ndMin, o.m_fOption2ndMax),
        new(o.m_iOptionGradeChance1st, o.m_fOption1stMin, o.m_fOption1stMax),
    ];

    static Band[] BandsOf(ItemCoreOptionInfo o) =>
    [
        new(o.m_iOptionGradeChance5th, o.m_fOption5thMin, o.m_fOption5thMax),
        new(o.m_iOptionGradeChance4th, o.m_fOption4thMin, o.m_fOption4thMax),
        new(o.m_iOptionGradeChance3rd, o.m_fOption3rdMin, o.m_fOption3rdMax),
        new(o.m_iOptionGradeChance2nd, o.m_fOption2ndMin, o.m_fOption2ndMax),
        new(o.m_iOptionGradeChance1st, o.m_fOption1stMin, o.m_fOption1stMax),
    ];
}
