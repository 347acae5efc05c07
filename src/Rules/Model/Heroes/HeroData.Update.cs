using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>The record of changes that most replies bring, and what follows from a new level.</summary>
partial class HeroData
{
    const int AutoSkillLevel = 5, LastLevel = 60;
    const uint AutoSkillText = 200020109, NewSkillText = 200020119, NewPatternSkillText = 200020901;

    /// <summary>How far the cores of each slot can be strengthened.</summary>
    public int coreLevelMax_Weapon;
    public int coreLevelMax_Armor;
    public int coreLevelMax_Accessory;

    // The limit that all three share, in tens. It never falls.
    int coreLevelMax_Absolute;
    bool coreLevelMax_Refreshed;

    /// <summary>Values without their flag are as they were.</summary>
    public void ApplyHeroUpdate(HeroUpdateInfos? updateInfo)
    {
        if (updateInfo is not { } to)
            return;
        var prevLevel = level;
        if (to.HasBoughtSkillPoint) bought_skill_point = to.BoughtSkillPoint;
        if (to.HasExp) exp = to.Exp;
        if (to.HasGold) gold = to.Gold;
        if (to.HasHonorPoint) honorPoint = to.HonorPoint;
        if (to.HasHaveSkillPoint) have_skill_point = to.HaveSkillPoint;
        if (to.HasInvestedSkillPoint) invested_skill_point = to.InvestedSkillPoint;
        if (to.HasLevel) level = to.Level;
        if (to.HasRemainSec) stamina_remaining_time_sec = to.RemainSec;
        if (to.HasStamina) stamina = to.Stamina;
        if (to.HasEquipFollowerIdx) SetEquipFollowerIdx(to.EquipFollowerIdx);
        if (to.HasWeaponCoreLevelMax) coreLevelMax_Weapon = to.WeaponCoreLevelMax;
        if (to.HasArmorCoreLevelMax) coreLevelMax_Armor = to.ArmorCoreLevelMax;
        if (to.HasAccessoryCoreLevelMax) coreLevelMax_Accessory = to.AccessoryCoreLevelMax;
        coreLevelMax_Refreshed |= RaiseCoreLevelMax();
        if (to.HasRaidTicket) raidTicket = to.RaidTicket;
        if (to.HasGuildCoin) guild_coin = to.GuildCoin;
        if (to.HasActivatedHeroActiveSkillList) UpdateSkills(to.ActivatedHeroActiveSkillList);
        if (to.HasActivatedCreatureActiveSkillList) UpdateSkills(to.ActivatedCreatureActiveSkillList);
        if (to.HasActivatedMaster1PassiveSkillList) UpdateSkills(to.ActivatedMaster1PassiveSkillList);
        if (to.HasActivatedMaster2PassiveSkillList) UpdateSkills(to.ActivatedMaster2PassiveSkillList);
        if (to.HasDailyInvasionCount) dailyTicket = to.DailyInvasionCount;
        if (to.HasDailyInvasionBuyCount) dailyBuyCount = to.DailyInvasionBuyCount;
        if (to.HasFriendPoint) FriendPoint = to.FriendPoint;
        if (to.HasFriendDeleteLimit) FriendDeleteLimitCount = to.FriendDeleteLimit;
        if (to.HasFriendRequestLimitDaily) FriendRequestLimitCount = to.FriendRequestLimitDaily;
        if (to.HasFriendRequestWaitCount) FriendRequestWaitCount = to.FriendRequestWaitCount;
        if (to.HasFriendReceiveWaitCount) FriendAcceptWaitCount = to.FriendReceiveWaitCount;
        if (to.HasLevel) RageSkillList.ForEach(skill => skill.OpenAt(level));
        if (level > prevLevel)
            PostProcessHeroLevelUp(to, prevLevel);
        if (level != prevLevel)
            RefreshStatusInfo();
    }

