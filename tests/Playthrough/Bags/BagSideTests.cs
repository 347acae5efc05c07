using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The screens of the bags that lie off the usual way, and those that only an event opens.</summary>
public sealed class BagSideTests : BagJourney
{
    const uint Whetstone = 10010101;
    const uint FistRune = 1101;
    const uint Splinter = 10020101;
    const uint Hat = 221025001;
    const uint Ticket = 10000101;

    // Texts of buttons.
    const uint Lock = 207020023;
    const uint WhereFrom = 213000502;

    const uint SomeNotForSale = 212000008;

    static GameProxy Bus => VezProxyManager.GetGameProxy()!;
    static PopupUIType OnTop => VezUIManager.Instance.GetActivePopup();

    [Fact]
    public void Numbers_presets_stones_and_the_storage_box()
    {
        var player = Begin("Browser",
            "setlevel 30", Rich, $"addmaterial {Whetstone}", $"addmaterial {Ore}", $"addmaterial {Ticket}",
            $"addrune {FistRune}", $"additem {Piece(grade: 4)}");
        Open(player, PopupUIType.LobbyHeroInventory);
        Person.Seen<BagPopup>().Single().OnClickShowDetailStatViewer();
        player.Read(Hero.GetStatusInfo().GetText(StatusType.HP));
        player.Shoot("numbers");
        player.Press(Key.Escape);

        var weapon = Hero.GetEquipItemData(ItemEquipSlotType.WEAPON)!;
        StrengthenWithStones(player, weapon);
        ComparePresets(player, weapon);

        Open(player, PopupUIType.LobbyRuneInventory);
        LockMany(player, Hero.rune_inventory.Keys.Single());
        Assert.True(Hero.rune_inventory.Values.Single().isLock);

        SellStacks(player);

        VezUIManager.Instance.HideAllPopupUI();
        Bus.ShowHighPopupUI(PopupUIType.StorageResult, new Queue<RewardInfo>(
        [
            new(RewardType.MATERIAL, Ore, 3),
            new(RewardType.MATERIAL, Whetstone, 2),
        ]));
        player.Shoot("one-by-one");
        player.Click(Confirm);
        Assert.Equal(PopupUIType.StorageResult, OnTop);
        player.Click(Confirm);
        Assert.NotEqual(PopupUIType.StorageResult, OnTop);
        player.CompareWithFreshSignIn();
    }

