using OvrinCommon;
using Rules.Tables;
using Server.Deeds;
using Server.Gear;
using Server.Web;
using GuardianStat = Rules.Model.GuardianStat;

namespace Server.MadeUp;

/// <summary>Gives a hero at once what others play for: for the made-up players, and for cheats.</summary>
static class Outfitter
{
    /// <summary>Puts a new piece of that grade in every slot of a preset, which becomes the chosen one.</summary>
    public static void Dress(Call call, GradeType grade, int preset, int enchantLevel = 0)
    {
        var hero = call.Hero;
        hero.SelectPresetId = preset;
        foreach (var old in hero.ItemInventory.Values)
        {
            old.PreSetBit &= ~preset;
            old.Equipped = old.PreSetBit != 0;
        }
        var slots = Tables.ItemEquip.Collection.Values
            .Where(row => row.m_eGrade == grade && row.m_eCodexLineType != CodexLineType.NONE)
            .Where(row => IsFor(call, row.m_eCharacter))
            .GroupBy(row => row.m_eEquipSlot);
        foreach (var row in slots.Select(slot => Any(call, slot)))
        {
            var item = Bag.Put(call, Things.Item(call, row.m_uID));
            item.PreSetBit = preset;
            item.Equipped = true;
            var mostLevels = Tables.itemEnchant.FindLevel(row.m_uItemEnchantTIDRef, 0)?.m_iMaxLevel ?? 0;
            item.Level = Math.Min(enchantLevel, mostLevels);
        }
    }

    /// <summary>Puts a whole set of costumes on a hero that wears none.</summary>
    public static void Disguise(Call call, GradeType grade)
    {
        var sets = Tables.ItemCostume.Collection.Values
            .Where(row => IsFor(call, row.m_eCharacter) && row.m_eGrade == grade)
            .GroupBy(row => row.m_uItemCostumeAttributeTIDRef);
        foreach (var row in Any(call, sets).DistinctBy(row => row.m_eEquipSlot))
        {
            var costume = Bag.Put(call, Things.Costume(call, row.m_uID));
            costume.Equipped = true;
            call.Hero.EquippedCostumeList.Add(costume.CostumeIdx);
        }
    }

    /// <summary>Puts a core in each slot of a hero that wears none.</summary>
    public static void SetCores(Call call, int level)
    {
        level = Math.Min(level, GuardianStat.LastLevel);
        var slots = Tables.ItemCore.Collection.Values
            .Where(row => IsFor(call, row.m_eCharacter))
            .GroupBy(row => row.m_eCoreSlotType);
        foreach (var core in slots.Select(slot => Bag.Put(call, Things.Core(call, Any(call, slot).m_uID))))
        {
            core.Equipped = true;
            core.Level = level;
        }
        call.Hero.WeaponCoreLevelMax = call.Hero.ArmorCoreLevelMax = call.Hero.AccessoryCoreLevelMax = level;
    }

    /// <summary>Opens the pages of the hero's level and fills them, if it has set no runes.</summary>
    public static void SetRunes(Call call, GradeType grade)
    {
        foreach (var row in Tables.ItemRunePage.Collection.Values)
            if (row.m_iOpenLevel <= call.Hero.Level && row.m_uID > call.Hero.RunepageList.Count)
                Runes.Open(call, row);
        foreach (var page in call.Hero.RunepageList.Values)
        {
            var group = Tables.ItemRunePage.Collection[(uint)page.RunePageId].m_uItemRuneSlotTIDRef;
            foreach (var slot in Tables.ItemRuneSlot.Collection.Values.Where(slot => slot.m_uGroupID == group))
            {
                var fitting = Tables.ItemRune.Collection.Values
                    .Where(row => row.m_eGrade == grade && row.m_eEquipSlot == slot.m_eSlotType);
                if (call.Random.Pick(fitting, _ => 1) is not { } row)
                    continue;
                var rune = Bag.Put(call, Things.Rune(call, row.m_uID));
                rune.Equipped = true;
                rune.EquippedPageIdx = page.RunePageIdx;
                rune.EquippedSlot = slot.m_iSlotSequence;
            }
        }
    }

    /// <summary>Gives any follower to a hero that has none.</summary>
    public static void FindFollower(Call call, GradeType grade)
    {
        var follower = new Follower
        {
            FollowerIdx = call.NextIndex(), FollowerId = (int)Any(call, Tables.FollowerBase.Collection.Values).m_uID,
            Grade = (int)grade, Equipped = true,
        };
        call.Hero.FollowerList.Add(call.Hero.EquipFollowerIdx = follower.FollowerIdx, follower);
    }

    /// <summary>Teaches all skills that the hero's level allows, books or no books.</summary>
    public static void LearnSkills(Call call)
    {
        foreach (var skill in call.Hero.ActiveSkillList.Concat(call.Hero.CreatureSkillList))
            if (skill.SkillLevel == 0 && Levels.RowOf(skill)?.m_iLearnLv <= call.Hero.Level)
                skill.SkillLevel = 1;
    }

    /// <summary>Spends the hero's points on its own skills, in turns.</summary>
    public static void RaiseSkills(Call call)
    {
        var hero = call.Hero;
        for (var before = -1; before != hero.InvestedSkillPoint;)
        {
            before = hero.InvestedSkillPoint;
            foreach (var skill in hero.ActiveSkillList.Where(skill => skill.SkillLevel > 0))
            {
                if (!Tables.SkillGrowth.Collection.TryGetValue((uint)skill.SkillId, out var level))
                    continue; // a dodge stays as it is
                var next = Tables.SkillGrowth.FindNextLevelInfo(level.m_uID)!;
                if (level.m_iConsumeSkillPoint <= hero.HaveSkillPoint && next.m_iSkillLv > skill.SkillLevel)
                    Companions.Skills.Invest(call, skill, level.m_iConsumeSkillPoint, next);
            }
        }
    }

    /// <summary>Clears so many stages of the story.</summary>
    public static void SetStory(Call call, int stages)
    {
        call.Hero.ScenarioState.Clear();
        call.Hero.ScenarioState.AddRange(Tables.Scenario.Collection.Keys.Order().Take(stages).Select(id => (int)id));
        call.Hero.LatestScenarioId = call.Hero.ScenarioState.LastOrDefault();
    }

    /// <summary>Clears so many stages of Zarn with all stars: the easiest first, and hell last.</summary>
    public static void SetZarn(Call call, int stages)
    {
        const int stars = 3;
        var hero = call.Hero;
        var order = Tables.Zarn.Collection.Values
            .OrderBy(row => (row.m_eModeType, row.m_eZarnLevel, row.m_eZarnCategory, row.m_iLevel));
        foreach (var row in order.Take(stages))
        {
            var id = (int)row.m_uID;
            var region = hero.ZarnCategoryInfo[(int)row.m_eZarnCategory];
            var counts = row.m_eModeType == ModeType.ZARN_HELL ? region.HellStarList : region.NormalStarList;
            counts[(int)row.m_eZarnLevel - 1] += stars - (hero.ZarnStageInfoMap.GetValueOrDefault(id)?.Star ?? 0);
            hero.ZarnStageInfoMap[id] = new() { ZarnId = id, Star = stars };
        }
    }

    static bool IsFor(Call call, CharacterConstant wearer) =>
        wearer == (CharacterConstant)call.Hero.HeroId || wearer == CharacterConstant.ALL;

    static T Any<T>(Call call, IEnumerable<T> choices) where T : class => call.Random.Pick(choices, _ => 1)!;
}