    /// <summary>The player is told what the new level has opened, when a screen asks for it.</summary>
    void PostProcessHeroLevelUp(HeroUpdateInfos info, int prevLevel)
    {
        if (Enum.TryParse<AdjustEventType>($"LEVEL_UP_{level}", out var step))
            CountStep(step);
        if (prevLevel < AutoSkillLevel && level >= AutoSkillLevel)
        {
            Session.Announce(TemplateExtension.GetText(AutoSkillText), "UI/Icon/Auto");
            CountStep(AdjustEventType.AUTOSKILL_UNLOCK);
        }
        foreach (var skill in RageSkillList)
            if (skill.PatternSkillContext is { } row && prevLevel < row.m_iOpenLv && row.m_iOpenLv <= level)
            {
                var name = TemplateExtension.GetText(row.m_uNameStringTIDRef);
                Session.Announce(TemplateExtension.GetTextFormat(NewPatternSkillText, name), row.m_szIcon);
            }
        if (info.HasActivatedHeroActiveSkillList)
            TellSkills(CharacterType.HERO, info.ActivatedHeroActiveSkillList);
        if (info.HasActivatedCreatureActiveSkillList)
            TellSkills(CharacterType.SPIRIT, info.ActivatedCreatureActiveSkillList);
        if (level >= LastLevel && Account.MasterLevel == 0)
            Account.MasterLevel = 1;
    }

    void TellSkills(CharacterType owner, IEnumerable<OvrinCommon.ActiveSkill> opened)
    {
        foreach (var set in opened.Select(record => (PCSkillSet)record.SkillsetType))
        {
            // Skills without a tab, such as the blitz, have been there all along.
            if (GetActiveSkillData(owner, set) is { TabType: not SkillData.TabType.None } skill)
                Session.Announce(TemplateExtension.GetTextFormat(NewSkillText, skill.Name), skill.IconPath);
            if (owner == CharacterType.HERO && StepOf(set) is { } step)
                CountStep(step);
        }
    }

    static AdjustEventType? StepOf(PCSkillSet opened) => opened switch
    {
        PCSkillSet.SKILL2_BASIC => AdjustEventType.ACTIVESKILL_UNLLOCK2_1,
        PCSkillSet.SKILL2_LINK1 => AdjustEventType.ACTIVESKILL_UNLLOCK2_2,
        PCSkillSet.UNIQUE_BASIC => AdjustEventType.UNIQUESKILL_FIRST_UNLOCK,
        PCSkillSet.UNIQUE_LINK => AdjustEventType.UNIQUESKILL_SECOND_UNLOCK,
        _ => null,
    };

    /// <summary>The makers count the way of a player's first hero alone.</summary>
    void CountStep(AdjustEventType step)
    {
        if (Account.heroData_list.Count == 1)
            Session.News.StepReached?.Invoke(step);
    }

    // ---- The limit of cores

    bool RaiseCoreLevelMax()
    {
        var limit = Math.Min(coreLevelMax_Weapon, Math.Min(coreLevelMax_Armor, coreLevelMax_Accessory)) / 10 * 10;
        if (limit <= coreLevelMax_Absolute)
            return false;
        coreLevelMax_Absolute = limit;
        return true;
    }

    /// <summary><see cref="ShowCoreUpgrade"/> has yet to be asked.</summary>
    public bool HasNewCoreStage => coreLevelMax_Refreshed;

    /// <summary>What broken cores have left behind, and the player has not been told of.</summary>
    int core_pieceCount;

    public string? core_pieceIconPath { get; private set; }

    /// <summary>Notes how much the stack will have grown; the stack itself is taken up with the rest of the reply.</summary>
    public void CountCorePieces(OvrinCommon.Material? stack)
    {
        if (stack is not { MaterialId: > 0 } || VezTemplateManager.Storage.FindContext((uint)stack.MaterialId) is not { } row)
            return;
        core_pieceCount += Math.Max(0, stack.MaterialEa - GetMaterialCount(row.m_uID));
        core_pieceIconPath = row.m_szIcon;
    }

    /// <summary>How many pieces of broken cores are new. Each is told of once.</summary>
    public int GetNewAddCorePieceCount()
    {
        var count = core_pieceCount;
        core_pieceCount = 0;
        return count;
    }

    /// <summary>True once after each rise of the limit that all cores share.</summary>
    public bool ShowCoreUpgrade()
    {
        var isNew = coreLevelMax_Refreshed;
        coreLevelMax_Refreshed = false;
        return isNew;
    }

