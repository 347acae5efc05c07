using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using static Game.Tests.TableRows;

namespace Game.Tests;

/// <summary>
/// Small tables, and the login record of a hero who owns one of each thing. Round numbers, to be counted by hand.
/// </summary>
sealed class SampleAccount
{
    public const uint Sword = 11, Mail = 12, Ring = 13, Rune = 21, Core = 31, Hat = 41, Follower = 51, Spirit = 61, Stone = 71;

    long lastIndex;

    public SampleAccount()
    {
        Tables.CreateTemplate();
        FillHeroes();
        FillGear();
        FillCompanions();
        FillProgress();
        Hero = NewHero.Create(CharacterConstant.RESIAK, "Tester", () => ++lastIndex);
        Hero.Level = 10;
        Record = new() { SessionId = "s", UserIdx = 7, ActiveHeroIdx = Hero.HeroIdx, CashPoint = 50, HeroList = { Hero } };
    }

    public Hero Hero { get; }

    public User Record { get; }

    /// <summary>Signs in: the data as a client holds it.</summary>
    public HeroData Login(Func<long>? milliseconds = null)
    {
        var net = new NetworkData { Milliseconds = milliseconds ?? (() => 0) };
        net.SetUserData(Record);
        return net.ActiveHero;
    }

    // ---- Things that the hero gets before the login

    public Item Add(uint item, int presets, float value = 0, int level = 0, params ReadOnlySpan<(int Id, float Value)> options)
    {
        var added = new Item { ItemIdx = ++lastIndex, ItemId = (int)item, PreSetBit = presets, Value = value, Level = level };
        foreach (var (id, share) in options)
            added.Options.Add(new OvrinCommon.ItemOption { OptionId = id, Value = share });
        Hero.ItemInventory.Add(added.ItemIdx, added);
        return added;
    }

    public RuneStone AddRune(int slot, float value, params ReadOnlySpan<(int Id, float Value)> options)
    {
        var rune = new RuneStone { RuneIdx = ++lastIndex, RuneId = (int)Rune, Value = value };
        if (slot > 0)
        {
            rune.Equipped = true;
            rune.EquippedPageIdx = Hero.RunepageList.Values.First().RunePageIdx;
            rune.EquippedSlot = slot;
        }
        foreach (var (id, share) in options)
            rune.Options.Add(new OvrinCommon.ItemOption { OptionId = id, Value = share });
        Hero.RunestoneList.Add(rune.RuneIdx, rune);
        return rune;
    }

    public OvrinCommon.Core AddCore(CoreSlotType slot, int level, bool worn = true)
    {
        var core = new OvrinCommon.Core { CoreIdx = ++lastIndex, CoreId = (int)Core + (int)slot - 1, Level = level, Equipped = worn };
        Hero.CoreInventory.Add(core.CoreIdx, core);
        return core;
    }

    public Material AddStone(int count)
    {
        var stones = new Material
        {
            MaterialIdx = ++lastIndex,
            MainType = (int)MaterialMainType.COMMON,
            MaterialId = (int)Stone,
            MaterialEa = count,
        };
        Hero.Material.Add(stones.MaterialIdx, stones);
        return stones;
    }

    public long NextIndex() => ++lastIndex;

    // ---- Tables

