using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Gear;

/// <summary>Crafting. What goes into an attempt is lost when it fails, too.</summary>
[Family]
static class Workshop
{
    public static ManufactureLevelUpResponse Improve(Call call, ManufactureLevelUpRequest request)
    {
        var hero = call.Hero;
        var levels = Tables.ManufactureLevel.Collection;
        Call.Require(levels.ContainsKey((uint)hero.ManufactureLevel + 1), ErrorCode.ManufactureMaxLevel);
        var row = levels[(uint)hero.ManufactureLevel++];
        Wallet.Pay(call, row.m_eMoneyType, row.m_iCraftCharge);
        return call.Tell(new ManufactureLevelUpResponse
        {
            Gold = hero.Gold, Cash = call.User.CashPoint, ManufactureLevel = hero.ManufactureLevel,
        });
    }

    public static ManufactureItemResponse Make(Call call, ManufactureItemRequest request)
    {
        var hero = call.Hero;
        var count = request.Count;
        var reply = new ManufactureItemResponse();
        Call.Require(Tables.Manufacture.Collection.TryGetValue((uint)request.ManufactureId, out var row)
            && row.m_iisDisplayBool != 0 && row.m_eCharacterConstant.Suits(call), ErrorCode.NotExistTemplate);
        var recipe = new ProductionData(row);
        Call.Require(hero.ManufactureLevel >= row.m_iManufactureLevel, ErrorCode.ManufactureLevelShortage);
        Call.Require(count >= 1 && count <= recipe.MostAtOnce, ErrorCode.WrongValue);
        Call.Require(!recipe.MakesGear || Bag.Room(call, RewardType.ITEMEQUIP) > 0, ErrorCode.EquipInventorySmall);
        if (row.m_iCraftLimit >= 1)
            reply.CraftLimitRefresh = CountUp(hero, row, count);
        Wallet.Pay(call, MoneyType.GOLD, (long)row.m_iCraftGold * count);
        reply.UseMaterial.AddRange(recipe.Materials.Select(material => Use(call, material, count, request.ItemIdx)));
        reply.CraftSuccessFlag = call.Random.NextSingle() < row.m_fChance;
        if (reply.CraftSuccessFlag)
            reply.ResultItem = Produce(call, recipe, count,
                reply.UseMaterial.Select(used => used.EquipItem).FirstOrDefault(piece => piece != null));
        reply.Gold = hero.Gold;
        return call.Tell(reply);
    }

    static ManufactureLimit CountUp(Hero hero, ManufactureInfo row, int count)
    {
        if (hero.ManufactureLimitList.FirstOrDefault(held => held.ManufactureId == row.m_uID) is not { } made)
            hero.ManufactureLimitList.Add(made = new() { ManufactureId = (int)row.m_uID });
        made.CraftCount += count;
        Call.Require(made.CraftCount <= row.m_iCraftLimit, ErrorCode.ManufactureLimitExceed);
        return made;
    }

    static CraftMaterial Use(Call call, ProductionEntityBase material, int count, long piece)
    {
        var used = new CraftMaterial
        {
            CraftMaterialTableType = (int)material.TableType, Count = material.NeedCount * count,
        };
        if (material.TableType == CraftMaterialTableType.ITEMEQUIP)
        {
            used.EquipItem = call.Hero.ItemInventory.Spend([piece], 1)[0];
            Call.Require(used.EquipItem.ItemId == material.ID && used.Count == 1, ErrorCode.WrongMaterial);
        }
        else
        {
            used.Material = Bag.Use(call, material.ID, used.Count);
        }
        return used;
    }

    static CraftResult Produce(Call call, ProductionData recipe, int count, Item? used)
    {
        var made = new CraftResult { CraftOutputTableType = (int)recipe.Info.m_eCraftOutputTableType, Count = count };
        if (!recipe.MakesGear)
        {
            made.Material = Bag.Add(call, recipe.ProductionItemID, count);
            return made;
        }
        made.EquipItem = Bag.Put(call, Things.Item(call, recipe.ProductionItemID));
        if (recipe.Info.m_eCraftResultType == CraftResultType.ENCHANT_SUCCEED)
            made.EquipItem.Level = used?.Level ?? 0;
        return made;
    }
}
