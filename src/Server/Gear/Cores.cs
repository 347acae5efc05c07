using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using Core = OvrinCommon.Core;

namespace Server.Gear;

/// <summary>Cores, and the stones that strengthen them.</summary>
[Family]
static class Cores
{
    public static EquipCoreResponse Wear(Call call, EquipCoreRequest request)
    {
        var core = call.Hero.CoreInventory.One(request.CoreIdx);
        Call.Require(core.Equipped != request.IsEquip, Refusal.Silently);
        Call.Require(core.Row().m_eCharacter.Suits(call), ErrorCode.CharacterTypeWrong);
        var worn = call.Hero.CoreInventory.Values
            .FirstOrDefault(other => other.Equipped && other.CoreSlotType == core.CoreSlotType);
        worn?.Equipped = false;
        core.Equipped = request.IsEquip;
        NoteLevel(call, core);
        return call.Tell(new EquipCoreResponse
        {
            EquippedCoreIdx = core.Equipped ? core.CoreIdx : 0, UnequippedCoreIdx = worn?.CoreIdx ?? 0,
        });
    }

    /// <summary>Uses up a stone. The core may gain a level, and a failure costs it one.</summary>
    public static EnchantCoreResponse Strengthen(Call call, EnchantCoreRequest request)
    {
        var core = call.Hero.CoreInventory.One(request.CoreIdx);
        var hero = Stats.Model(call);
        var price = hero.GetCore(core.CoreIdx)!.EnchantPrice;
        Call.Require(!core.Lockflag, ErrorCode.LockedItem);
        Call.Require(core.Row().m_iisEnchantBool != 1 && price > 0 && core.Level < hero.GuardianCoreStat.LevelCap,
            ErrorCode.AlreadyMaxEnchant);
        Call.Require(Tables.ItemCoreEnchantMaterial.Collection.TryGetValue((uint)request.EnchantStoneId, out var stone),
            ErrorCode.WrongMaterial);
        Bag.Use(call, stone.m_uID, 1, ErrorCode.DoNotHaveEnchantStone);
        Wallet.Pay(call, MoneyType.GOLD, price);
        Progress.Count(call, AchieveType.CORE_ENCHANT);
        var result = CORE_ENCHANT_RESULT.Keep;
        var luck = call.Random.Next(Odds.Certain);
        if (luck < stone.m_iSuccessChance)
        {
            result = CORE_ENCHANT_RESULT.Success;
            core.Level++;
            Progress.Count(call, AchieveType.CORE_ENCHANTSUCCESS);
        }
        else if (luck < stone.m_iSuccessChance + stone.m_iBreakChance)
        {
            result = CORE_ENCHANT_RESULT.Fail;
            core.Level = Math.Max(0, core.Level - 1);
            Progress.Count(call, AchieveType.CORE_ENCHANTFAIL);
        }
        NoteLevel(call, core);
        return call.Tell(new EnchantCoreResponse { EnchantResult = result, CoreInfo = core });
    }

    public static ComposeCoreEnchantStoneResponse ComposeStones(Call call, ComposeCoreEnchantStoneRequest request)
    {
        var stack = call.Hero.Material.One(request.MaterialCoreEnchantStoneIdx);
        var count = request.ComposeCount;
        var row = Tables.ItemCoreEnchantMaterial.Collection.GetValueOrDefault((uint)request.TargetCoreEnchantStoneId);
        Call.Require(row != null
            && row.m_bisCombine && row.m_uCombineID == stack.MaterialId, ErrorCode.WrongMaterial);
        Call.Require(count >= 1 && (long)count * row.m_iCombineValue <= stack.MaterialEa, ErrorCode.NotEnoughMaterial);
        Bag.Use(call, row.m_uCombineID, count * row.m_iCombineValue);
        Wallet.Pay(call, MoneyType.GOLD, (long)count * row.m_iCombineGold);
        Bag.Add(call, row.m_uID, count);
        return call.Tell(new ComposeCoreEnchantStoneResponse
        {
            ComposedCoreEnchantStone = new() { MaterialId = (int)row.m_uID, Count = count },
        });
    }

    public static LockCoreResponse Lock(Call call, LockCoreRequest request)
    {
        var cores = call.Hero.CoreInventory.Several(request.CoreIdxList);
        cores.ForEach(core => core.Lockflag = request.LockType);
        return new() { CoreList = { cores } };
    }

    public static SellCoreResponse Sell(Call call, SellCoreRequest request)
    {
        var rows = call.Hero.CoreInventory.Spend(request.SellCoreIdx, Bags.MostAtOnce).Select(Rows.Row);
        Owned.Sell(call, rows.Select(row => (row.m_iisSellBool, (long)row.m_iSellGold)));
        var reply = call.Tell(new SellCoreResponse { SelledCoreIdx = { request.SellCoreIdx } });
        reply.UpdateHeroInfo.HasGold = true;
        reply.UpdateHeroInfo.Gold = call.Hero.Gold;
        return reply;
    }

    /// <summary>The highest level that was ever worn in each slot opens the guardian's stages.</summary>
    static void NoteLevel(Call call, Core core)
    {
        var hero = call.Hero;
        var level = core.Equipped ? core.Level : 0;
        switch ((CoreSlotType)core.CoreSlotType)
        {
            case CoreSlotType.WEAPON:
                hero.WeaponCoreLevelMax = Math.Max(hero.WeaponCoreLevelMax, level);
                break;
            case CoreSlotType.ARMOR:
                hero.ArmorCoreLevelMax = Math.Max(hero.ArmorCoreLevelMax, level);
                break;
            default:
                hero.AccessoryCoreLevelMax = Math.Max(hero.AccessoryCoreLevelMax, level);
                break;
        }
    }
}