    // ---- What is known of fights against others without entering them

    public void UpdateHeroNotifyData(HeroNotifyInfo notify)
    {
        foreach (var (type, info) in notify.MapBattleNotify)
            UpdateBattleNotifyInfo((BattleType)type, info);
    }

    void UpdateBattleNotifyInfo(BattleType type, BattleNotifyInfo info)
    {
        switch (type)
        {
            case BattleType.DUEL:
                pvpTicket = info.BattleTicket;
                PvPInfo.Update(info);
                Session.isRemainStart_PVPTicket = true;
                ModelTimer.Manager?.AddPvPTicketTimer(UpdatePvPTicket);
                break;
            case BattleType.TEAM:
                teamTicket = info.BattleTicket;
                ArenaInfo.Update(info);
                Session.isRemainStart_TeamTicket = true;
                ModelTimer.Manager?.AddArenaLeagueRemainTimer(UpdateArenaTicket);
                break;
            case BattleType.SYNC_DUEL:
                SyncDuelTicket = info.BattleTicket;
                SyncDuelInfo.Update(info);
                Session.isRemainStart_SyncDuelTicket = true;
                ModelTimer.Manager?.AddSyncDuelLeagueRemainTimer(UpdateSyncDuelTicket);
                break;
            case BattleType.WORLDBOSS:
                worldBossTicket = info.BattleTicket;
                worldBossData.IsGetWorldBossRankReward = info.IsLeagueGetItReward;
                worldBossData.IsGetWorldBossGuildReward = info.IsLeagueGetItGuildReward;
                Session.isRemainStart_WorldBoss = true;
                ModelTimer.Manager?.AddWorldBossLeagueRemainTimer(UpdateWorldBossTicket);
                break;
        }
    }

    // ---- Room

    /// <summary>How many things one of the bags holds, and how many it can.</summary>
    public (int Held, int Slots) GetBag(EXPAND_INVENTORY_TYPE bag) => bag switch
    {
        EXPAND_INVENTORY_TYPE.ExpandEquip => (item_inventory.Count, InvenEquipCount),
        EXPAND_INVENTORY_TYPE.ExpandCostume => (costume_inventory.Count, InvenCostumeCount),
        EXPAND_INVENTORY_TYPE.ExpandRune => (rune_inventory.Count, InvenRuneCount),
        EXPAND_INVENTORY_TYPE.ExpandCore => (CoreInventory.Count, InvenCoreCount),
        _ => default,
    };

    public void SetBagSlots(EXPAND_INVENTORY_TYPE bag, int slots) => _ = bag switch
    {
        EXPAND_INVENTORY_TYPE.ExpandEquip => InvenEquipCount = slots,
        EXPAND_INVENTORY_TYPE.ExpandCostume => InvenCostumeCount = slots,
        EXPAND_INVENTORY_TYPE.ExpandRune => InvenRuneCount = slots,
        EXPAND_INVENTORY_TYPE.ExpandCore => InvenCoreCount = slots,
        _ => 0,
    };

    /// <summary>Whether so many more can be taken in; if not, the player is told. NONE asks for room everywhere.</summary>
    public bool InventorySlotCheck(RewardType invenType, int checkCount = 1)
    {
        const uint fullText = 200020087;
        (RewardType Type, int Room, int Held, uint Name)[] inventories =
        [
            (RewardType.ITEMEQUIP, InvenEquipCount, item_inventory.Count, Texts.Gear),
            (RewardType.ITEMRUNE, InvenRuneCount, rune_inventory.Count, Texts.Runes),
            (RewardType.ITEMCOSTUME, InvenCostumeCount, costume_inventory.Count, Texts.Costumes),
            (RewardType.ITEMCORE, InvenCoreCount, CoreInventory.Count, Texts.Cores),
        ];
        var full = inventories.LastOrDefault(bag =>
            (invenType == RewardType.NONE || invenType == bag.Type) && bag.Room < bag.Held + checkCount);
        if (full.Name == 0)
            return true;
        Session.News.Objected?.Invoke(TemplateExtension.GetTextFormat(fullText, TemplateExtension.GetText(full.Name)));
        return false;
    }
}
