using static Rules.Fight.eAniEventType;
using static Rules.Fight.eAniName;
using static Rules.Fight.eInputType;

namespace Rules.Fight;

/// <summary>How clips are named, and what their events mean.</summary>
public static class Motions
{
    /// <summary>
    /// The skill that a chain ends with when the partner takes it over, and nothing else has been chosen for that.
    /// </summary>
    public const uint PlainPatternSkill = 100100;

    /// <summary>The ending of a clip's name.</summary>
    public static string GetAniSuffix(eAniName slot) => slot switch
    {
        eNATK_DASH => "_DASH",
        eINS_PRE_LOOP => "_INS_PRE_L",
        eINS_MAIN_PRE => "_INS_M_PRE",
        eINS_MAIN => "_INS_M",
        eINS_SUB => "_INS_S",
        eINS_DEF => "_DEF",
        eINS_DOD => "_DOD",
        eTAGIN => "_TAG_IN",
        eTAGOUT => "_TAG_OUT",
        eWALKL => "_WALK_L",
        eWALKR => "_WALK_R",
        eWALKB => "_WALK_B",
        eBOSS_CAM => "_CAM",
        >= eINSPS1 and <= eINSPS201 => string.Concat("_INS_", slot.ToString().AsSpan("eINS".Length)),
        _ => string.Concat("_", slot.ToString().AsSpan(1)),
    };

    public static bool IsAttackEvent(eAniEventType kind) => kind is >= Event_Attack and <= Event_Attack_Grab;

    /// <summary>What its states are told of an event of its clip.</summary>
    public static eInputType GetInputTypeFromEventType(eAniEventType eEventType) => eEventType switch
    {
        Event_Attack => eEventNatk,
        Event_Attack_OnlyDmg => eEventOnlyDmg,
        Event_Attack_NoPush => eEventAirAtk,
        >= Event_Attack_Dash and <= Event_Attack_Grab => eEventDashAtk + (eEventType - Event_Attack_Dash),
        Event_NextSkill => eEventNextSkill,
        Event_NextAttack => eEventNextNatk,
        Event_NextAttack_Auto => eEventNextNatkAuto,
        Event_Pause => eEventPause,
        Event_TagIn => eEventTagIn,
        _ => eNull,
    };

    /// <summary>The same kind of blow, dealt by a skill.</summary>
    public static eInputType GetSkillInputType(eInputType eInputEventType) =>
        eInputEventType is >= eEventNatk and <= eEventGrab ? eEventSkill + (eInputEventType - eEventNatk) : eNull;
}
