using Engine.Core;
using Google.Protobuf;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Follower = Rules.Model.Follower;
using Wire = OvrinCommon;

namespace Game.Tests;

/// <summary>What servers tell about a hero, and what the client makes of it.</summary>
public sealed class HeroRecordTests
{
    readonly World world = new();
    readonly SampleAccount account = new();
    readonly Item sword, spare;
    readonly RuneStone rune, free;
    readonly Wire.Core core;
    readonly Material stones;

    public HeroRecordTests()
    {
        sword = account.Add(SampleAccount.Sword, 1, 50);
        spare = account.Add(SampleAccount.Sword, 2, 70);
        rune = account.AddRune(1, 0.25f);
        free = account.AddRune(0, 0.5f);
        core = account.AddCore(CoreSlotType.WEAPON, 5);
        stones = account.AddStone(20);
        account.Hero.Gold = 1000;
    }

    [Fact]
    public void A_new_hero_can_be_played()
    {
        var hero = account.Login();

        Assert.Equal(("Tester", 1001u, 10, 100), (hero.Nickname, hero.CreatureId, hero.level, hero.stamina));
        Assert.Equal((5, 5, 3), (hero.pvpTicket, hero.teamTicket, hero.worldBossTicket));
        Assert.Equal(1, hero.GetActiveSkillData(PCSkillSet.SKILL1_BASIC)!.Level);
        Assert.Equal(0, hero.GetCreatureSkillData(PCSkillSet.SKILL1_BASIC)!.Level);
        Assert.Equal(2, hero.PassiveSkillList.Count);
        Assert.Single(hero.MasterPassiveSkillList);
        Assert.Single(hero.Master2PassiveSkillList);
        Assert.Single(hero.RageSkillList);
        Assert.Equal([1u], hero.rune_equipped.Keys);
        Assert.Equal([1L], hero.QuestList.Keys);
        Assert.Equal([0, 0, 0], hero.ZarnCategoryInfo[2].HellStarList);
        Assert.Equal(2, hero.GetRaidMissionList(1).Count);
        Assert.Equal(1, (int)hero.currentMainQuestData!.questId);
    }

    [Fact]
    public void The_same_record_makes_the_same_hero()
    {
        var dump = HeroDump.Write(account.Login());
        Assert.Contains($"item_inventory[{sword.ItemIdx}].value = 50\n", dump);
        Assert.Contains("gold = 1000\n", dump);
        Assert.Contains("stats.ATK = 170\n", dump); // 100 + 20 + 50
        Assert.Equal(dump, HeroDump.Write(account.Login()));

        account.Hero.Gold++;
        Assert.NotEqual(dump, HeroDump.Write(account.Login()));
    }

    [Fact]
    public void What_no_table_knows_does_not_keep_a_player_from_the_game()
    {
        var whole = HeroDump.Write(account.Login());
        var hero = account.Hero;
        hero.ItemInventory.Add(900, new() { ItemIdx = 900, ItemId = 12345 });
        hero.RunestoneList.Add(901, new() { RuneIdx = 901, RuneId = 12345 });
        hero.RunestoneList.Add(902,
            new() { RuneIdx = 902, RuneId = (int)SampleAccount.Rune, Equipped = true, EquippedPageIdx = 12345 });
        hero.CostumeList.Add(903, new() { CostumeIdx = 903, CostumeId = 12345 });
        hero.FollowerList.Add(904, new() { FollowerIdx = 904, FollowerId = 12345 });
        hero.Material.Add(905, new() { MaterialIdx = 905, MainType = (int)MaterialMainType.COMMON, MaterialId = 12345, MaterialEa = 1 });
        hero.ActiveSkillList.Add(new Wire.ActiveSkill { SkillIdx = 906, SkillId = 112345 });
        hero.QuestList.Add(907, new() { QuestIdx = 907, QuestId = 12345 });
        hero.AchieveList.Add(908, new() { AchieveIdx = 908, AchieveId = 12345, GroupId = 12345 });
        hero.SoulInventory.Add(909, new() { SoulIdx = 909, SoulId = 12345 });

        Assert.Equal(whole, HeroDump.Write(account.Login()));
    }

