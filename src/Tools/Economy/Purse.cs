/*
 * Counts what a user and a hero own into one dictionary of plain numbers, and turns its keys back
 * into words. Of gives money, experience, souls, gear and the rest their own ranges of keys, and
 * NameOf undoes the same offsets, so the two must change together. Keys above 1000 are rows of the
 * storage table.
 */
using OvrinCommon;
using Rules.Tables;

namespace Tools.Economy;

/// <summary>
/// All that a hero has, in counts: money by its type, materials by their rows, and pieces of gear, runes, cores and costumes
/// by their grades.
/// </summary>
static class Purse
{
    /// <summary>
    /// Where each range begins: a grade or type added to it must stay below 100, or it would be
    /// counted in the next range.
    /// </summary>
    const uint Experience = 100, Souls = 200, Gear = 300, Runes = 400, Cores = 500, Costumes = 600;

    /// <summary>
    /// The index is the grade, so the order counts: key 305 is grade 5, legendary gear.
    /// </summary>
    static readonly string[] grades = ["", "normal", "magic", "rare", "hero", "legendary", "ancient"];

    public static Dictionary<uint, long> Of(User user, Hero hero)
    {
        var all = new Dictionary<uint, long>
        {
            [(uint)MoneyType.GOLD] = hero.Gold, [(uint)MoneyType.CASH] = user.CashPoint, [(uint)MoneyType.STAMINA] = hero.Stamina,
            [(uint)MoneyType.HONOR_POINT] = hero.HonorPoint, [(uint)MoneyType.GUILD_COIN] = hero.GuildCoin,
            [(uint)MoneyType.FRIEND_POINT] = hero.FriendPoint, [(uint)MoneyType.MILEAGE] = user.Mileage,
            [Experience] = hero.CumulativeExp + user.CumulativeExp,
        };
        // Adds to what is already there, from zero, so three pieces of grade 5 leave 3 under key
        // 305.
        void Count(uint id, int count) => all[id] = all.GetValueOrDefault(id) + count;
        foreach (var stack in hero.Material.Values)
            Count((uint)stack.MaterialId, stack.MaterialEa);
        foreach (var souls in hero.SoulInventory.Values)
            Count(Souls + (uint)souls.SoulId, souls.SoulCount);
        foreach (var item in hero.ItemInventory.Values)
            Count(Gear + (uint)item.Grade, 1);
        foreach (var rune in hero.RunestoneList.Values)
            Count(Runes + (uint)rune.Grade, 1);
        foreach (var core in hero.CoreInventory.Values)
            Count(Cores + (uint)core.CoreType, 1);
        foreach (var costume in hero.CostumeList.Values)
            Count(Costumes + (uint)costume.Grade, 1);
        return all;
    }

    /// <summary>
    /// Arms are tried from the top, so each needs only its upper bound: 402 fails the first four
    /// and becomes magic runes.
    /// </summary>
    public static string NameOf(uint id) => id switch
    {
        < Experience => $"{(MoneyType)id}".ToLowerInvariant(),
        Experience => "experience",
        < Gear => $"souls {id - Souls}",
        < Runes => $"{grades[id - Gear]} gear",
        < Cores => $"{grades[id - Runes]} runes",
        < Costumes => $"cores {id - Cores}",
        < 1000 => $"{grades[id - Costumes]} costumes",
        _ => Tables.Storage.Collection[id].m_szName,
    };

    /// <summary>Whether it stands in a stack, and so has to have a use.</summary>
    public static bool IsMaterial(uint id) => id > 1000;
}
