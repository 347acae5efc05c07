using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Events;
using Server.Web;

namespace Server.Gear;

/// <summary>
/// Makes gear better, by the rules of <see cref="Forge"/>. A piece keeps its index, its lock and its place on the hero.
/// </summary>
[Family]
static class Smithy
{
    public static EnchantItemResponse Strengthen(Call call, EnchantItemRequest request)
    {
        var item = Free(call, request.TargetItemIdx);
        var melted = call.Hero.ItemInventory.Spend(request.UseItemIdxList, Forge.MostMaterials, item.ItemIdx);
        Call.Require(item.Row().m_iisEnchantBool != 1, ErrorCode.WrongTarget);
        Call.Require(item.Level < Forge.TopLevel, ErrorCode.AlreadyMaxEnchant);
        Call.Require(melted.All(piece => piece.Row().m_iEnchantExp > 0), ErrorCode.WrongMaterial);
        var price = melted.Sum(piece => (long)piece.Row().m_iEnchantGold);
        var discount = HotTimes.Rate(
            HOT_TIME_EVENT_CONTENT.HotTimeEventEnchant, HOT_TIME_EVENT_BUFF.ReduceEquipEnchantCost) ?? 0;
        Wallet.Pay(call, MoneyType.GOLD, Forge.Discounted(price, discount));
        var worth = melted.Sum(piece => Forge.WorthOf(piece.Row(), piece.Level));
        (item.Level, item.Exp) = Forge.Grow(item.Row(), new(item.Level, item.Exp), worth);
        Progress.Count(call, AchieveType.EQUIP_ENCHANT);
        return call.Tell(new EnchantItemResponse { Gold = call.Hero.Gold, ItemInfo = item });
    }

