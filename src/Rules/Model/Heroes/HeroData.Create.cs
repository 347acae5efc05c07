/*
 * Turns a login record into a hero: Create makes an empty HeroData and runs the Take steps on it,
 * each of which copies one area of the record into fields that the class's other methods then read
 * and update. The recurring pattern is to lay out entries from the template tables first and to
 * let the record fill them in, so an update can only reach an entry that exists by then. The steps
 * also build on each other, because cores need the creature and spirits need the items.
 */
using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>A hero from the record that a login or the creation of a hero brings.</summary>
partial class HeroData
{
    /// <summary>What no table knows is left out, so that one bad record doesn't keep a player from the game.</summary>
    public static HeroData Create(Hero cHero, UserData account)
    {
        var hero = new HeroData(account);
        // The order counts: TakeValues sets the creature whose id UpdateCoreSetInfo reads in
        // TakeInventories, and TakeInventories fills item_inventory, which TakeCompanions searches
        // for what the spirit wears.
        hero.TakeValues(cHero);
        hero.TakeClocks(cHero);
        hero.TakeInventories(cHero);
        hero.TakeSkills(cHero);
        hero.TakeCompanions(cHero);
        hero.TakeProgress(cHero);
        hero.TakeMissions(cHero);
        // A record without Notify still gives a complete hero. With one, its news is applied last,
        // on top of the state built above.
        if (cHero.Notify is { } notify)
        {
            hero.UpdateHeroNotifyData(notify);
            Each(notify.CodexRewardInfoList, hero.SetCollectionRewardInfo);
            hero.AddRaidMissionList(notify.RaidMissionListNotify);
        }
        return hero;
    }

    void TakeValues(Hero from)
    {
        hero_idx = from.HeroIdx;
        hero_id = (uint)from.HeroId;
        Nickname = from.Nickname;
        level = from.Level;
        exp = from.Exp;
        cumulativeExp = from.CumulativeExp;
        gold = from.Gold;
        bought_skill_point = from.BoughtSkillPoint;
        have_skill_point = from.HaveSkillPoint;
        invested_skill_point = from.InvestedSkillPoint;
        guild_coin = from.GuildCoin;
        FriendPoint = from.FriendPoint;
        honorPoint = from.HonorPoint;
        coreLevelMax_Weapon = from.WeaponCoreLevelMax;
        coreLevelMax_Armor = from.ArmorCoreLevelMax;
        coreLevelMax_Accessory = from.AccessoryCoreLevelMax;
        RaiseCoreLevelMax();
        SelectPresetId = from.SelectPresetId;
        InvenEquipCount = from.EquipInventoryCount;
        InvenCostumeCount = from.CostumeInventoryCount;
        InvenRuneCount = from.RuneInventoryCount;
        InvenCoreCount = from.CoreInventoryCount;
        IsGetFirstFailReward = from.GetFirstFailReward;
        IsWorldBossInvite = from.WorldBossInviteOn;
        WorldBossParticipateCount = from.WorldBossParticipateCount;
        // A record without a creature gets an empty one, since CreatureId and CreatureIdx read
        // this field without a null check.
        creature = CreatureData.Create(from.Creature ?? new());
        GuildIdx = from.GuildIdx;
        UpdateGuildLeaveSec(from.GuildLeaveSec);
    }

    void TakeClocks(Hero from)
    {
        stamina = from.Stamina;
        stamina_remaining_time_sec = from.StaminaRemainingTimeSec;
        raidTicket = from.RaidTicket;
        raid_remaining_time_sec = from.RaidTicketRemainingTimeSec;
        infiniteTowerTicket = from.InfiniteTowerTicket;
        infiniteTower_remaining_time_sec = from.InfiniteTowerTicketRemainingTimeSec;
        dailyTicket = from.DailyInvasionCount;
        dailyBuyCount = from.DailyInvasionBuyCount;
        // This one comes as a date while its neighbours come as seconds, so the server's time is
        // subtracted: a date 90 minutes ahead gives 5400, and one that has passed gives a negative
        // number.
        dailyRemainTimeSec = (NetworkData.ReadDate(from.DailyInvationUpdateDateUtc) - Account.Net.ServerTime).TotalSeconds;
        DailyQuestRemainSec = from.DailyQuestRemainSec;
        WeeklyQuestRemainSec = from.WeeklyQuestRemainSec;
        MonthlyQuestRemainSec = from.MonthlyQuestRemainSec;

        // The record counts minutes and the field seconds: 90 becomes 5400, which
        // IsGetAccessReward divides by 60 again.
        AccessTimeAccumulatedSec = TimeSpan.FromMinutes(from.AccessTimeAccumulatedMin).TotalSeconds;
        // Has to come before the update, which only marks rewards that are already listed. The
        // other way round, the reset would wipe out what was received.
        ResetAccessTimeReward();
        UpdateAccessTimeReward(from.AccessTimeRewardList);
        // Zero or less leaves the session's value as it is.
        if (from.AccessTimeExpireDateUtcSec > 0)
            Session.AccessTimeExpireDateUtcSec = from.AccessTimeExpireDateUtcSec;
        ModelTimer.Manager?.ResetAccumulateTime();
    }