    [Fact]
    public void A_record_that_comes_again_changes_nothing_more()
    {
        var hero = account.Hero;
        (string, Action<HeroData>)[] records =
        [
            ("changes", h => h.ApplyHeroUpdate(new() { Gold = 5, HasGold = true, Level = 11, HasLevel = true, Stamina = 3 })),
            ("item", h => h.UpdateItem(new(sword) { Level = 1, PreSetBit = 3 })),
            ("new item", h => h.AddItemList([new() { ItemIdx = 800, ItemId = (int)SampleAccount.Ring }], true)),
            ("item sold", h => h.RemoveItem(sword.ItemIdx)),
            ("rune", h => h.AddRuneList([new(free) { Value = 2 }])),
            ("rune gone", h => h.RemoveRune(rune.RuneIdx)),
            ("core", h => h.EnchantCore(new(core) { Level = 9 })),
            ("core gone", h => h.RemoveCore(core.CoreIdx)),
            ("costume", h => h.AddCostumeList([new() { CostumeIdx = 801, CostumeId = (int)SampleAccount.Hat }], true)),
            ("material", h => h.UpdateMaterials([new(stones) { MaterialEa = 7 }])),
            ("last material", h => h.UpdateMaterials([new(stones) { MaterialEa = 0 }])),
            ("soul stones", h => h.ProcessRewardsData(null, null, [new() { SoulIdx = 802, SoulId = 81, SoulCount = 4 }])),
            ("skill", h => h.UpdateSkills([new Wire.ActiveSkill(hero.ActiveSkillList[0]) { SkillLevel = 4 }])),
            ("passive", h => h.UpdateSkills([new Wire.PassiveSkill(hero.PassiveSkillList[0]) { SkillLevel = 1, OptionValue = 0.1f }])),
            ("follower", h => h.AddFollower(Follower.Create(new() { FollowerIdx = 803, FollowerId = (int)SampleAccount.Follower, Grade = 1 }))),
            ("spirit", h => h.AddPossession(new() { PossessionIdx = 804, MonsterPcid = 2001, Grade = 1 })),
            ("quest", h => h.UpdateQuestList([new(hero.QuestList.Values.First()) { ProcessValue = 10 }])),
            ("goods", h => h.Refill(MoneyType.RAID_TICKET, 4, 60, 0)),
            ("region", h => h.UpdateZarnCategoryInfo(new(hero.ZarnCategoryInfo[1]) { HellPoint = 5 })),
        ];
        var before = HeroDump.Write(account.Login());
        foreach (var (name, apply) in records)
        {
            var data = account.Login();
            apply(data);
            var once = HeroDump.Write(data);
            apply(data);
            Assert.False(once == before, name);
            Assert.True(once == HeroDump.Write(data), name);
        }
    }

    [Fact]
    public void News_of_things_that_the_hero_does_not_have_change_nothing()
    {
        var hero = account.Login();
        var before = HeroDump.Write(hero);

        hero.ApplyHeroUpdate(null);
        hero.ApplyHeroUpdate(new() { Gold = 5, Level = 50, Stamina = 3 }); // without their flags
        hero.RemoveItem(12345);
        hero.AddItemList([new() { ItemIdx = 800, ItemId = 12345 }], true);
        hero.EquipRune(12345, 1, free.RuneIdx);
        hero.EquipRune(rune.EquippedPageIdx, 1, 12345);
        hero.RemoveRune(12345);
        hero.EnchantCore(new() { CoreIdx = 12345, Level = 9 });
        hero.RemoveCore(12345);
        hero.RemoveCostume(12345);
        hero.EquipCostume(12345, true);
        hero.UpdateMaterials([new() { MaterialIdx = 12345, MaterialId = 12345, MainType = 1, MaterialEa = 5 }]);
        hero.UpdateSkills([new Wire.PassiveSkill { SkillIdx = 800, SkillId = 1, PassiveSkillSlot = 8, SkillLevel = 1 }]);
        hero.AddFollower(Follower.Create(new() { FollowerIdx = 803, FollowerId = 12345 }));
        hero.AddPossession(new() { PossessionIdx = 804, MonsterPcid = 12345 });
        hero.UpdateQuestList([new() { QuestIdx = 12345, QuestId = 1, ProcessValue = 10 }, new() { QuestIdx = 800, QuestId = 12345 }]);
        hero.UpdateGoods(MoneyType.NONE, 5, true);
        hero.ApplyZarnStarRewardCategoryInfo(0, 0, 1, 1);

        Assert.Equal(before, HeroDump.Write(hero));
    }

