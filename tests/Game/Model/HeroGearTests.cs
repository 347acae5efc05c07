using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>What a hero wears, sets and opens.</summary>
public sealed class HeroGearTests
{
    readonly SampleAccount account = new();

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(2, 3, true)]
    [InlineData(2, 1, false)]
    [InlineData(2, 32, false)]
    [InlineData(0, 0, true)]
    public void An_item_is_worn_in_the_presets_that_it_names(int selected, int presets, bool isWorn)
    {
        var sword = account.Add(SampleAccount.Sword, presets);
        var hero = account.Login();
        hero.SelectPresetId = selected;

        Assert.Equal(isWorn, hero.GetItem(sword.ItemIdx)!.isEquip);
        Assert.Equal(isWorn, hero.GetEquipItemData(ItemEquipSlotType.WEAPON) != null);
    }

    [Fact]
    public void The_best_piece_is_the_one_that_enhancement_makes_so()
    {
        account.Add(SampleAccount.Sword, 1, 50);
        var enhanced = account.Add(SampleAccount.Sword, 2, 45, 2); // 54
        var beyond = account.Add(SampleAccount.Sword, 2, 46, 99); // the curve ends before

        var best = account.Login().GetPrimeItems();

        Assert.Equal([enhanced.ItemIdx], best.Values.Select(item => item.item_idx));
        Assert.Equal(46, account.Login().GetItem(beyond.ItemIdx)!.MainValue);
    }

    [Fact]
    public void A_rune_that_makes_room_for_another_is_lost()
    {
        var set = account.AddRune(1, 1);
        var free = account.AddRune(0, 2);
        var hero = account.Login();
        var page = set.EquippedPageIdx;

        hero.EquipRune(page, 1, free.RuneIdx);
        Assert.Equal([free.RuneIdx], hero.rune_inventory.Keys);
        Assert.Equal(free.RuneIdx, hero.GetRunePage(page)!.GetRuneIdxBySlot(1)!.rune_idx);

        hero.EquipRune(page, 1, free.RuneIdx); // the same again takes it out
        Assert.Equal((1, 0), (hero.rune_inventory.Count, hero.GetAllEquipRune().Count));
    }

    [Fact]
    public void A_core_that_is_sold_leaves_its_slot()
    {
        var worn = account.AddCore(CoreSlotType.ARMOR, 1);
        var other = account.AddCore(CoreSlotType.ARMOR, 1, worn: false);
        var hero = account.Login();

        hero.RemoveCore(other.CoreIdx);
        Assert.Equal(worn.CoreIdx, hero.GetEquipCore(CoreSlotType.ARMOR)!.CoreIdx);
        hero.RemoveCore(worn.CoreIdx);
        Assert.Null(hero.GetEquipCore(CoreSlotType.ARMOR));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Costumes_change_places_in_whatever_order_a_reply_lists_them(bool newOneFirst)
    {
        account.Hero.CostumeList.Add(1, new() { CostumeIdx = 1, CostumeId = (int)SampleAccount.Hat });
        account.Hero.CostumeList.Add(2, new() { CostumeIdx = 2, CostumeId = (int)SampleAccount.Hat });
        account.Hero.EquippedCostumeList.Add(1);
        var hero = account.Login();

        foreach (var isNew in new[] { newOneFirst, !newOneFirst })
            hero.EquipCostume(isNew ? 2 : 1, isNew);

        Assert.Equal([2L], hero.GetEquipCostumes().Select(costume => costume.CostumeIdx));
        Assert.False(hero.GetCostume(1)!.Equipped);
    }

    [Theory]
    [InlineData(0, 7, 0)]
    [InlineData(1, 7, 1)]
    [InlineData(2, 7, -1)]
    [InlineData(2, 9, 2)]
    [InlineData(3, 99, -1)]
    public void Star_rewards_are_taken_one_after_the_other(int taken, int stars, int next)
    {
        Tables.ZarnStarReward.AddToCollection(new()
        {
            m_uID = 1, m_eZarnCategory = ZarnCategory.SECOND, m_eZarnLevel = ZarnLevel.EXPERT, m_eModeType = ModeType.ZARN,
            m_iNeedValue1 = 3, m_iNeedValue2 = 6, m_iNeedValue3 = 9,
        });
        account.Hero.ZarnCategoryInfo[1].NormalStarList[1] = stars;
        account.Hero.ZarnCategoryInfo[1].NormalStarReceiveCountList[1] = taken;
        var hero = account.Login();

        Assert.Equal(next, hero.IsZarnStarRewardAcceptable(ZarnCategory.SECOND, ZarnLevel.EXPERT, ModeType.ZARN));
        Assert.Equal(-1, hero.IsZarnStarRewardAcceptable(ZarnCategory.SECOND, ZarnLevel.NONE, ModeType.ZARN));
    }

    [Fact]
    public void The_last_stage_of_Zarn_tells_of_the_next_dungeon_and_not_of_its_own_hell()
    {
        Tables.Zarn.AddToCollection(First(101, ModeType.ZARN_HELL, "hell"));
        Tables.Zarn.AddToCollection(First(201, ModeType.ZARN, "next"));
        var hero = account.Login();
        var told = new List<string>();
        hero.Session.News.Announced = (_, icon) => told.Add(icon);

        foreach (var stage in new[] { 9, 10, 10 })
            hero.UpdateZarnStageState(new() { ZarnId = stage });

        Assert.Equal(["next"], told);

        static ZarnInfo First(uint id, ModeType mode, string icon) =>
            new() { m_uID = id, m_iLevel = 1, m_uOpenZarnTIDRef = 10, m_eModeType = mode, m_szClearPopUpIcon = icon };
    }

    [Fact]
    public void A_hidden_line_of_the_codex_keeps_its_place()
    {
        foreach (var (id, line) in new[] { (901u, 1), (902u, 2) })
            Tables.ItemEquip.AddToCollection(new()
            {
                m_uID = id, m_eCharacter = CharacterConstant.RESIAK, m_eCodexType = CodexType.NORMAL,
                m_eGrade = GradeType.GRADE_RARE, m_eCodexLineType = (CodexLineType)line,
            });
        var hero = account.Login();
        hero.SetCollectionInfo(Told(OvrinCommon.CODEX_LINE_SHOW.Hide));
        Assert.Equal([902u], Shown().Select(entry => entry.ItemID));
        hero.SetCollectionInfo(Told(OvrinCommon.CODEX_LINE_SHOW.Show));
        Assert.Equal([false, true], Shown().Select(entry => entry.IsGet));

        var written = new ItemCollectionDataSet(new CodexInfo { m_eCodexType = CodexType.NORMAL, m_uItemEquipCostumeTIDRef2 = 902 });
        Assert.Equal([902u], written.DataList.Select(entry => entry.ItemID));

        static OvrinCommon.CodexListInfo Told(OvrinCommon.CODEX_LINE_SHOW first) => new()
        {
            CodexType = (int)CodexType.NORMAL,
            Grade = (int)GradeType.GRADE_RARE,
            CodexInfo =
            {
                new OvrinCommon.CodexLineInfo { EShow = first },
                new OvrinCommon.CodexLineInfo { EShow = OvrinCommon.CODEX_LINE_SHOW.Show, CodexLineArray = { 902 } },
            },
        };

        IEnumerable<ItemCollectionDataSet.ItemCollectionData> Shown() =>
            hero.GetCollectionDataList(CodexType.NORMAL, GradeType.GRADE_RARE).SelectMany(line => line.DataList);
    }

    [Fact]
    public void A_hero_knows_the_sums_of_what_it_wears_and_stores()
    {
        account.AddCore(CoreSlotType.WEAPON, 1).Options.Add(new OvrinCommon.ItemOption { OptionId = 1, Value = 3 });
        account.AddCore(CoreSlotType.ARMOR, 1, worn: false).Options.Add(new OvrinCommon.ItemOption { OptionId = 1, Value = 4 });
        var stones = account.AddStone(7);
        account.AddRune(1, 1);
        var hero = account.Login();
        var page = hero.rune_equipped.Keys.First();

        Assert.Equal([3f], hero.GetCoreOption().Select(option => option.Value));
        Assert.Equal(7, hero.GetMaterialCountOfType((MaterialMainType)stones.MainType));
        Assert.Equal(0, hero.GetMaterialCountOfType(MaterialMainType.NONE));
        Assert.Equal((true, false), (hero.IsEquipRune(page, 1), hero.IsEquipRune(page, 2)));
    }
}