    void TakeInventories(Hero from)
    {
        AddItemList(from.ItemInventory.Values, false);
        AddCostumeList(from.CostumeList.Values, false);
        // The costumes must be filed by now, because EquipCostume passes over an index that the
        // hero doesn't hold.
        foreach (var index in from.EquippedCostumeList)
            EquipCostume(index, true);
        AddMaterials(from.Material.Values, false);
        Each(from.RunepageList.Values, AddRunePage);
        Each(from.RunestoneList.Values, record =>
        {
            // Pages were added just before so that this lookup can find them. A rune marked as
            // equipped on an unknown page is dropped altogether, while one that isn't equipped is
            // kept whatever its page index.
            var rune = RuneData.Create(record);
            if (!rune.equipped || GetRunePage(rune.pageIndex) != null)
                AddRuneData(rune);
        });
        Each(from.CoreInventory.Values, record =>
        {
            // AddCore only files the core, so a worn one also needs SetEquipCore to get into its
            // slot.
            var core = Core.Create(record);
            AddCore(core, false);
            if (core.Equipped)
                SetEquipCore(core);
        });
        // Once, after the loop, because it computes the creature's stage from all worn cores
        // together.
        UpdateCoreSetInfo();
        ProductionLevel = from.ManufactureLevel;
        // Sets the count of each limited recipe to 0, and the update below only accepts ids found
        // there. With a limit of 3 and a recorded count of 2, the recipe can be used once more.
        InitProduction();
        UpdateProductLimitInfo(from.ManufactureLimitList);
        HaveGachaToTake = from.HaveGachaToTake;
        InitGachaTime(from.GachaFree);
        if (from.GachaPointData != null)
            SetGachaPoints(from.GachaPointData);
    }

    void TakeSkills(Hero from)
    {
        ActiveSkillList.AddRange(Records.Build(from.ActiveSkillList, skill => new ActiveSkill(skill)));
        // Creature skills join the hero's own in the same list, behind them.
        ActiveSkillList.AddRange(Records.Build(from.CreatureSkillList, skill => new ActiveSkill(skill)));
        PassiveSkillList.AddRange(Records.Build(from.PassiveSkillList, skill => new PassiveSkill(skill)));
        MasterPassiveSkillList.AddRange(Records.Build(from.Master1PassiveSkillList, skill => new PassiveSkill(skill)));
        Master2PassiveSkillList.AddRange(Records.Build(from.Master2PassiveSkillList, skill => new PassiveSkill(skill)));
        RageSkillList.AddRange(Records.Build(from.PatternSkillList, skill => new RageSkill(skill)));
    }

    void TakeCompanions(Hero from)
    {
        // Each follower in the table gets an entry, summoned or not. AddFollower fills in the
        // summoned ones, and logs an error for an id without an entry.
        foreach (var id in VezTemplateManager.FollowerBase.Collection.Keys)
            FollowerDataList.Add(id, new(id, this));
        Each(from.FollowerList.Values, record => AddFollower(Follower.Create(record)));
        EquipFollowerIdx = from.EquipFollowerIdx;
        SetFollowerRequestRenewal(from.FollowerRequestRenewalCount, from.FollowerRequestRenewalCountResetTimeSec);
        Each(from.RequestForFollowerMap.Values, record => UpdateRequestFollower(RequestForFollower.Create(record)));

        // Stones the hero has none of are listed too, with the row's id as index until a record
        // brings the server's. Passing false below sets the count instead of adding to it.
        foreach (var id in VezTemplateManager.SoulStone.Collection.Keys)
            SoulList.Add(id, new() { SoulId = (int)id, SoulIdx = id });
        Each(from.SoulInventory.Values, record => ChangeSoulStoneCount(Soul.Create(record), false));

        if (from.EquippedPossessionMonster is { } equipped)
            EquipedPossession = Possession.Create(equipped, item_inventory);
        // One row for each spirit: its grades share a PC id, so filing them all would list it
        // several times.
        foreach (var row in VezTemplateManager.PossessionBase.Collection.Values)
            if (row.m_eGradeType == GradeType.GRADE_NORMAL)
                File(PossessionDataDic, row.m_ePossessionType, new(row, this));
        if (EquipedPossession != null)
            GetPossession((uint)EquipedPossession.iPCId)?.SetPossession(EquipedPossession);
        // The preset is a set of bits, so a piece counts when the spirit's bit is among them,
        // whatever other bits are set.
        PossessionEquipItemList.AddRange(
            item_inventory.Values.Where(item => (item.preSetBit & (int)ITEM_PRESET.Possession) != 0));
    }

    void TakeProgress(Hero from)
    {
        scenario_state.AddRange(from.ScenarioState);
        daily_State.AddRange(from.ClearDailyInvasionList);
        foreach (var (id, record) in from.ZarnCategoryInfo)
            ZarnCategoryInfo.Add(id, new(record));
        foreach (var (id, record) in from.ZarnStageInfoMap)
            ZarnStageInfoMap.Add(id, new(record));
        foreach (var (id, record) in from.MapOvrinBoxInventory)
            MapOvrinBoxInventory.Add(id, new(record));
        InitZarnRewardQuest(from.InfoList);
        // This is a list, not a map, so an id that came twice would keep the later count instead
        // of throwing as Add does.
        foreach (var record in from.ClearRaidList)
            m_dicClearRaid[(uint)record.ClearRaidId] = record.ClearCount;
        foreach (var record in from.InfiniteTowerInfoMap.Values)
            UpdateInfiniteTower(record);
        worldBossData.InitWorldBossInfo(from.WorldBossLightList, from.WorldBossDarknessList);
    }

    void TakeMissions(Hero from)
    {
        // For play events and the journey, Init clears the dictionary and refills it from the
        // tables, and the update skips ids it can't find. Each Init therefore goes before its
        // update, or the progress would be lost.
        InitPlayEventData();
        UpdatePlayEventInfo(from.ContentPlayEventList);
        InitJourneyEventData();
        UpdateJourneyEventInfo(from.JourneyEventList);
        InitMainQuesttData();
        UpdateMainQuestInfo(from.ChangeMainQuest);
        GenerateAchieveDefaultData();
        UpdateAchieveList(from.AchieveList.Values);
        UpdateQuestList(from.QuestList.Values);
    }
}