    static void StrengthenWithStones(Person player, ItemData weapon)
    {
        Bus.ShowPopupUI(PopupUIType.LobbyHeroInventorySub);
        Bus.OnSelectStrengthenItem(new() { IDX = weapon.item_idx });
        player.Click("Stone0");
        player.Click("More");
        var stone = Hero.GetMaterial<EnchantMaterial>(Hero.GetMaterial(Whetstone)!.ServerIdx)!;
        var after = Forge.Grow(weapon.context, new(0, 0), stone.ExpValue);
        var share = (float)after.Exp / Forge.ExpToLeave(weapon.context, after.Level);
        var bar = Person.Seen<ItemEnchantModule>().Single().GameObject.GetAllBelow<Slider>().First();
        player.Read($"{after.Level}/{Forge.TopLevel}");
        player.WaitFor("the bar", () => Math.Abs(bar.Value - share) < 0.001f);
        player.Shoot("stones");
        player.Click("Button_Confirm");
        Agree(player);
        Assert.Equal(weapon.MainValue, VezDataManager.GameData.IBeforeItemValue);

        var stronger = Hero.GetEquipItemData(ItemEquipSlotType.WEAPON)!;
        var label = Label();
        ItemSetting.SetCompareValue(stronger, null, label, isMine: true);
        Assert.Equal(stronger.level > 0, label.Value.Contains("(+"));
        ItemSetting.SetExp(stronger, null, label);
        Assert.Equal($"{100L * stronger.exp / Forge.ExpToLeave(weapon.context, stronger.level)}%", label.Value);

        foreach (var level in new[] { Forge.TopLevel - 1, Forge.TopLevel })
        {
            var real = stronger.level;
            stronger.level = level;
            Person.Seen<ItemEnchantModule>().Single().HideEnchantPopup();
            stronger.level = real;
            Assert.Equal(level < Forge.TopLevel, VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyHeroInventorySub));
        }
    }

    static void ComparePresets(Person player, ItemData weapon)
    {
        VezUIManager.Instance.HideAllPopupUI();
        Bus.ShowPopupUI(PopupUIType.LobbyPresetViewer);
        Person.Seen<PresetViewer>().Single().SetEquipItemTuouchCallBack(PresetViewer.SelectEquipItem);
        var place = Person.Seen<EquipSlotItem>().First(slot => slot.m_itemData == weapon);
        var better = Hero.item_inventory.Values.MaxBy(item => item.item_idx)!;
        var gain = CommonUtil.Amount(MathF.Floor(better.value - weapon.value));
        place.CheckOptionGap(better);
        Assert.True(ShowsGain());
        player.Shoot("presets");
        place.CheckOptionGap(weapon);
        Assert.False(ShowsGain());
        player.Click<EquipSlotItem>("the weapon", slot => slot.m_itemData == weapon);
        Assert.Equal(PopupUIType.LobbyHeroInvenPreview, OnTop);
        Assert.False(Person.CanClick("Button_Enchant"));
        player.Press(Key.Escape);

        Person.Seen<PresetViewer>().Single().OnClickShowDetailStatViewer();
        player.Shoot("presets-numbers");
        player.Click(Confirm);
        Assert.Equal(PopupUIType.None, OnTop);

        bool ShowsGain() => place.GameObject.GetAllBelow<Text>().Exists(text => text.Value == gain);
    }

    /// <summary>What was marked for sale is forgotten when the screen closes; what is confirmed is sold.</summary>
    static void SellStacks(Person player)
    {
        var whetstones = Hero.GetMaterial(Whetstone)!.ServerIdx;
        Open(player, PopupUIType.LobbyStorageBox);
        Person.Seen<LobbyStorageBox>().Single().OnClickShowSelectSell();
        player.Click<InvenScrollStorage>("a stack", row => row.ITEM_IDX == whetstones);
        player.Press(Key.Escape);
        Open(player, PopupUIType.LobbyStorageBox);
        player.Shoot("forgotten");
        Assert.DoesNotContain(Person.Seen<Image>(), image => image.Name == "Chosen");
        Person.Seen<LobbyStorageBox>().Single().OnClickShowSelectSell();
        var gold = Hero.gold;
        var worth = 0L;
        foreach (var stack in new[] { Whetstone, Ore }.Select(id => Hero.GetMaterial(id)!))
        {
            worth += stack.Count * stack.SellPrice;
            player.Click<InvenScrollStorage>("a stack", row => row.ITEM_IDX == stack.ServerIdx);
        }
        player.Shoot("stacks");
        Person.Seen<StorageBoxMultiSelectModule>().Single().OnClickConfirm();
        Agree(player);
        Assert.Equal(gold + worth, Hero.gold);
        Assert.Equal(0, Hero.GetMaterialCount(Ore));

        // The next ones can follow at once, unless nobody buys them.
        player.Press(Key.Enter);
        player.Click<InvenScrollStorage>("a ticket", row => row.ITEM_IDX == Hero.GetMaterial(Ticket)!.ServerIdx);
        Person.Seen<StorageBoxMultiSelectModule>().Single().OnClickConfirm();
        Agree(player);
        player.Read(SomeNotForSale);
        Assert.NotEqual(0, Hero.GetMaterialCount(Ticket));
    }

    [Fact]
    public void Stones_locks_filters_and_cards_of_the_workshop()
    {
        var player = Begin("Sorter",
            "setlevel 40", "setstory 15", "addcore 2101", $"addmaterial {Splinter}", $"addcostume {Hat}", $"addcostume {Hat}");
        Open(player, PopupUIType.LobbyCoreInventory);
        LockMany(player, Hero.CoreInventory.Keys.Single());
        Assert.True(Hero.CoreInventory.Values.Single().LockFlag);
        var label = Label();
        CoreSetting.SetCoreGrade(Hero.CoreInventory.Values.Single(), null, label);
        Assert.Equal(CommonUtil.GetGradeText(GradeType.GRADE_NORMAL), label.Value);
        Hero.CountCorePieces(new() { MaterialId = (int)Splinter, MaterialEa = Hero.GetMaterialCount(Splinter) + 2 });
        Bus.ShowHighPopupUI(PopupUIType.LobbyCoreResultPopupUI);
        Bus.OnCoreEnchantResult(Hero.CoreInventory.Values.Single(), ResultFlag.FAIL);
        player.Click(Confirm);
        player.Read("Core pieces received: 2");
        player.Shoot("pieces");
        player.Click(Confirm);
        Assert.Equal(0, Hero.GetNewAddCorePieceCount());

        player.Click<TabToggle>("the tab of stones", tab => tab.Name == "Material");
        Pick(player, Hero.GetMaterial(Splinter)!.ServerIdx);
        player.Shoot("stone");
        var splinters = Hero.GetMaterialCount(Splinter);
        player.Click("Button_Sell");
        Agree(player);
        Assert.Equal(splinters - 1, Hero.GetMaterialCount(Splinter));

        Open(player, PopupUIType.LobbyHeroCostume);
        player.Click<TabToggle>("the tab of clothes", tab => tab.Name == "COS_ARMOR");
        var kept = Hero.costume_inventory.Values.First(costume => costume.CostumeId == Hat);
        LockMany(player, kept.CostumeIdx);
        player.Click("Button_SellMany");
        player.Click("Armor");
        player.Click("GradeRegendary");
        player.Shoot("filter");
        player.Click("Button_Confirm");
        player.WaitForServer();
        Assert.Equal(kept.CostumeIdx, Hero.costume_inventory.Values.Single(costume => costume.CostumeId == Hat).CostumeIdx);

        foreach (var (card, type, id) in new[]
        {
            (PopupUIType.LobbyMaterialInfoPreview, RewardType.MATERIAL, Ore),
            (PopupUIType.LobbyCostumeInfoPreview, RewardType.ITEMCOSTUME, Hat),
        })
        {
            VezUIManager.Instance.HideAllPopupUI();
            Bus.ShowHighPopupUI(card, id);
            player.Read(RewardInfo.Describe(type, id).Name);
            player.Shoot($"{card}");
            player.Click(WhereFrom);
            Assert.Equal(PopupUIType.LobbyRootInfoPreview, OnTop);
        }
        player.CompareWithFreshSignIn();
    }

    static Text Label() => RectTransform.Create("Label", null).GameObject.GetOrAdd<Text>();

    static void LockMany(Person player, long idx)
    {
        player.Click("Lock");
        player.Click("LockMany");
        Pick(player, idx);
        player.Shoot($"locking-{OnTop}");
        player.Click(Lock);
        Agree(player);
    }
}
