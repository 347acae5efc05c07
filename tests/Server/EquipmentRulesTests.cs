using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using static OvrinProtocol.ErrorCode;

namespace Server.Tests;

/// <summary>Gear, runes and the storage box.</summary>
public sealed class EquipmentRulesTests : BagRules
{
    const uint Daggers = 121111001, Helmet = 121211001, Title = 121341001, Greatsword = 111111001;
    const uint Fist = 1101, Wall = 2101;
    const uint Ore = 10010201, Chest = 10050001;

    [Fact]
    public void What_is_not_the_heros_to_give_stays()
    {
        var spare = Piece(Daggers);
        var other = Piece(Daggers);
        var locked = Piece(Daggers, piece => piece.Lockflag = true);
        var inOtherPreset = Piece(Daggers, piece => piece.PreSetBit = 4);
        var ofSpirit = Piece(Daggers, piece => piece.PossessionIdx = 9);
        var title = Piece(Title);
        var foreign = server.Act(server.Enter("Other"), call => Bag.Put(call, Things.Item(call, Greatsword)).ItemIdx);
        (ErrorCode Reason, long[] Pieces)[] lists =
        [
            (Refusal.Silently, [spare, foreign]),
            (LockedItem, [spare, locked]),
            (EquippedItem, [inOtherPreset]),
            (EquippedItem, [ofSpirit]),
            (DuplicatedIdx, [spare, spare]),
            (WrongValue, []),
        ];
        foreach (var (reason, pieces) in lists)
            AreRefused(
                (reason, new SellItemRequest { ItemList = { pieces } }),
                (reason, new DecompositionItemRequest { ItemList = { pieces } }),
                (reason, new EnchantItemRequest { TargetItemIdx = other, UseItemIdxList = { pieces } }));
        AreRefused(
            (ItemCanNotBeSold, new SellItemRequest { ItemList = { spare, title } }),
            (ItemCanNotBeDecomposition, new DecompositionItemRequest { ItemList = { spare, title } }),
            (WrongTarget, new EnchantItemRequest { TargetItemIdx = title, UseItemIdxList = { spare } }),
            (WrongMaterial, new EnchantItemRequest { TargetItemIdx = spare, UseItemIdxList = { other, spare } }),
            (InvalidPresetNumber, new EquipItemRequest { ItemList = { spare }, Equipped = true, PreSetID = 3 }),
            (AlreadyItemSlot, new EquipItemRequest { ItemList = { spare, other }, Equipped = true, PreSetID = 1 }),
            (PossessionAlreadyEquippedItem, new EquipItemRequest { ItemList = { ofSpirit }, Equipped = true, PreSetID = 1 }));
    }

    [Fact]
    public void Nothing_rises_without_its_price()
    {
        void Top(Item piece) => piece.Level = Forge.TopLevel;
        var top = Piece(Daggers, Top);
        var twin = Piece(Daggers, Top);
        var helmet = Piece(Helmet, Top);
        var low = Piece(Daggers);
        var ore = Stack(Ore, 4);
        var changed = Piece(Daggers + 2000, piece => (piece.OptionChangeCount, piece.ChangeOption) = (1, 1));
        AreRefused(
            (NotEnoughPromoteMaterial, new ItemPromotionRequest { TargetItemIdx = top, UseMaterialItemCount = 4 }),
            (NotEnoughPromoteMaterial, new ItemPromotionRequest { TargetItemIdx = top, UseMaterialItemCount = 5 }),
            (Refusal.Silently, new ItemPromotionRequest { TargetItemIdx = low, UseMaterialItemCount = 5 }),
            (WrongMaterial, new ComposeItemRequest { MainItemIdx = top, SubItemIdx = top }),
            (ComposeFailEquipSlotDifferent, new ComposeItemRequest { MainItemIdx = top, SubItemIdx = helmet }),
            (ComposeFailSubItemEnchantMaxError, new ComposeItemRequest { MainItemIdx = top, SubItemIdx = low }),
            (CombineFailNotEnoughMaterialCnt, new CombineItemRequest { TargetItemIdx = top, UseMaterialIdx = (int)ore, UseMaterialCount = 0 }),
            (NotMatchedFixedOptionIndex, new ChangeOptionRequest { TargetItemIdx = changed, OptionIndex = 0 }),
            (NotEnoughMaterial, new ChangeOptionRequest { TargetItemIdx = changed, OptionIndex = 1, UseTicket = true }),
            (WrongValue, new ExpandInventoryRequest { ExpandInventoryType = EXPAND_INVENTORY_TYPE.ExpandRune, ExpandCount = -1 }),
            (CashShortage, new ExpandInventoryRequest { ExpandInventoryType = EXPAND_INVENTORY_TYPE.ExpandRune, ExpandCount = 11 }));
        server.Act(player, call => call.Hero.Gold = 0);
        AreRefused((GoldShortage, new ComposeItemRequest { MainItemIdx = top, SubItemIdx = twin }));
    }

