using OvrinCommon;
using Rules.Tables;
using Wire = OvrinCommon;

namespace Rules.Model;

/// <summary>
/// The record of a hero that was just made, as a server keeps it and a login brings it. Seconds until something happens are
/// the server's to fill in whenever it sends the record.
/// </summary>
public sealed class NewHero
{
    const int InventorySize = 100, SecondsOfDay = 86400;

    readonly PCInfo row;
    readonly Func<long> nextIndex;
    readonly Hero hero;

    NewHero(PCInfo row, string nickname, Func<long> nextIndex, int level)
    {
        this.row = row;
        this.nextIndex = nextIndex;
        hero = new()
        {
            HeroIdx = nextIndex(), HeroId = (int)row.m_uID, Nickname = nickname, Level = level,
            Creature = new() { CreatureIdx = nextIndex(), CreatureId = (int)row.m_uChangeTargetID },
            SelectPresetId = (int)ITEM_PRESET.One, ManufactureLevel = 1,
            Stamina = VezTemplateManager.PCLevel.GetMaxStamina(1, 0),
            RaidTicket = HeroData.RaidTickets, InfiniteTowerTicket = HeroData.TowerTickets,
            DailyInvasionCount = HeroData.DailyTickets, DailyInvasionBuyCount = ChallengeRules.DailyBuys,
            EquipInventoryCount = InventorySize, CostumeInventoryCount = InventorySize,
            RuneInventoryCount = InventorySize, CoreInventoryCount = InventorySize,
            WorldBossInviteOn = true, AccessTimeExpireDateUtcSec = SecondsOfDay,
        };
    }

    /// <param name="nextIndex">Gives each thing its index, the hero first.</param>
    /// <param name="level">It knows the skills that come by then.</param>
    public static Hero Create(CharacterConstant kind, string nickname, Func<long> nextIndex, int level = 1)
    {
        var row = VezTemplateManager.PC.GetPCInfo((uint)kind) ?? throw new ArgumentException($"There is no hero {kind}");
        var maker = new NewHero(row, nickname, nextIndex, level);
        maker.AddGear();
        maker.AddSkills();
        maker.AddPlaces();
        maker.AddMissions();
        return maker.hero;
    }

    /// <summary>A piece with the least that its row gives.</summary>
    public static Item PlainItem(ItemEquipInfo piece, long index) => new()
    {
        ItemIdx = index, ItemId = (int)piece.m_uID, Grade = (int)piece.m_eGrade,
        Value = VezTemplateManager.ItemOption.Collection.GetValueOrDefault(piece.m_uMainItemOptionTIDRef)?.m_fOption5thMin ?? 0,
    };

    /// <summary>The plainest weapon and armor that are made for this hero.</summary>
    void AddGear()
    {
        for (var slot = ItemEquipSlotType.WEAPON; slot <= ItemEquipSlotType.SHOES; slot++)
            if (VezTemplateManager.ItemEquip.Collection.Values
                .FirstOrDefault(item => item.m_eEquipSlot == slot && IsPlain(item)) is { } piece)
            {
                var worn = PlainItem(piece, nextIndex());
                worn.Equipped = true;
                worn.PreSetBit = (int)ITEM_PRESET.One;
                hero.ItemInventory.Add(worn.ItemIdx, worn);
            }

        // What can't be sold is no piece: it stands for an empty slot.
        bool IsPlain(ItemEquipInfo item) =>
            item.m_eCharacter == row.m_eCharacterConstant
                && item is { m_eGrade: GradeType.GRADE_NORMAL, m_eAttribute: ItemAttribute.NORMAL, m_iisSellBool: 0 };
    }

    /// <summary>Every skill has its entry from the start; what is not learned stands at level 0.</summary>
    void AddSkills()
    {
        hero.ActiveSkillList.Add(ActiveSkills(row));
        if (VezTemplateManager.PC.GetPCInfo(row.m_uChangeTargetID) is { } creature)
            hero.CreatureSkillList.Add(ActiveSkills(creature));
        hero.PassiveSkillList.Add(PassiveSkills(row.m_listPassiveSkillTIDRef));
        hero.Master1PassiveSkillList.Add(PassiveSkills(row.m_listMaster1PassiveSkillTIDRef));
        hero.Master2PassiveSkillList.Add(PassiveSkills(VezTemplateManager.PassiveSkill.Collection.Values
            .Where(skill => skill.m_ePassiveSubType == PassiveSubType.MASTER2 && !IsNextLevel(skill))
            .Select(skill => skill.m_uID)));
        foreach (var skill in VezTemplateManager.PatternSkill.AllPatternSkillType())
            hero.PatternSkillList.Add(new PatternSkill
            {
                SkillIdx = nextIndex(), GroupId = (int)skill.m_uGroupID, SkillId = (int)skill.m_uID,
                Activated = !skill.m_bisBuy && skill.m_iOpenLv <= hero.Level,
            });
    }

