using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Web;

namespace Server.Deeds;

/// <summary>What a hero carries. What comes in or is used up counts towards missions and the codex by itself.</summary>
static class Bag
{
    /// <summary>How many more things of a kind the hero can carry.</summary>
    public static int Room(Call call, RewardType kind)
    {
        var hero = call.Hero;
        return Math.Max(0, kind switch
        {
            RewardType.ITEMEQUIP => hero.EquipInventoryCount - hero.ItemInventory.Count,
            RewardType.ITEMCOSTUME => hero.CostumeInventoryCount - hero.CostumeList.Count,
            RewardType.ITEMRUNE => hero.RuneInventoryCount - hero.RunestoneList.Count,
            RewardType.ITEMCORE => hero.CoreInventoryCount - hero.CoreInventory.Count,
            _ => int.MaxValue,
        });
    }

    // ---- Things. Whoever puts one in has seen to the room.

    public static IMessage PutNew(Call call, RewardType kind, uint id) => kind switch
    {
        RewardType.ITEMEQUIP => Put(call, Things.Item(call, id)),
        RewardType.ITEMCOSTUME => Put(call, Things.Costume(call, id)),
        RewardType.ITEMRUNE => Put(call, Things.Rune(call, id)),
        RewardType.ITEMCORE => Put(call, Things.Core(call, id)),
        _ => throw new ArgumentException($"{kind} is no thing"),
    };

    public static Item Put(Call call, Item item)
    {
        call.Hero.ItemInventory.Add(item.ItemIdx, item);
        CodexBook.Enter(call, item);
        Progress.Count(call, AchieveType.EQUIP_GET, 1, (uint)item.ItemId);
        Progress.Count(call, AchieveType.EQUIP_GET + item.Grade, 1, (uint)item.ItemId);
        return item;
    }

    public static Costume Put(Call call, Costume costume)
    {
        call.Hero.CostumeList.Add(costume.CostumeIdx, costume);
        CodexBook.Enter(call, costume);
        return costume;
    }

    public static RuneStone Put(Call call, RuneStone rune)
    {
        call.Hero.RunestoneList.Add(rune.RuneIdx, rune);
        Progress.Count(call, AchieveType.RUNE_GET, 1, (uint)rune.RuneId);
        return rune;
    }

    public static Core Put(Call call, Core core)
    {
        call.Hero.CoreInventory.Add(core.CoreIdx, core);
        Progress.Count(call, AchieveType.CORE_GET, 1, (uint)core.CoreId);
        Progress.Count(call,
            (CoreType)core.CoreType == CoreType.NORMAL ? AchieveType.CORE_NORMAL_GET : AchieveType.CORE_RARE_GET);
        return core;
    }

    // ---- Materials. A stack that is used up stays, empty, and so keeps its index.

    public static Material? Stack(Call call, uint id) =>
        call.Hero.Material.Values.FirstOrDefault(stack => stack.MaterialId == id);

    public static int Count(Call call, uint id) => Stack(call, id)?.MaterialEa ?? 0;

    /// <returns>The whole stack.</returns>
    public static Material Add(Call call, uint id, int amount)
    {
        var row = Tables.Storage.Collection[id];
        if (Stack(call, id) is not { } stack)
        {
            stack = new()
            {
                MaterialIdx = call.NextIndex(), MaterialId = (int)id,
                MainType = (int)row.m_eMaterialMainType, Grade = (int)row.m_eGrade,
            };
            call.Hero.Material.Add(stack.MaterialIdx, stack);
        }
        stack.MaterialEa = Sum(stack.MaterialEa, amount);
        Progress.Count(call, CountsAs(row).Got, amount, id);
        return stack;
    }

    /// <summary>Uses some of a stack up. Refuses the request if there is not enough.</summary>
    /// <returns>What is left of the stack.</returns>
    public static Material Use(Call call, uint id, int amount, ErrorCode otherwise = ErrorCode.NotEnoughMaterial)
    {
        var stack = Stack(call, id) ?? new() { MaterialId = (int)id };
        Call.Require(amount >= 0 && stack.MaterialEa >= amount, otherwise);
        stack.MaterialEa -= amount;
        if (amount > 0)
            Progress.Count(call, CountsAs(Tables.Storage.Collection[id]).Used, amount, id);
        return stack;
    }

    static (AchieveType Got, AchieveType Used) CountsAs(StorageInfo row) =>
        (row.m_eMaterialMainType, row.m_eMaterialSubType) switch
        {
            (MaterialMainType.CORE_ENCHANT, MaterialSubType.ENCHANT_HOLY) =>
                (AchieveType.MATERIAL_CORE_ENCHANTSTONE_HOLY_GET, AchieveType.MATERIAL_CORE_ENCHANTSTONE_HOLY_USE),
            (MaterialMainType.CORE_ENCHANT, _) =>
                (AchieveType.MATERIAL_CORE_ENCHANTSTONE_GET, AchieveType.MATERIAL_CORE_ENCHANTSTONE_USE),
            (_, MaterialSubType.ENCHANT) => (AchieveType.MATERIAL_ENCHANT_GET, AchieveType.MATERIAL_ENCHANT_USE),
            (_, MaterialSubType.PROMOTION_WEAPON
                or MaterialSubType.PROMOTION_ARMOR
                or MaterialSubType.PROMOTION_ACCESSORY) =>
                (AchieveType.MATERIAL_PROMOTION_GET, AchieveType.MATERIAL_PROMOTION_USE),
            _ => default,
        };

    // ---- Soul stones, the same way

    public static Soul? Souls(Call call, uint id) =>
        call.Hero.SoulInventory.Values.FirstOrDefault(souls => souls.SoulId == id);

    public static Soul AddSouls(Call call, uint id, int amount)
    {
        if (Souls(call, id) is not { } souls)
        {
            souls = new() { SoulIdx = call.NextIndex(), SoulId = (int)Tables.SoulStone.Collection[id].m_uID };
            call.Hero.SoulInventory.Add(souls.SoulIdx, souls);
        }
        souls.SoulCount = Sum(souls.SoulCount, amount);
        return souls;
    }

    /// <inheritdoc cref="Use"/>
    public static Soul UseSouls(Call call, uint id, int amount)
    {
        var souls = Souls(call, id) ?? new() { SoulId = (int)id };
        Call.Require(amount >= 0 && souls.SoulCount >= amount, ErrorCode.NotEnoughSoul);
        souls.SoulCount -= amount;
        return souls;
    }

    static int Sum(int held, int more) => (int)Math.Min(int.MaxValue, (long)held + more);
}
