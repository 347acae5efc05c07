using Engine.Graphics;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Cores, costumes, crafting and the codex.</summary>
public sealed class WorkshopTests : BagJourney
{
    const uint Splinter = 10020101;
    const uint Shard = 10020102;
    const uint Heart = 10020103;
    const uint RoughCloth = 10030301;
    const uint Sketch = 10030701;

    /// <summary>The row of a costume of Sina's.</summary>
    static uint Dress(int grade, int family = 1, int place = 2) =>
        (uint)(221000000 + place * 10000 + grade * 1000 + family);

    static List<long> Costumes(uint id) => [.. Hero.costume_inventory.Values
        .Where(costume => costume.CostumeId == id)
        .Select(costume => costume.CostumeIdx)];

    static void Tab(Person player, string name) => player.Click<TabToggle>($"the tab {name}", tab => tab.Name == name);

    static void OpenFromMenu(Person player, string entry)
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(0.5f);
        if (!Person.CanClick(entry))
            player.Click("More");
        player.Watch(1); // it unfolds
        player.Click(entry);
    }

    [Fact]
    public void Three_cores_at_ten_open_the_next_stage()
    {
        var player = Begin("Keeper",
            "setlevel 40", "setstory 15", Rich, $"addmaterial {Splinter}", $"addmaterial {Heart}",
            "addcore 2301", "addcore 2202", "addcore 2103", "addcore 2101");
        var cores = Hero.CoreInventory.Values.Take(3).ToList();
        Open(player, PopupUIType.LobbyCoreInventory);
        foreach (var core in cores)
        {
            Tab(player, ((CoreSlotType)core.CoreSlotType).ToString());
            Pick(player, core.CoreIdx);
            player.Click("Button_Equip");
            player.WaitFor("the core in its slot", () => core.Equipped);
        }
        player.Click("Stage2");
        player.Shoot("shadow");
        Assert.Equal(10, Hero.GuardianCoreStat.LevelCap);

        player.Click("Slot_WEAPON");
        player.Shoot("core");
        player.Click("Button_Enchant");
        Pick(player, Hero.GetMaterial(Splinter)!.ServerIdx);
        player.Shoot("stone");
        for (var hasFailed = false; !hasFailed; player.Click("Button_OK"))
        {
            var before = cores[0].Level;
            Pay(player, asks: false);
            hasFailed = cores[0].Level < before;
            if (hasFailed)
                player.Shoot("failure");
            Assert.Equal(cores[0].Level > before, Person.Sees("Strengthened"));
        }

        Pick(player, Hero.GetMaterial(Heart)!.ServerIdx);
        foreach (var core in cores)
        {
            Tab(player, ((CoreSlotType)core.CoreSlotType).ToString());
            Pick(player, core.CoreIdx);
            while (core.Level < 10)
            {
                if (core.Level == 9)
                    Person.Seen<GuardianStageBar>().Single().OnClickSelectCore(1); // a shadow until the last of them
                Pay(player, asks: false);
                player.Click("Button_OK");
            }
        }
        player.Read("Shadow has reached the first stage!");
        player.Shoot("stage");
        Assert.Equal(Color.White, VezPlayerManager.Instance.GetSpiritObject()!.GetBelow<SkinnedMeshRenderer>()!.Materials[0].Color);
        Agree(player);
        Assert.Equal(20, Hero.GuardianCoreStat.LevelCap);

        var splinters = Hero.GetMaterialCount(Splinter);
        player.Click("Button_Compose");
        player.Click("More");
        player.Click("More");
        player.Shoot("melting");
        Pay(player, asks: false);
        Assert.Equal(splinters - 4, Hero.GetMaterialCount(Splinter));
        Assert.Equal(2, Hero.GetMaterialCount(Shard));
        player.Click("Button_OK");
        player.Press(Key.Escape);

        Tab(player, "WEAPON");
        player.Click("Button_SellMany");
        player.Click("Button_Confirm");
        player.WaitFor("the sale of the spare core", () => Hero.CoreInventory.Count == 3);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_costume_is_worn_promoted_awakened_and_changed()
    {
        const uint notOfThatGrade = 211080012;
        var otherHat = Dress(4, family: 3);
        var player = Begin("Dandy",
        [
            "setlevel 40", Rich, $"addmaterial {Tailor.LookTicket}", $"addmaterial {Tailor.ShiftTicket}",
            $"addcostume {Dress(5)}", $"addcostume {otherHat}",
            .. Times(12, $"addcostume {Dress(5, family: 2)}"), .. Times(4, $"addcostume {Dress(6, place: 3)}"),
        ]);
        var hat = Costumes(Dress(5))[0];
        Open(player, PopupUIType.LobbyHeroCostume);
        Tab(player, "COS_ARMOR");
        Pick(player, hat);
        player.Shoot("card");
        player.Click("Button_Equip");
        player.WaitFor("the hat", () => Hero.GetOutfitData(OutfitSlot.Helmet)!.Id == Dress(5));
        player.Shoot("worn");

        Try("Button_Promotion", Dress(5, family: 2), () => Hero.GetCostume(hat)!.Grade == 6);
        player.WaitForPopup(PopupUIType.LobbyHeroCostume); // the panel closes at the last grade
        var plain = Hero.GetCostume(hat)!.Options[0].Value;
        Try("Button_Awake", Dress(6, place: 3), () => Hero.GetCostume(hat)!.Awake == 1);
        Assert.Equal(plain * 1.1f, Hero.GetCostume(hat)!.Options[0].Value, 0.0001f);
        player.Press(Key.Escape);

        player.Click("Slot_HELMET");
        player.Click("Button_Color");
        var colour = Colour();
        player.Click("Color1");
        player.Cheat("addgold 1"); // whoever buys gold meanwhile still has it on
        Assert.NotEqual(colour, Colour());
        player.Click("Button_Confirm");
        player.Read(notOfThatGrade);
        Agree(player);
        player.Press(Key.Escape);
        Assert.Equal(colour, Colour()); // it was only tried on
        player.Click("Slot_HELMET");
        player.Click("Button_Color");
        player.Click("Color0");
        player.Click("Button_Confirm");
        player.WaitFor("the first colour", () => Hero.GetOutfitData(OutfitSlot.Helmet)!.TexturePath == "Moss_1");
        player.Shoot("colour");
        player.Press(Key.Escape);

        player.Click("Slot_HELMET");
        player.Click("Button_Customize");
        Add(player, Costumes(otherHat));
        player.Shoot("look");
        Pay(player, asks: true);
        player.WaitFor("the new look", () => Person.CanClick("Button_OK"));
        player.Shoot("new-look");
        player.Click("Button_OK");
        Assert.Equal(otherHat, Hero.GetOutfitData(OutfitSlot.Helmet)!.Id);
        Assert.Equal(99, Hero.GetMaterialCount(Tailor.LookTicket));
        player.Shoot("masked");
        player.Click("Eye_HELMET");
        Assert.NotEqual(otherHat, Hero.GetOutfitData(OutfitSlot.Helmet)!.Id);

        var coat = Costumes(Dress(6, place: 3))[0];
        VezProxyManager.GetGameProxy()!.OnSelectAwakeShift(new() { IDX = hat });
        Add(player, coat);
        player.Click("Button_Confirm");
        Agree(player);
        Assert.Equal((0, 1), (Hero.GetCostume(hat)!.Awake, Hero.GetCostume(coat)!.Awake));

        VezUIManager.Instance.HideAllPopupUI();
        VezNetworkManger.Web!.ReqEquipCostume([coat], true); // as when its screen closes before the answer comes
        player.WaitForServer();
        Assert.Equal(Dress(6, place: 3), Shown(OutfitSlot.Armor).Id);
        player.CompareWithFreshSignIn();

        static string Colour() => Shown(OutfitSlot.Helmet).TexturePath;

        static OutfitData Shown(OutfitSlot slot) =>
            ((LobbyPlayerLifeObject)VezPlayerManager.Instance.GetMainPlayerScript()!).EquipSet[slot]!;

        // Such works fail now and then.
        void Try(string work, uint material, Func<bool> hasWorked)
        {
            player.Click("Slot_HELMET");
            player.Click(work);
            for (var isFirst = true; !hasWorked(); isFirst = false)
            {
                Add(player, Costumes(material)[0]);
                if (isFirst)
                    player.Shoot(work);
                Pay(player, asks: true);
                if (isFirst || hasWorked())
                    player.Shoot($"{work}-{hasWorked()}");
                player.Click("Button_OK");
            }
        }
    }

    [Fact]
    public void A_recipe_leads_to_its_sources_and_three_are_crafted()
    {
        var player = Begin("Maker", "setlevel 40", "setzarn 10", Rich);
        OpenFromMenu(player, "Workshop");
        player.Shoot("workshop");
        player.Click("Info");
        player.Shoot("gear");
        player.Press(Key.Escape);
        Tab(player, "ETC");
        Tab(player, "DESIGN");
        player.Click<ProductionScrollItem>("the sketch", row => row.Data.ProductionItemID == Sketch);
        player.Click("Button_Filter"); // the row goes, and the recipe stays open
        player.Click("Button_Confirm");
        player.Read("You don't have enough Rough Cloth.");
        Agree(player);
        player.Click("Button_Filter");
        player.Click("Where0");
        player.Read("What glitters in Zarn");
        player.Shoot("where");
        player.Click("Button_Back");

        player.Cheat($"addmaterial {RoughCloth}");
        player.Click<ProductionScrollItem>("the sketch", row => row.Data.ProductionItemID == Sketch);
        player.Click("More");
        player.Click("More");
        player.Shoot("three");
        Pay(player, asks: true);
        player.Shoot("made");
        player.Press(Key.Enter);
        Assert.Equal(3, Hero.GetMaterialCount(Sketch));
        Assert.Equal(70, Hero.GetMaterialCount(RoughCloth));

        player.Press(Key.Escape);
        while (Hero.ProductionLevel < 5)
            Pay(player, asks: true, "Button_LevelUp");
        player.Shoot("milestone");
        player.Cheat("addmaterials 50", $"additem {Piece(3, family: 3)}");
        var used = Hero.item_inventory.Values.Single(item => item.item_id == Piece(3, family: 3)).item_idx;
        Tab(player, "WEAPON");
        player.Click<ProductionScrollItem>("the finer daggers", row => row.Data.ProductionItemID == Piece(4, family: 3));
        player.Shoot("daggers");
        player.Click("Choose");
        Pick(player, used);
        player.Cheat("addgold 1"); // whoever buys gold meanwhile finds his choice as it was
        Pay(player, asks: true);
        Assert.Null(Hero.GetItem(used));
        Assert.Equal(1, Hero.GetItemCount(Piece(4, family: 3)));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Two_rewards_of_the_codex_are_claimed_and_a_vote_is_given()
    {
        const uint chest = 10050001;
        var player = Begin("Curator", "setlevel 40", "setstory 15", $"addmaterial {chest}");
        while (Hero.GetCollectionRewardDataSet(CodexType.NORMAL, GradeType.GRADE_MAGIC).CollectCount < 8)
        {
            VezNetworkManger.Web!.ReqUseStorageItem(Hero.GetMaterial(chest)!.ServerIdx, 10);
            player.WaitForServer();
            VezUIManager.Instance.HideAllPopupUI();
        }
        var gold = Hero.gold;
        var cash = VezDataManager.User.cash_point;
        OpenFromMenu(player, "Collection");
        player.WaitFor("the codex", () => Hero.IsSetCollectionInfo);
        Tab(player, "GRADE_MAGIC");
        player.Shoot("page");
        for (var order = 1; order <= 2; order++)
        {
            player.Click("Button_Claim");
            player.WaitForServer();
            Agree(player);
        }
        var rewards = Hero.GetCollectionRewardDataSet(CodexType.NORMAL, GradeType.GRADE_MAGIC).Rewards;
        Assert.Equal(gold + rewards[1].RewardInfo.m_iRewardValue, Hero.gold);
        Assert.Equal(cash + rewards[2].RewardInfo.m_iRewardValue, VezDataManager.User.cash_point);
        player.Click("Button_Rewards");
        player.Shoot("rewards");
        player.Click("Button_OK");

        var coat = Piece(6, family: 6, place: 22);
        Tab(player, "SET");
        player.Shoot("sets");
        player.Click<ItemCollectionScrollItem>("a coat", entry => entry.ITEM_ID == coat);
        player.Shoot("tried-on");
        player.Click("Button_Opinions");
        player.Click("Vote1");
        Agree(player);
        player.Shoot("voted");
        Assert.Equal(OvrinCommon.ITEM_ESTIMATION_TYPE.Raid, Hero.GetMyRecommendInfo(coat));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void The_collection_knows_the_gear_that_the_story_gives()
    {
        var player = Begin("Reader");
        Look();
        var pieces = Hero.item_inventory.Keys.ToList();
        while (Hero.item_inventory.Count == pieces.Count)
        {
            VezDataManager.GameData.SetGamePlayInfo(ContentType.SCENARIO, Hero.PendingScenarioID);
            VezNetworkManger.Web!.ReqStartScenario(Hero.PendingScenarioID);
            player.WaitForServer();
            VezNetworkManger.Web.ReqClearScenario(60);
            player.WaitForServer();
        }
        Look();

        var row = Hero.item_inventory.Values.Single(item => !pieces.Contains(item.item_idx)).context;
        var entries = Hero.GetCollectionDataList(row.m_eCodexType, row.m_eGrade)
            .SelectMany(line => line.DataList)
            .Where(entry => entry.IsGet)
            .ToList();
        Assert.Contains(entries, entry => entry.ItemID == row.m_uID);
        Assert.Equal(entries.Count, Hero.GetCollectionRewardDataSet(row.m_eCodexType, row.m_eGrade).CollectCount);

        void Look()
        {
            VezUIManager.Instance.HideAllPopupUI();
            VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyItemCollection);
            player.WaitFor("the collection", () => Hero.IsSetCollectionInfo && Hero.IsSetCollectionRewardInfo);
        }
    }

    [Fact]
    public void The_workshop_in_Korean_empty_and_full()
    {
        var player = Begin("Gongbang", CharacterConstant.RAI, SystemLanguage.Korean, "setlevel 40", "setstory 15", "setzarn 10");
        foreach (var bag in new[] { PopupUIType.LobbyCoreInventory, PopupUIType.LobbyHeroCostume })
        {
            Open(player, bag);
            player.Shoot($"empty-{bag}");
            Assert.Equal(0, player.MeasureSteadyFrame());
        }
        OpenFromMenu(player, "Workshop");
        Tab(player, "ETC");
        player.Click<ProductionScrollItem>("a recipe", _ => true);
        player.Shoot("recipe");
        OpenFromMenu(player, "Collection");
        Tab(player, "Costumes");
        for (var family = 1; family <= 4; family++)
        {
            player.Click<ItemCollectionScrollItem>("a hat", entry => entry.ITEM_ID == Dress(6, family) + 10000000);
            player.Shoot($"hat-{family}");
            player.Press(Key.Escape);
        }
    }
}
