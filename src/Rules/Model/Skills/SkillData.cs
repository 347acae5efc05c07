/*
 * Sorts skills by database group, screen tab and owner, using pure lookups that keep no state.
 * PassiveSkill takes its group and tab from here. Values that no case covers fall to None or NONE
 * instead of throwing. An owner can also be read from a template id by whole division: 312345
 * gives 3, a hero, while 7 or more gives NONE.
 */
using Rules.Tables;

namespace Rules.Model;

/// <summary>Where skills belong.</summary>
public static class SkillData
{
    /// <summary>A skill's id is so many times the number of its owner and a rest.</summary>
    const uint IdsPerOwner = 100000;

    public enum DbType
    {
        None = 0,
        Active = 1,
        Creature = 2,
        Passive = 3,
        Master1 = 4,
        Master2 = 5,
    }

    /// <summary>Tabs of the skill screen.</summary>
    public enum TabType
    {
        /// <summary>
        /// Below zero because 0 is a real tab; an unset TabType therefore means Active1, not None.
        /// </summary>
        None = -1,
        Active1 = 0,
        Active2 = 1,
        Unique = 2,
        Passive1 = 3,
        Passive2 = 4,
        Rage = 5,
        Escape = 6,
    }

    /// <summary>What a player can do with a skill next.</summary>
    public enum GrowthState
    {
        Unusable = 0,
        Acquirable = 1,
        Upgradable = 2,
        Upgraded = 3,
        Transcendible = 4,
        Transcended = 5,
    }

    public static DbType FindDbType(PassiveSubType subType) => subType switch
    {
        PassiveSubType.BASE => DbType.Passive,
        PassiveSubType.MASTER1 => DbType.Master1,
        PassiveSubType.MASTER2 => DbType.Master2,
        _ => DbType.None,
    };

    /// <summary>
    /// The passive tier counts only when the character type is NONE; for HERO and SPIRIT it is
    /// ignored.
    /// </summary>
    public static DbType FindDbType(CharacterType chrType, PassiveSubType passiveSubType) => chrType switch
    {
        CharacterType.HERO => DbType.Active,
        CharacterType.SPIRIT => DbType.Creature,
        CharacterType.NONE => FindDbType(passiveSubType),
        _ => DbType.None,
    };

    /// <summary>
    /// Undoes FindDbType only for Active and Creature; the three passive groups all give NONE, so
    /// the tier is lost.
    /// </summary>
    public static CharacterType FindOwnerType(DbType dbType) => dbType switch
    {
        DbType.Active => CharacterType.HERO,
        DbType.Creature => CharacterType.SPIRIT,
        _ => CharacterType.NONE,
    };

    /// <summary>Heroes have the odd numbers, their creatures the even ones.</summary>
    public static CharacterType FindOwnerType(uint templateId) => (templateId / IdsPerOwner) switch
    {
        1 or 3 or 5 => CharacterType.HERO,
        2 or 4 or 6 => CharacterType.SPIRIT,
        _ => CharacterType.NONE,
    };

    /// <summary>
    /// The ranges compare numbers, so the members from BASIC to LINK2 of each skill must stay
    /// contiguous in PCSkillSet.
    /// </summary>
    public static TabType FindSkillTabType(PCSkillSet set) => set switch
    {
        >= PCSkillSet.SKILL1_BASIC and <= PCSkillSet.SKILL1_LINK2 => TabType.Active1,
        >= PCSkillSet.SKILL2_BASIC and <= PCSkillSet.SKILL2_LINK2 => TabType.Active2,
        PCSkillSet.UNIQUE_BASIC or PCSkillSet.UNIQUE_LINK => TabType.Unique,
        PCSkillSet.DODGE or PCSkillSet.DEFENCE => TabType.Escape,
        _ => TabType.None,
    };

    public static TabType FindSkillTabType(PassiveType type) => type switch
    {
        PassiveType.ATTACK => TabType.Passive1,
        PassiveType.DEFENCE => TabType.Passive2,
        _ => TabType.None,
    };
}