    [Fact]
    public void A_promotion_tells_the_collection_of_what_it_has_made()
    {
        var row = Tables.ItemEquip.Collection[Daggers];
        var top = Piece(Daggers, piece => piece.Level = Forge.TopLevel);
        var ore = row.m_iPromotionNeedValue;
        Stack(row.m_uPromotionItemMaterialTIDRef, 2 * ore);
        Piece(Daggers + 2000); // as from the story, whose reply can't tell the collection of it

        var reply = Promote(top);
        Assert.Equal([reply.ResultItemInfo.ItemId], Told(reply));
        // The rest comes with the next reply that has room.
        Assert.Equal([(int)Daggers + 2000], Told(Promote(Piece(Daggers, piece => piece.Level = Forge.TopLevel))));

        ItemPromotionResponse Promote(long idx) => player.Ask<ItemPromotionResponse>(MsgID.MsgItemPromotion,
            new ItemPromotionRequest { TargetItemIdx = idx, UseMaterialItemCount = ore });

        static IEnumerable<int> Told(ItemPromotionResponse reply) => reply.AddCodexInfo.AddItemList.Select(entry => entry.ItemId);
    }

    [Fact]
    public void Every_place_can_be_combined_and_stays_its_own()
    {
        foreach (var place in new uint[] { 11, 21, 22, 23, 24, 31, 32, 33 })
        {
            var id = 121005001 + place * 10000;
            var first = Piece(id, piece => piece.Level = Forge.TopLevel);
            var second = Piece(id, piece => piece.Level = Forge.TopLevel);
            Assert.Equal(Ok, Send(new ComposeItemRequest { MainItemIdx = first, SubItemIdx = second }));
            Assert.Equal(id / 1000 + 1, (uint)Hero.ItemInventory[first].ItemId / 1000);
        }
    }

    [Fact]
    public void A_promoted_rune_gives_more_of_the_same()
    {
        foreach (var row in Tables.ItemRune.Collection.Values.Where(row => row.m_eGrade < GradeType.GRADE_ANCIENT))
        {
            server.Act(player, call => call.Hero.Gold = Bags.MostGold);
            var target = Rune(row.m_uID);
            var before = Hero.RunestoneList[target].Clone();
            Assert.Equal(Ok, Send(new PromotionRuneStoneRequest
            {
                TargetRune = target,
                MaterialRuneList = { Enumerable.Range(0, row.m_iPromotionRuneNum).Select(_ => Rune(row.m_uID)).ToList() },
            }));
            var after = Hero.RunestoneList[target];
            Assert.Equal((row.m_eGrade + 1, MainOption(before)), ((GradeType)after.Grade, MainOption(after)));
            Assert.True(after.Value > before.Value);
            Assert.Equal(before.Options, after.Options.Take(before.Options.Count));
        }

        static OptionType MainOption(RuneStone rune)
        {
            var row = Tables.ItemRune.Collection[(uint)rune.RuneId];
            return Tables.ItemOption.Collection[row.m_uItemOptionTIDRef].m_eOption;
        }
    }

    [Fact]
    public void Runes_and_stacks_are_not_made_out_of_nothing()
    {
        var a = Rune(Fist);
        var b = Rune(Fist);
        var c = Rune(Fist);
        var blue = Rune(Wall);
        var finer = Rune(Fist + 1);
        var locked = Rune(Fist, rune => rune.Lockflag = true);
        var page = Hero.RunepageList.Keys.Single();
        var ore = Stack(Ore, 3);
        var chests = Stack(Chest, 2);
        var red = Enumerable.Range(1, 6).First(slot => Forge.ColorOfSlot(1, slot) == RuneEquipSlot.RED);
        Assert.Equal(Ok, Send(new EquipRuneStoneRequest { RuneStoneIdx = locked, RunePageIdx = page, RuneSlot = red, IsEquip = true }));
        AreRefused(
            (DuplicatedIdx, new ComposeRuneStoneRequest { RuneList = { a, b, a } }),
            (RunePocessCountNotMatched, new ComposeRuneStoneRequest { RuneList = { a, b } }),
            (ItemCanNotBeProcess, new ComposeRuneStoneRequest { RuneList = { a, b, finer } }),
            (WrongMaterial, new PromotionRuneStoneRequest { TargetRune = a, MaterialRuneList = { a, b, c, blue, finer } }),
            (NotMatchedEquipType, new EquipRuneStoneRequest { RuneStoneIdx = blue, RunePageIdx = page, RuneSlot = red, IsEquip = true }),
            (LockedItem, new EquipRuneStoneRequest { RuneStoneIdx = a, RunePageIdx = page, RuneSlot = red, IsEquip = true }),
            (PageMustBeOpenOrdered, new OpenRunePageRequest { RunePageId = 3 }),
            (InsufficientHeroLevel, new OpenRunePageRequest { RunePageId = 2 }),
            (NotEnoughMaterial, new SellStorageItemRequest { MaterialIdx = ore, Count = -1 }),
            (NotEnoughMaterial, new SellStorageItemRequest { MaterialIdx = ore, Count = 4 }),
            (DuplicatedIdx, new SellStorageItemListRequest { MaterialIdx = { ore, ore } }),
            (ItemCanNotBeSold, new SellStorageItemListRequest { MaterialIdx = { ore, chests } }),
            (WrongValue, new UseStorageItemRequest { MaterialIdx = chests, Count = 0 }),
            (NotEnoughMaterial, new UseStorageItemRequest { MaterialIdx = chests, Count = 3 }),
            (WrongMaterial, new UseStorageItemRequest { MaterialIdx = ore, Count = 1 }));
        server.Act(player, call => call.Hero.Gold = Bags.MostGold);
        AreRefused((MaxGoodsValue, new SellRuneStoneRequest { SellRuneList = { a } }));
    }
}
