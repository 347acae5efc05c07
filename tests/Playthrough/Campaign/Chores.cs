/*
 * Turns what the hero has gained into strength between fights, by sending requests straight to the
 * server. Dress is the modest share, and DoAll sets it among gifts, boxes, promotions, stones and
 * skills. Steps look for something that qualifies in the hero's present data and send it through
 * Ask, which waits for the server. The while loops therefore end only because a reply changes what
 * their conditions read.
 */
using Game.App;
using Game.Net;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// What a player does between two fights. The screens of all this have playthroughs of their own, so here he makes the
/// requests of their buttons, and no time passes.
/// </summary>
sealed class Chores(Person player)
{
    /// <summary>
    /// The wish made for free; the same number finds its waiting time and names the offer in the
    /// request.
    /// </summary>
    const int FirstWish = 4;
    /// <summary>
    /// The wish paid with tickets, as long as there are some.
    /// </summary>
    const int BrightWish = 2;
    const int PlainMissions = 101;

    /// <summary>
    /// Counts over the life of this object, not for one round of chores; Ask stops the test when it
    /// gets too high.
    /// </summary>
    int requests;

    static HeroData Hero => VezDataManager.Hero;

    static WebNet Web => VezNetworkManger.Web!;

    /// <summary>Wears what is better, and melts the rest: the least that anybody does.</summary>
    public void Dress()
    {
        // All better pieces go in one request, before any melting, so that the pieces to feed are
        // chosen against what is worn afterwards.
        if (Hero.GetPrimeItems() is { Count: > 0 } better)
            Ask(() => Web.ReqEquipItem(better.Values.Select(item => item.item_idx), true, Hero.SelectPresetId));

        // Each round feeds up to three spare pieces to the one that needs it most, and both are
        // chosen anew after the reply. It ends when no worn piece is below the top level, nothing
        // is left to melt, or the gold doesn't cover the whole handful: three pieces at 100 each
        // need 300.
        while (FindWeakest() is { } target)
        {
            var scrap = Hero.item_inventory.Values.Where(IsScrap).Take(3).ToList();
            if (scrap.Count == 0 || Hero.gold < scrap.Sum(item => item.context.m_iEnchantGold))
                break;
            Ask(() => Web.ReqEnchantItem(target.item_idx, scrap.ConvertAll(item => item.item_idx)));
        }

        // The lowest number is fed first. Other pieces count their level three times, so the
        // weapon runs ahead: a weapon of level 6 and grade 2 gives 4, as does another piece of
        // level 2 and grade 2. At equal levels the better grade goes first. Null when all are at
        // the top.
        static ItemData? FindWeakest() => Hero.GetEquipItemData()
            .Where(item => item.level < Forge.TopLevel)
            .MinBy(item => item.level * (IsWeapon(item) ? 1 : 3) - item.grade);

        static bool IsWeapon(ItemData item) => item.context.m_eMainClass == InventoryType.WEAPON;

        // What is of a better grade than the worn piece would outgrow it.
        static bool IsScrap(ItemData item) => InventoryScrollModule.IsSpare(item)
            && item.context.m_iEnchantExp > 0
            && item.grade <= Hero.GetEquipItemData(item.context.m_eEquipSlot)?.grade;
    }

    /// <summary>Does all that a dot leads to.</summary>
    public void DoAll()
    {
        // Gifts and boxes come first because the later steps use what they bring. Better grades
        // are worn before Dress, which melts only up to the grade that is worn, and Promote
        // follows it because it takes only pieces at the top level.
        TakeGifts();
        OpenBoxes();
        WearBestGrades();
        Dress();
        Promote();
        SetStones();
        Learn();
    }

    void WearBestGrades()
    {
        var best = Hero.item_inventory.Values
            .GroupBy(item => item.context.m_eEquipSlot)
            .Select(same => same.MaxBy(item => item.grade)!)
            .ToList();
        // Only a strictly better grade is put on. For an empty slot the comparison is with null
        // and so false, and nothing is worn here.
        foreach (var item in best)
            if (item.grade > Hero.GetEquipItemData(item.context.m_eEquipSlot)?.grade)
                Ask(() => Web.ReqEquipItem([item.item_idx], true, Hero.SelectPresetId));
    }

    void Promote()
    {
        // Gold and material are read again for each piece, so what one promotion has cost counts
        // for the next.
        foreach (var item in Hero.GetEquipItemData())
        {
            var row = item.context;
            if (item.level >= Forge.TopLevel
                && Hero.gold >= row.m_iPromotionGold
                && Hero.GetMaterialCount(row.m_uPromotionItemMaterialTIDRef) >= row.m_iPromotionNeedValue)
                Ask(() => Web.ReqItemPromotion(item.item_idx, row.m_iPromotionNeedValue));
        }
    }