    static void FillHeroes()
    {
        Tables.PC.AddToCollection(new()
        {
            m_uID = 1, m_uChangeTargetID = 1001, m_iDefaultAtk = 100, m_iDefaultDef = 50, m_iDefaultHp = 1000,
            m_fCriticalRate = 1200, m_fCriticalDamage = 1.5f, m_fAttackSpeed = 1,
            m_dicSkillTID = { [PCSkillSet.SKILL1_BASIC] = 100001, [PCSkillSet.DODGE] = 100002 },
            m_listPassiveSkillTIDRef = { 1, 3 }, m_listMaster1PassiveSkillTIDRef = { 4 },
        });
        Tables.PC.AddToCollection(new()
        {
            m_uID = 1001, m_uiChangeGuardianTIDRef = 1, m_szModelFile = "Guardian",
            m_dicSkillTID = { [PCSkillSet.SKILL1_BASIC] = 200001 },
        });
        for (var level = 1; level <= 60; level++)
            Tables.PCLevel.AddToCollection(new()
            {
                m_eLevelType = LevelType.CHARACTER, m_iLevel = level, m_iStamina = 100, m_iAttack = 2 * level,
                m_iDefence = level, m_iHealth = 20 * level,
            });
        Tables.PCLevel.AddToCollection(new() { m_eLevelType = LevelType.MASTER, m_iLevel = 1, m_iStamina = 200, m_iAttack = 500 });
        Fill(Tables.Guardian, new GuardianInfo { m_i1stChangeEnchant = 10, m_i1stAttack = 5, m_i1stDefense = 6, m_i1stHealth = 7, m_i2ndChangeEnchant = 20 });
        Fill(Tables.Skill,
            new() { m_uID = 100001, m_iLevelMax = 5, m_iLearnLv = 1, m_uNameStringTIDRef = 9 },
            new() { m_uID = 100002, m_iLevelMax = 1 },
            new() { m_uID = 200001, m_iLevelMax = 5, m_iLearnLv = 12, m_uNameStringTIDRef = 9 });
        Fill(Tables.SkillGrowth, new SkillGrowthInfo { m_uID = 100101, m_uSkillTIDRef = 100001, m_iSkillLv = 1 });
        PassiveSkillInfo Passive(PassiveSubType tier, OptionType option, int level) =>
            new() { m_ePassiveSubType = tier, m_eOption = option, m_iSkillLv = level, m_iLevelMax = 2 };
        Fill(Tables.PassiveSkill,
            Passive(PassiveSubType.BASE, OptionType.DEF_UP_PER, 1), Passive(PassiveSubType.BASE, OptionType.DEF_UP_PER, 2),
            Passive(PassiveSubType.BASE, OptionType.ATK_UP_PER, 1), Passive(PassiveSubType.MASTER1, OptionType.STUN_RES_UP_PER, 1),
            Passive(PassiveSubType.MASTER2, OptionType.EXP_UP_PER, 1), Passive(PassiveSubType.MASTER2, OptionType.EXP_UP_PER, 2));
        Fill(Tables.PatternSkill,
            new PatternSkillInfo { m_uPatternSkillTIDRef = 100001, m_iOpenLv = 12, m_uNameStringTIDRef = 9 });
    }

    static void FillGear()
    {
        Fill(Tables.ItemEquip,
            new() { m_uID = Sword, m_eEquipSlot = ItemEquipSlotType.WEAPON, m_eMainClass = InventoryType.WEAPON, m_uItemEnchantTIDRef = 5, m_uItemAttributeTIDRef = 7 },
            new() { m_uID = Mail, m_eEquipSlot = ItemEquipSlotType.ARMOR, m_eMainClass = InventoryType.ARMOR, m_uItemAttributeTIDRef = 7 },
            new() { m_uID = Ring, m_eEquipSlot = ItemEquipSlotType.RING, m_eMainClass = InventoryType.ACCESSORY });
        foreach (var share in new[] { 0, 0.1f, 0.2f })
            Tables.itemEnchant.AddContext(new() { m_uGroupID = 5, m_fAddOptionValue = share });
        Tables.itemAttribute.Collection.Add(7, new()
        {
            m_uID = 7, m_eAttribute = ItemAttribute.SET,
            m_Options =
            [
                new() { m_iNeedNum = 2, m_eOption = OptionType.ATK_UP_PER, m_fOptionValue = 0.1f },
                new() { m_iNeedNum = 3, m_eOption = OptionType.ATK_UP_PER, m_fOptionValue = 9 },
            ],
        });
        foreach (var option in Enum.GetValues<OptionType>().Skip(1))
            Tables.ItemOption.AddToCollection(new() { m_uID = (uint)option, m_eOption = option });
        Fill(Tables.ItemRunePage, new() { m_iOpenLevel = 1, m_iMaxSlot = 3 }, new() { m_iOpenLevel = 30 });
        Fill(Tables.ItemRune,
            new ItemRuneInfo { m_uID = Rune, m_uItemOptionTIDRef = (uint)OptionType.CRI_DMG_UP_PER, m_iRandomOptionNum = 1 });
        for (var slot = CoreSlotType.WEAPON; slot <= CoreSlotType.ACCESSORY; slot++)
            Tables.ItemCore.AddToCollection(new() { m_uID = Core + (uint)slot - 1, m_eCoreSlotType = slot });
        Fill(Tables.ItemCostume, new ItemCostumeInfo
        {
            m_uID = Hat, m_eEquipSlot = ItemEquipSlotType.COSTUME_HELMET, m_eMainClass = InventoryType.COS_ARMOR,
            m_eItemAttribute = ItemAttribute.SET, m_uItemCostumeAttributeTIDRef = 1,
        });
        Fill(Tables.ItemCostumeOption, new ItemCostumeOptionInfo { m_eOptionType = OptionType.SKILL_DMG_UP_PER });
        Fill(Tables.ItemCostumeAttribute, new ItemCostumeAttributeInfo
        {
            m_iNeedNum1 = 1, m_eOptionType1 = OptionType.GOLD_UP_PER, m_fOptionValue1 = 0.5f,
            m_iNeedNum2 = 2, m_eOptionType2 = OptionType.GOLD_UP_PER, m_fOptionValue2 = 9,
        });
    }