    /// <summary>It keeps its options and half its levels, and gets the options that the next grade has more.</summary>
    public static ItemPromotionResponse Promote(Call call, ItemPromotionRequest request)
    {
        var item = Free(call, request.TargetItemIdx);
        var row = item.Row();
        Call.Require(item.Level >= Forge.TopLevel, Refusal.Silently); // the first of two has begun it anew
        Call.Require(Forge.CanBePromoted(row), ErrorCode.ItemCanNotBeProcess);
        Call.Require(request.UseMaterialItemCount == row.m_iPromotionNeedValue, ErrorCode.NotEnoughPromoteMaterial);
        Bag.Use(call, row.m_uPromotionItemMaterialTIDRef, row.m_iPromotionNeedValue,
            ErrorCode.NotEnoughPromoteMaterial);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iPromotionGold);
        var next = Forge.Promoted(row)!;
        Become(call, item, next, Forge.LevelPromoted(item.Level));
        item.Options.AddRange(Things.Options(call, next.m_uRandomItemOptionTIDRef,
            next.m_iRadOptionNum - item.Options.Count, item.Options));
        Progress.Count(call, AchieveType.EQUIP_PROMOTION);
        return call.Tell(new ItemPromotionResponse { Gold = call.Hero.Gold, ResultItemInfo = item });
    }

    /// <summary>Two pieces become any piece of the next grade.</summary>
    public static ComposeItemResponse Compose(Call call, ComposeItemRequest request)
    {
        var item = Free(call, request.MainItemIdx);
        var second = call.Hero.ItemInventory.Spend([request.SubItemIdx], 1, item.ItemIdx)[0];
        Call.Require(second.Row().m_eSubClass == item.Row().m_eSubClass, ErrorCode.ComposeFailEquipSlotDifferent);
        Call.Require(second.Grade == item.Grade, ErrorCode.ComposeFailGradeDifferent);
        Call.Require(second.Level >= Forge.TopLevel, ErrorCode.ComposeFailSubItemEnchantMaxError);
        Call.Require(Forge.CanBeCombined(second.Row()), ErrorCode.ComposeFail);
        var before = Recast(call, item);
        return call.Tell(new ComposeItemResponse
        {
            ComposeGold = before.Row().m_iComposeGold, BaseItem = before, ComposedItem = item,
        });
    }

    /// <summary>A piece and a material become any piece of the next grade.</summary>
    public static CombineItemResponse Combine(Call call, CombineItemRequest request)
    {
        var item = Free(call, request.TargetItemIdx);
        var row = item.Row();
        Call.Require(call.Hero.Material.One(request.UseMaterialIdx).MaterialId == row.m_uCombineStorageTIDRef,
            ErrorCode.CombineFailNoMaterial);
        Call.Require(request.UseMaterialCount == row.m_iCombineValue, ErrorCode.CombineFailNotEnoughMaterialCnt);
        Bag.Use(call, row.m_uCombineStorageTIDRef, row.m_iCombineValue, ErrorCode.CombineFailNotEnoughMaterialCnt);
        var before = Recast(call, item);
        return call.Tell(new CombineItemResponse
        {
            CombineGold = row.m_iComposeGold, BaseItem = before, CombinedItem = item,
        });
    }

    /// <summary>Throws an option anew. Once one has been changed, no other one of that piece can be.</summary>
    public static ChangeOptionResponse ChangeOption(Call call, ChangeOptionRequest request)
    {
        var item = call.Hero.ItemInventory.One(request.TargetItemIdx);
        var place = request.OptionIndex;
        var reply = new ChangeOptionResponse();
        Call.Require(place >= 0 && place < item.Options.Count, ErrorCode.WrongValue);
        Call.Require(item.OptionChangeCount == 0 || place == item.ChangeOption, ErrorCode.NotMatchedFixedOptionIndex);
        if (request.UseTicket)
        {
            var ticket = Tables.Storage.Collection.Values
                .First(row => row.m_eMaterialSubType == MaterialSubType.FREE_OPTION);
            reply.OptionMaterial = Bag.Use(call, ticket.m_uID, 1);
        }
        else
        {
            Wallet.Pay(call, MoneyType.GOLD, Forge.OptionChangePrice(item.Row(), item.OptionChangeCount));
        }
        var others = item.Options.Where((_, i) => i != place);
        item.Options[place] = Things.Options(call, item.Row().m_uRandomItemOptionTIDRef, 1, others).Single();
        item.ChangeOption = place;
        item.OptionChangeCount++;
        Progress.Count(call, AchieveType.EQUIP_OPTIONCHANGE);
        reply.ItemInfo = item;
        reply.Gold = call.Hero.Gold;
        return call.Tell(reply);
    }

    /// <summary>Finds a piece that no spirit wears: what is worked on might outgrow him.</summary>
    static Item Free(Call call, long index)
    {
        var item = call.Hero.ItemInventory.One(index);
        Call.Require(item.PossessionIdx == 0, ErrorCode.PossessionAlreadyEquippedItem);
        return item;
    }

    /// <returns>The piece as it was.</returns>
    static Item Recast(Call call, Item item)
    {
        var before = item.Clone();
        var row = item.Row();
        Call.Require(row.m_eGrade < GradeType.GRADE_ANCIENT, ErrorCode.ComposeFailGradeAncient);
        Call.Require(item.Level >= Forge.TopLevel, ErrorCode.ComposeFailEnchantMaxError);
        var drawn = Rewards.Draw(call, row.m_uComposeRandomRewardTIDRef,
            other => Tables.ItemEquip.Collection[other.Id].m_eEquipSlot == row.m_eEquipSlot ? 1 : 0);
        Call.Require(Forge.CanBeCombined(row) && !drawn.IsNothing(), ErrorCode.ComposeFail);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iComposeGold);
        var next = Tables.ItemEquip.Collection[drawn.Id];
        Become(call, item, next, level: 0);
        item.Options.Clear();
        item.Options.AddRange(Things.Options(call, next.m_uRandomItemOptionTIDRef, next.m_iRadOptionNum));
        item.ChangeOption = 0;
        item.OptionChangeCount = 0;
        Progress.Count(call, AchieveType.EQUIP_COMPOSE);
        return before;
    }

    static void Become(Call call, Item item, ItemEquipInfo row, int level)
    {
        item.ItemId = (int)row.m_uID;
        item.Grade = (int)row.m_eGrade;
        item.Level = level;
        item.Exp = 0;
        item.Value = Things.Value(call, row.m_uMainItemOptionTIDRef);
        CodexBook.Enter(call, item);
    }
}
