using OvrinCommon;
using Rules.Tables;
using Server.Web;

namespace Server.Deeds;

/// <summary>
/// Experience, and what levels bring. A hero at the last level earns it for the master level of the account.
/// </summary>
static class Levels
{
    public static int Last => Tables.PCLevel.GetMaxLv(LevelType.CHARACTER);

    public static int LastMaster => Tables.PCLevel.GetMaxLv(LevelType.MASTER);

    public static void Gain(Call call, long exp)
    {
        var hero = call.Hero;
        var user = call.User;
        if (hero.Level >= Last)
        {
            user.CumulativeExp += exp;
            var level = Math.Max(1, user.MasterLevel);
            (user.MasterLevel, user.MasterExp) = Climb(call, LevelType.MASTER, level, user.MasterExp + exp);
        }
        else
        {
            hero.CumulativeExp += exp;
            (hero.Level, hero.Exp) = Climb(call, LevelType.CHARACTER, hero.Level, hero.Exp + exp);
            OpenSkills(hero);
        }
        if (hero.Level >= Last && user.MasterLevel == 0)
            user.MasterLevel = 1;
        Progress.Reach(call, AchieveType.LEVEL_UP, hero.Level);
    }

    /// <summary>Gives a hero just the experience that it takes to reach a level. None falls.</summary>
    public static void RiseTo(Call call, int level, int masterLevel = 0)
    {
        while (call.Hero.Level < Math.Min(masterLevel > 0 ? Last : level, Last))
            Gain(call, Needed(LevelType.CHARACTER, call.Hero.Level) - call.Hero.Exp);
        while (call.User.MasterLevel < Math.Min(masterLevel, LastMaster))
            Gain(call, Needed(LevelType.MASTER, Math.Max(1, call.User.MasterLevel)) - call.User.MasterExp);
    }

    /// <summary>The row of what a hero's skill does.</summary>
    public static SkillInfo? RowOf(ActiveSkill skill) => Tables.Skill.Collection.GetValueOrDefault(
        Tables.SkillGrowth.Collection.GetValueOrDefault((uint)skill.SkillId)?.m_uSkillTIDRef ?? (uint)skill.SkillId);

    static long Needed(LevelType type, int level) => Tables.PCLevel.GetPCLevelInfo(type, level)!.m_uiNextExp;

    /// <summary>Works experience into levels. Each new one brings its skill points, and fills the stamina up.</summary>
    static (int Level, long Exp) Climb(Call call, LevelType type, int level, long exp)
    {
        var last = Tables.PCLevel.GetMaxLv(type);
        while (level < last && exp >= Needed(type, level))
        {
            exp -= Needed(type, level++);
            var reached = Tables.PCLevel.GetPCLevelInfo(type, level)!;
            Wallet.Add(call.User, call.Hero, MoneyType.SKILL_POINT, reached.m_iAddGrowlPoint);
            call.Hero.Stamina = Math.Max(call.Hero.Stamina, reached.m_iStamina);
        }
        if (level >= last)
            exp = type == LevelType.MASTER ? Needed(type, last) : 0; // the bar of the last master level stays full
        return (level, exp);
    }

    /// <summary>Those that come with their level alone; others are learned from books, or bought.</summary>
    static void OpenSkills(Hero hero)
    {
        foreach (var skill in hero.ActiveSkillList.Concat(hero.CreatureSkillList))
            if (skill.SkillLevel == 0 && RowOf(skill) is { m_iLearnMaterialNum: 0 } row && row.m_iLearnLv <= hero.Level)
                skill.SkillLevel = 1;
        foreach (var skill in hero.PatternSkillList)
        {
            var row = Tables.PatternSkill.GetPatternSkillInfo((uint)skill.SkillId, skill.SkillLevel);
            skill.Activated |= row is { m_bisBuy: false } && row.m_iOpenLv <= hero.Level;
        }
    }
}
