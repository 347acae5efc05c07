using Engine.Input;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Gear, runes and the storage box.</summary>
public sealed class EquipmentTests : BagJourney
{
    const uint TravelersChest = 10050001;
    const uint Whetstone = 10010101;
    const uint FistRune = 1101;

    /// <summary>All pieces of that row that aren't worn.</summary>
    static List<ItemData> All(uint id) =>
        [.. Hero.item_inventory.Values.Where(item => item.item_id == id && !item.isEquip)];

    [Fact]
    public void A_better_weapon_is_compared_and_worn()
    {
        var player = Begin("Wearer",
            "setlevel 30", "addcash 500", $"additem {Piece(4, family: 6)}", $"additem {Piece(3, place: 21)}");
        var better = All(Piece(4, 6))[0];
        var worn = Hero.GetEquipItemData(ItemEquipSlotType.WEAPON)!;
        var before = Hero.GetStatusInfo().ATK;
        Open(player, PopupUIType.LobbyHeroInventory);
        player.Shoot("bag");

        Pick(player, worn.item_idx);
        Pick(player, better.item_idx);
        player.WaitFor("the gain", () => Person.Sees($"(+{better.MainValue - worn.MainValue:n0})"));
        player.Shoot("compared");
        player.Click("Button_Equip");
        player.WaitForServer();
        player.Watch(0.5f);
        player.ShootNow("power");
        Assert.Equal(better.item_idx, Hero.GetEquipItemData(ItemEquipSlotType.WEAPON)!.item_idx);
        Assert.True(Hero.GetStatusInfo().ATK >= before + better.MainValue - worn.MainValue);
        player.Read($"{Hero.GetHeroWarPoint:n0}");

        player.Click("Button_AutoEquip");
        player.Shoot("best");
        player.Click("Button_Confirm");
        player.WaitFor("the better helmet", () => Hero.GetEquipItemData(ItemEquipSlotType.HELMET)!.grade == 3);

        player.Click("Two");
        player.WaitFor("the empty preset", () => Hero.GetEquipItemData().Count == 0);
        player.Click("Expand");
        player.Click("More");
        player.Shoot("room");
        var slots = Hero.InvenEquipCount;
        player.Click("Button_Confirm");
        player.WaitFor("twenty slots more", () => Hero.InvenEquipCount == slots + 20);
        player.ClickAgain();
        player.WaitForServer();
        Assert.Equal(slots + 20, Hero.InvenEquipCount);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_piece_rises_as_it_is_foretold()
    {
        const uint nothingFits = 207090001;
        var player = Begin("Smith",
        [
            "setlevel 30", Rich, $"addmaterial {Ore}", $"addmaterial {Whetstone}",
            $"additem {Piece(1, 2)}", $"additem {Piece(2, 2)}", .. Times(12, $"additem {Piece(4)}"),
        ]);
        var first = All(Piece(1, 2))[0].item_idx;
        var second = All(Piece(2, 2))[0].item_idx;
        Open(player, PopupUIType.LobbyHeroInventory);

        Strengthen(player, first, pieces: 2);
        Pick(player, first);
        player.Click("Button_Promotion");
        player.Shoot("promotion");
        Pay(player, asks: true);
        var risen = Hero.GetItem(first)!;
        Assert.Equal((Piece(2, 2), Forge.TopLevel / 2, 1), (risen.item_id, risen.level, risen.options.Count));
        Assert.Equal(85, Hero.GetMaterialCount(Whetstone));
        player.WaitFor("the result", () => Person.CanClick("Button_OK"));
        player.Shoot("promoted");
        player.Click("Button_OK");

        Open(player, PopupUIType.LobbyHeroInventory);
        Strengthen(player, first, pieces: 4);
        Strengthen(player, second, pieces: 4);
        Pick(player, first);
        player.Click("Button_Combine");
        Pick(player, second);
        player.Shoot("combining");
        Pay(player, asks: false);
        player.Click("Button_Combine");
        player.Shoot("combined");
        player.Click("Button_OK");
        player.Click("ARMOR"); // the next may be of any kind
        player.Read(nothingFits);
        Assert.Null(Hero.GetItem(second));
        var combined = Hero.GetItem(first)!;
        Assert.Equal((3, ItemEquipSlotType.WEAPON), (combined.grade, combined.context.m_eEquipSlot));

        Open(player, PopupUIType.LobbyHeroInventory);
        var kept = combined.options[0];
        Pick(player, first);
        player.Click("Button_Options");
        player.Click("Option1");
        for (var change = 1; change <= 2; change++)
        {
            player.Shoot($"option-{change}");
            Pay(player, asks: true);
            var changed = Hero.GetItem(first)!;
            Assert.Equal((change, kept.OptionId), (changed.OptionChangeCount, changed.options[0].OptionId));
            player.Watch(2);
        }
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Who_only_looks_at_a_work_is_where_he_was_in_the_list()
    {
        var player = Begin("Looker", ["setlevel 30", $"additem {Piece(2)}", .. Times(40, $"additem {Piece(4)}")]);
        Open(player, PopupUIType.LobbyHeroInventory);
        var list = (RectTransform)Person.Seen<ThingTile>().First(IsListed).Transform.Parent!;
        list.AnchoredPosition = new(0, 250);
        player.Watch(0.3f);

        player.Click<ThingTile>("a piece", IsListed);
        player.Click("Button_Enchant");
        player.WaitForPopup(PopupUIType.LobbyHeroInventoryUpgrade);
        Assert.Equal(0, list.AnchoredPosition.Y);
        player.Click("Sort");
        player.Press(Key.Escape); // only the menu goes
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.LobbyHeroInventory);
        player.Watch(0.3f);

        Assert.Equal(250, list.AnchoredPosition.Y);

        player.Click<ThingTile>("a piece", IsListed);
        player.Click("Button_Enchant");
        player.WaitForPopup(PopupUIType.LobbyHeroInventoryUpgrade);
        Assert.Equal(2, GradeOfFirst());
        player.Click("Sort");
        player.Click("BASE");
        player.Watch(0.3f);
        Assert.Equal(4, GradeOfFirst());

        static int GradeOfFirst() => Person.Seen<LobbyHeroInventory>().Single().INVENTORY_SCROLL.Entries[0].grade;

        static bool IsListed(ThingTile tile) => tile.Transform.Parent!.Name == "Content";
    }

    static void Strengthen(Person player, long idx, int pieces)
    {
        Pick(player, idx);
        player.Click("Button_Enchant");
        foreach (var material in All(Piece(4)).Take(pieces))
            Pick(player, material.item_idx);
        player.Shoot($"fire-{pieces}");
        var before = Hero.GetItem(idx)!;
        var foretold = Forge.ValueAt(before.context, before.value, Forge.TopLevel);
        Assert.True(Person.Sees($"{foretold:n0} (+"));
        Pay(player, asks: false);
        var after = Hero.GetItem(idx)!;
        Assert.Equal((Forge.TopLevel, foretold), (after.level, after.MainValue));
        Agree(player);
    }

    [Fact]
    public void White_weapons_are_sold_at_once_but_the_locked_one()
    {
        const uint locks = 207020023;
        var player = Begin("Seller",
        [
            "setlevel 30", .. Times(6, $"additem {Piece(1, 3)}"), .. Times(2, $"additem {Piece(2)}"),
            $"additem {Piece(1, place: 21)}",
        ]);
        var kept = All(Piece(1, 3))[2];
        var gold = Hero.gold;
        Open(player, PopupUIType.LobbyHeroInventory);
        player.Click("Lock");
        player.Shoot("menu");
        player.Click("LockMany");
        Pick(player, kept.item_idx);
        player.Shoot("locking");
        player.Click(locks);
        Agree(player);

        player.Click("Button_SellMany");
        player.Shoot("filter");
        player.Click("Button_Confirm");
        player.WaitForServer();
        Agree(player);
        Assert.Equal([kept.item_idx], All(Piece(1, 3)).Select(item => item.item_idx));
        Assert.Equal(2, All(Piece(2)).Count);
        Assert.Single(All(Piece(1, place: 21)));
        Assert.Equal(gold + 5 * kept.context.m_iSellGold, Hero.gold);

        var green = All(Piece(2))[0];
        var row = green.context;
        Pick(player, green.item_idx);
        player.Click("Button_Break");
        player.Shoot("apart");
        Agree(player);
        player.Shoot("parts");
        Assert.Equal(row.m_iBreakMainValue, Hero.GetMaterialCount(row.m_uBreakMainItemMaterialTIDRef));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Runes_are_composed_set_and_promoted_and_a_page_is_bought()
    {
        var player = Begin("Carver", ["setlevel 30", Rich, .. Times(8, $"addrune {FistRune}")]);
        var runes = Hero.rune_inventory.Keys.ToList();
        Open(player, PopupUIType.LobbyRuneInventory);
        Pick(player, runes[0]);
        player.Shoot("rune");
        player.Click("Button_Compose");
        Pick(player, runes[1]);
        player.Click<Button>("a free place", IsFree);
        player.Shoot("three");
        Assert.False(Person.CanClick("Button_Add")); // what is on its card may have been taken
        Pay(player, asks: false);
        player.Shoot("one");
        var made = Assert.Single(Hero.rune_inventory.Keys.Except(runes));
        Assert.Equal(6, Hero.rune_inventory.Count);
        runes = [.. runes.Where(Hero.rune_inventory.ContainsKey)];
        player.Press(Key.Escape);

        player.Click("Page2");
        Agree(player);
        Assert.True(Hero.IsRunePage(2));
        player.Click("Page2");
        player.Click("Size"); // the pages lie behind the wide list
        Pick(player, made);
        player.Click("Button_Equip");
        player.Shoot("slots");
        player.Click<InventoryRunePageSlot>("a place that it fits into", slot => slot.IsLit);
        Agree(player);
        Assert.Equal(Hero.GetRunePage(2)!.PageIDX, Hero.GetRune(made)!.pageIndex);

        Pick(player, made);
        player.Click("Button_Promotion");
        Add(player, runes);
        player.Shoot("five");
        Pay(player, asks: false);
        player.Shoot("risen");
        player.Press(Key.Enter);
        var rune = Assert.Single(Hero.rune_inventory.Values);
        Assert.Equal((2, true), (rune.grade, rune.equipped));
        player.Press(Key.Escape);
        player.Click("Button_Effects");
        player.Shoot("effects");
        player.CompareWithFreshSignIn();

        static bool IsFree(Button place) => place.GetAbove<RuneComposeModule>()
            && !place.GameObject.GetAllBelow<InvenScrollRune>().Exists(tile => tile.GameObject.ActiveInHierarchy);
    }

    [Fact]
    public void Ten_boxes_are_opened_and_a_stack_is_sold()
    {
        var player = Begin("Opener",
            "setlevel 30", $"addmaterial {Whetstone}", $"addmaterial {Ore}", $"addmaterial {TravelersChest}");
        var pieces = Hero.item_inventory.Count;
        var gold = Hero.gold;
        Open(player, PopupUIType.LobbyStorageBox);
        player.Shoot("materials");
        PickStack(Ore);
        player.Shoot("stack");
        player.Click("Button_Sell");
        player.Click("More");
        player.Shoot("selling");
        player.Click("Button_Confirm");
        player.WaitForServer();
        Agree(player);
        Assert.Equal(98, Hero.GetMaterialCount(Ore));
        Assert.Equal(gold + 2 * Hero.GetMaterial(Ore)!.SellPrice, Hero.gold);

        player.Press(Key.Escape);
        player.Click("RANDOM_BOX");
        PickStack(TravelersChest);
        player.Click("Button_Use");
        for (var i = 1; i < 10; i++)
            player.Click("More");
        player.Click("Button_Confirm");
        player.WaitForServer();
        player.Watch(8);
        player.Shoot("opened");
        Assert.Equal(90, Hero.GetMaterialCount(TravelersChest));
        Assert.Equal(pieces + 10, Hero.item_inventory.Count);
        player.CompareWithFreshSignIn();

        void PickStack(uint id) =>
            player.Click<InvenScrollStorage>("the stack", row => row.ITEM_IDX == Hero.GetMaterial(id)!.ServerIdx);
    }

    [Fact]
    public void The_bags_in_Korean_empty_and_full()
    {
        var player = Begin("Hangul", CharacterConstant.RESIAK, SystemLanguage.Korean, "setlevel 30");
        foreach (var bag in new[] { PopupUIType.LobbyRuneInventory, PopupUIType.LobbyStorageBox })
        {
            Open(player, bag);
            player.Shoot($"empty-{bag}");
        }
        player.Cheat("wear 6", "fillbag 0");
        Open(player, PopupUIType.LobbyHeroInventory);
        player.Click<TabToggle>("the tab of armor", tab => tab.Name == "ARMOR");
        player.Click("Sort");
        player.Shoot("order");
        player.Click("STAT");
        Pick(player, Hero.GetEquipItemData(ItemEquipSlotType.ARMOR)!.item_idx);
        player.Shoot("worn");
        player.Press(Key.Escape);
        player.Click("Size");
        player.Shoot("wide");
        Assert.Equal(0, player.MeasureSteadyFrame());
    }
}