    void TakeGifts()
    {
        // Copied to a list, since a reply may change the dictionary that is being read.
        foreach (var calendar in VezDataManager.User.AttendanceDictionary.Values.Where(calendar => calendar.IsDue).ToList())
            Ask(() => Web.ReqAttendance(calendar.AttendanceIdx));
        // Searched from the start after each reply, so a quest that becomes done meanwhile is also
        // taken.
        while (Hero.QuestList.Values.FirstOrDefault(IsDone) is { } quest)
            Ask(() => Web.ReqCompleteQuest(quest.TemplateId));
        while (Hero.AchieveList.Values.FirstOrDefault(IsDone) is { } deed)
            Ask(() => Web.ReqCompleteAchieve(deed.ServerIdx));
        // The request wants whole minutes: 150 seconds become 2.
        if (Hero.IsGetAccessReward())
            Ask(() => Web.ReqAccessTimeGetReward((int)(Hero.AccessTimeAccumulatedSec / 60)));
        // The rounds are strung together into one row, so the break below ends the walk through
        // all of them, not just through one round.
        foreach (var letter in Hero.journeyEventDic.Values.SelectMany(round => round.Values))
        {
            if (letter.rewarded)
                continue;
            if (letter.currentValue < letter.clearValue)
                break; // those behind it wait for this one
            Ask(() => Web.ReqCompleteJourneyEvent(letter.journeyId, letter.groupId));
        }
        foreach (var stage in Hero.ZarnStageInfoMap.Keys.Select(id => Tables.Zarn.FindContext((uint)id)!).ToList())
        {
            if (!Hero.GetZarnRewardQuest(stage).isFirstComplate)
                Ask(() => Web.ReqZarnGetFirstAndRepeadReward(stage, ZarnFirstAndRepeatReward.First));
            // Below zero there is nothing to fetch. Stages of the same category, level and mode
            // share these rewards, so the question is put again for each stage.
            if (Hero.IsZarnStarRewardAcceptable(stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType) >= 0)
                Ask(() => Web.ReqStarZarn(stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType));
        }
        foreach (var mission in Hero.GetRaidMissionList(PlainMissions).ToList())
            if (mission.IsCleared && !mission.IsRewardDone)
                Ask(() => Web.ReqRaidMissionReward(mission.MissionId, PlainMissions));
        // The list must be fetched first, because the count below is read from the game's own copy
        // of it.
        Ask(Web.ReqGetMailList);
        if (VezDataManager.GameData.m_PostList.Count > 0)
            Ask(() => Web.ReqReceiveMail(0));

        static bool IsDone(BaseMission mission) => mission.CurrentState == MissionData.State.RewardAcceptable;
    }

    void OpenBoxes()
    {
        // No entry at all counts as free too, just like a waiting time that has run down to zero.
        if (Hero.GetGachaFreeData(FirstWish) is null or { RequireTime: 0 })
            Wish(FirstWish, GachaTicketType.FREE);
        while (Hero.GetGachaTicket(GachaTicketType.TICKET, GachaCategory.EQUIP, GachaType.SINGLE) != null)
            Wish(BrightWish, GachaTicketType.TICKET);
        foreach (var stack in Hero.MapMaterial.Values.ToList())
            if (stack.Count > 0 && Bags.RoomToOpen(stack.SubType, 1) != null)
                Ask(() => Web.ReqUseStorageItem(stack.ServerIdx, stack.Count));
        foreach (var box in Tables.OvrinBox.Collection.Keys)
            while (Hero.CanOpenOvrinBox(box))
                Ask(() => Web.ReqOpenOvrinBox(box, 1));
    }

    void Wish(int offer, GachaTicketType payment)
    {
        Ask(() => Web.ReqGachaStore(offer, payment));
        // Such a wish needs a second request before its reward is fetched.
        if (Hero.IsGradeGacha)
            Ask(Web.ReqGachaRewardGet);
    }

    void SetStones()
    {
        foreach (var page in Hero.rune_equipped.Values)
            for (var slot = 1; slot <= page.MaxSlotCount; slot++)
                if (!page.IsAttachRune(slot) && FindRune(Forge.ColorOfSlot(page.PageID, slot)) is { } rune)
                    Ask(() => Web.ReqEquipRuneStone(page.PageIDX, slot, rune.rune_idx, true));
        // Of several cores for one slot, the first goes in and the others find it taken.
        foreach (var core in Hero.CoreInventory.Values.ToList())
            if (Hero.GetEquipCore((CoreSlotType)core.CoreSlotType) == null)
                Ask(() => Web.ReqEquipCore(core.CoreIdx, true));

        static RuneData? FindRune(RuneEquipSlot color) =>
            Hero.rune_inventory.Values.FirstOrDefault(rune => !rune.equipped && rune.context.m_eEquipSlot == color);
    }

    /// <summary>Learns skills, those of the lowest level first, and keeps some gold for what may come.</summary>
    void Learn()
    {
        // The lowest level is picked anew after each lesson, so the skills rise evenly: levels 1
        // and 3 become 2 and 3, then 3 and 3. These cost skill points, those of the next loop
        // gold.
        while (Hero.ActiveSkillList.Where(CanLearn).MinBy(skill => skill.Level) is { } skill)
            Ask(() => Web.ReqSkillUpgrade((int)skill.OwnerType, (int)skill.SkillType, skill.ServerIdx, 0));
        while (Hero.AllPassiveSkills.Where(CanAfford).MinBy(skill => skill.Level) is { } skill)
            Ask(() => Web.ReqSkillUpgrade((int)skill.OwnerType, (int)skill.SkillType, skill.ServerIdx, (int)skill.PassiveSubType));

        static bool CanLearn(ActiveSkill skill) =>
            skill.GetSkillGrowthState(Hero.level) == SkillData.GrowthState.Upgradable
            && skill.ConsumeSkillPoint <= Hero.GetAvailableSkillPoint();

        // He spends at most a quarter of his gold on one step: a skill for 250 is learned only
        // with 1000 or more in hand.
        static bool CanAfford(PassiveSkill skill) =>
            skill.PassiveSubType == PassiveSubType.BASE
            && skill.ConsumeGold * 4 <= Hero.gold
            && skill.GetSkillGrowthState(Hero, Hero.level, 0) is SkillData.GrowthState.Acquirable or SkillData.GrowthState.Upgradable;
    }

    /// <summary>
    /// The wait matters as much as the request: without it the callers' loops would test old data
    /// and ask for the same thing again. The limit turns a loop that never ends into a failed test.
    /// </summary>
    void Ask(Action request)
    {
        Assert.True(++requests < 5000, "something is asked for again and again");
        request();
        player.WaitForServer();
    }
}