    [Fact]
    public void Rewards_are_given_once_and_one_that_cannot_be_read_keeps_nobody_from_the_others()
    {
        static RewardData Reward(RewardType type, IMessage what) => new() { RewardType = (int)type, Data = what.ToByteString() };
        RewardData[] rewards =
        [
            Reward(RewardType.MONEY, new MoneyData { MoneyType = (int)MoneyType.GOLD, Value = 500 }),
            new() { RewardType = (int)RewardType.ITEMEQUIP, Data = ByteString.CopyFrom(0xff, 0xff) },
            Reward(RewardType.ITEMEQUIP, new Item { ItemIdx = 700, ItemId = (int)SampleAccount.Ring }),
            Reward(RewardType.MATERIAL, new MaterialReward { MaterialId = (int)SampleAccount.Stone, Count = 3 }),
        ];
        var hero = account.Login();

        var lines = hero.ProcessRewardsData(rewards, [new(stones) { MaterialEa = 23 }]);

        Assert.Equal(["MONEY 500", "ITEMEQUIP 0", "MATERIAL 3"], lines.Select(line => $"{line.SavedType} {line.Value}"));
        Assert.Equal((1500, 23), (hero.gold, hero.GetMaterialCount(SampleAccount.Stone)));
        Assert.Equal([700L], hero.Account.Net.Session.GetNewItemIDXs);

        Tables.ItemEquip.FindContext(SampleAccount.Ring)!.m_szIcon = "ring";
        var ofTheBoss = new WorldBossRewardData(new() { RewardDataList = { rewards } }, new());
        Assert.Equal([SampleAccount.Ring], ofTheBoss.rewardInfoNormalList.Select(line => line.TemplateID));
    }

    [Fact]
    public void What_comes_twice_in_a_run_stands_once_with_its_sum()
    {
        Tables.Storage.FindContext(SampleAccount.Stone)!.m_eMaterialSubType = MaterialSubType.ENCHANT_HOLY;
        RewardInfo[] rewards = [new(MoneyType.GOLD, 500), new(RewardType.MATERIAL, SampleAccount.Stone, 3)];
        var summary = new RewardSummary();

        summary.AddRewards([.. rewards, .. rewards], account.Login());

        Assert.Equal([(rewards[0].TemplateID, 1000), (SampleAccount.Stone, 6)],
            summary.DicRepeatReward.Values.Select(lines => (lines.Single().TemplateID, lines.Single().Value)));
    }

    [Fact]
    public void Level_60_opens_the_master_levels_of_the_account()
    {
        var hero = account.Login();
        Assert.Equal(170, hero.GetStatusInfo().ATK);

        hero.ApplyHeroUpdate(new() { Level = 60, HasLevel = true });

        Assert.Equal((1, 650), (hero.Account.MasterLevel, hero.GetStatusInfo().ATK)); // 100 + 500 + 50
    }

    [Fact]
    public void The_servers_clock_goes_on_through_a_turn_of_its_ticks()
    {
        var ticks = (long)int.MaxValue - 500;
        var net = account.Login(() => ticks).Account.Net;
        Assert.Equal(default, net.ServerTime);

        net.SetBeginServerTime(new DateTime(2024, 2, 29, 23, 59, 59).Subtract(DateTime.MinValue).TotalSeconds);
        ticks += 1500;

        Assert.Equal(new DateTime(2024, 3, 1, 0, 0, 0, 500), net.ServerTime);
        Assert.Equal(new DateTime(2024, 2, 29, 15, 0, 0, 500), net.ServerTimeUTC);
        Assert.Equal(DayType.FRIDAY, net.GetToday());
    }

    [Fact]
    public void Goods_that_are_due_are_asked_for_once()
    {
        var hero = account.Login();
        var asked = 0;
        hero.Account.Net.GoodsDue += _ => asked++;
        void Play(float seconds)
        {
            for (var left = seconds; left > 0; left -= 0.1f)
            {
                world.Step(0.1f);
                hero.UpdateDailyInvasionTicket();
            }
        }

        hero.Refill(MoneyType.DAILY_TICKET, 3, 2, 1);
        Play(1.5f);
        Assert.Equal(0, asked);
        Play(30);
        Assert.Equal(1, asked);

        // A server that answers without a new time is not asked in each frame.
        hero.Refill(MoneyType.DAILY_TICKET, 3, 0, 1);
        Play(0.3f);
        hero.Refill(MoneyType.DAILY_TICKET, 3, 0, 1);
        Play(0.3f);
        Assert.Equal(2, asked);
    }
}