    IEnumerable<Wire.ActiveSkill> ActiveSkills(PCInfo owner) =>
        from place in owner.m_dicSkillTID
        let skill = VezTemplateManager.Skill.Collection.GetValueOrDefault(place.Value)
        where skill != null
        let growth = VezTemplateManager.SkillGrowth.GetFirstLevel(skill.m_uID)
        select new Wire.ActiveSkill
        {
            SkillIdx = nextIndex(), SkillId = (int)(growth?.m_uID ?? skill.m_uID), SkillsetType = (int)place.Key,
            SkillLevel = skill.m_iLearnLv <= hero.Level ? 1 : 0, EquipFlag = place.Key != PCSkillSet.DEFENCE,
            ActiveOption1Tid = (int)(growth?.m_uActiveOptionTIDRef1 ?? 0),
            ActiveOption2Tid = (int)(growth?.m_uActiveOptionTIDRef2 ?? 0),
        };

    IEnumerable<Wire.PassiveSkill> PassiveSkills(IEnumerable<uint> ids) =>
        from place in ids.Index()
        let skill = VezTemplateManager.PassiveSkill.Collection.GetValueOrDefault(place.Item)
        where skill != null
        select new Wire.PassiveSkill
        {
            SkillIdx = nextIndex(), SkillId = (int)skill.m_uID,
            PassiveSkillSlot = place.Index + 1, OptionType = (int)skill.m_eOption,
        };

    static bool IsNextLevel(PassiveSkillInfo skill) =>
        VezTemplateManager.PassiveSkill.Contains(skill.m_uID - 1)
            && VezTemplateManager.PassiveSkill.FindNextLevelInfo(skill.m_uID - 1) == skill;

    /// <summary>Pages, dungeons and rankings that are open to everybody.</summary>
    void AddPlaces()
    {
        foreach (var page in VezTemplateManager.ItemRunePage.Collection.Values)
            if (page.m_iOpenLevel <= hero.Level && page.m_iGoldOpen == 0 && page.m_iCashOpen == 0)
            {
                var index = nextIndex();
                hero.RunepageList.Add(index, new()
                {
                    RunePageIdx = index, RunePageId = (int)page.m_uID, RunePageSlotSeq = page.m_iSlotSequence,
                });
            }
        for (var category = 0; category < (int)ZarnCategory.MAX; category++)
            hero.ZarnCategoryInfo.Add(category, new()
            {
                ZarnCategory = category, NormalStarList = { 0, 0, 0 }, HellStarList = { 0, 0, 0 },
                NormalStarReceiveCountList = { 0, 0, 0 }, HellStarReceiveCountList = { 0, 0, 0 },
            });
        hero.Notify = new();
        for (var type = BattleType.DUEL; type < BattleType.MAX; type++)
            hero.Notify.MapBattleNotify.Add((int)type, new()
            {
                BattleType = (int)type,
                BattleTicket = type == BattleType.WORLDBOSS
                    ? HeroData.WorldBossTickets
                    : Math.Max(0, VezTemplateManager.Battle.GetMaxTicket(type)),
            });
    }

    void AddMissions()
    {
        foreach (var mission in VezTemplateManager.RaidMission.Collection.Values)
            hero.Notify.RaidMissionListNotify.Add(new Wire.ContentsMission
            {
                MissionGroupId = (int)mission.m_uGroupID, MissionId = (int)mission.m_uID,
            });
        foreach (var quest in QuestRules.DueFor(hero).Where(quest => quest.m_eDivision != QuestDivision.GUILD))
        {
            var index = nextIndex();
            hero.QuestList.Add(index, new() { QuestIdx = index, QuestId = (int)quest.m_uID, Division = (int)quest.m_eDivision });
        }
        if (VezTemplateManager.MainQuest.Collection.Values.FirstOrDefault() is { } first)
            hero.ChangeMainQuest = new()
            {
                QuestIdx = nextIndex(), QuestId = (int)first.m_uID, QuestStep = first.m_iStep,
                NextQuestId = (int)first.m_uNextMainQuestTIDRef, AchieveType = (int)first.m_eAchieveType,
            };
    }
}