    static void FillCompanions()
    {
        Fill(Tables.FollowerBase, new FollowerBaseInfo { m_uID = Follower, m_uFollowerBuffTIDRef = 3 });
        Fill(Tables.FollowerBuff,
            new() { m_uGroupID = 3, m_eGrade = GradeType.GRADE_NORMAL, m_eOption = OptionType.MAX_HP_UP_PER, m_fValue = 0.1f },
            new() { m_uGroupID = 3, m_eGrade = GradeType.GRADE_MAGIC, m_eOption = OptionType.MAX_HP_UP_PER, m_fValue = 9 });
        Fill(Tables.PossessionBase, new PossessionInfo
        {
            m_uID = Spirit, m_uPCTIDRef = 2001, m_eGradeType = GradeType.GRADE_NORMAL, m_iAttack = 7, m_iDefence = 8,
            m_iHealth = 9, m_uPossessionAwakeTIDRef = 1,
        });
        Fill(Tables.PossessionAwake,
            new PossessionAwakeInfo { m_uGroupID = 1, m_iStep = 1, m_eAwakeOption = StatusType.HP, m_fAwakeOptionValue = 77 });
        Fill(Tables.SoulStone, new SoulStoneInfo { m_uID = 81 });
    }

    static void FillProgress()
    {
        Fill(Tables.Money,
            [.. Enum.GetValues<MoneyType>().Skip(1).Select(type => new MoneyInfo { m_uID = (uint)type, m_eMoneyType = type })]);
        Fill(Tables.Storage, new StorageInfo { m_uID = Stone });
        Fill(Tables.Battle, new() { m_eBattleType = BattleType.DUEL, m_iTicketMax = 5 },
            new() { m_eBattleType = BattleType.TEAM, m_iTicketMax = 5 });
        Fill(Tables.Quest,
            new() { m_eDivision = QuestDivision.DAILY, m_iClearValue = 10, m_bIsProgress = true, m_eRewardType = RewardType.MONEY, m_uRewardTIDRef = (uint)MoneyType.GOLD, m_iRewardValue = 100 },
            new() { m_eDivision = QuestDivision.GUILD, m_bIsProgress = true });
        Fill(Tables.MainQuest,
            new MainQuestInfo { m_iStep = 1, m_eRewardType1 = RewardType.MONEY, m_uRewardTIDRef1 = (uint)MoneyType.GOLD });
        Fill(Tables.RaidMission, new() { m_uGroupID = 1 }, new() { m_uGroupID = 1 });
        Fill(Tables.String, new StringContext { m_uID = 9, m_szData = "Whirl" });
    }
}
