using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>
/// Which input leads a hero from which state to which. What isn't listed is dropped, so a weaker hit never cuts a stronger one
/// short. A state may hold an input back for a reason of its own before it looks here.
/// </summary>
public static class PlayerTransitions
{
    static readonly ePlayerFsm[] idle = [NIdle, BIdle];
    static readonly ePlayerFsm[] strikes = [NAtkDashAtk, NAtk1, NAtk2, NAtk3, NAtk4];

    /// <summary>Free to do anything else, and open to any hit.</summary>
    static readonly ePlayerFsm[] free = [.. idle, Run, NAtkDash, .. strikes];

    /// <summary>Hurt, but on its feet.</summary>
    static readonly ePlayerFsm[] shaken = [Dmg, DmgStun, Up];

    static readonly ePlayerFsm[] thrown = [DmgKnockBack, DmgKnockBackStrong, DmgKnockDown, DmgKnockDownRot, DmgUp, DmgAir];
    static readonly ePlayerFsm[] skills = [INS, INSDef, INSPS, INSBlitz];

    static readonly (eInputType Input, ePlayerFsm To, ePlayerFsm[] From)[] rules =
    [
        // Stick and buttons
        (ePadRunToDir, Run, idle),
        (ePadCenter, BIdle, [Run]),
        (ePadNAtkClick, NAtkDash, [.. idle, Run]),
        (ePadDodgeClick, Dodge, [.. free, INS]),
        (ePadSkillDefClick, INSDef, [.. idle, Run, .. strikes]),
        (ePadSkillClick, INS, free),
        (ePadSkillMainClick, INSMainPre, free),
        (ePadBlitzAttackClick, INSBlitz, free),
        (ePadRageModeClick, Rage, free),
        (ePadTagClick, TagOut, free),

        // Orders
        (eTagIn, TagIn, idle),
        (eINSTagIn, INSTagIn, idle),
        (eSkillSub, INSSub, idle),
        (eNatkTag, NAtkTag, idle),
        (eForceBIdle, BIdle, [Run, Dodge, NAtkDash, .. skills]),
        (eVictory, Victory, [.. free, Dodge, .. skills, DmgKnockBack, DmgKnockDown, DmgKnockDownRot, DmgStun, Up]),
        (eDead, Dead, [.. free, Dodge, .. skills, .. shaken, .. thrown, Rage, Victory]),
        (eRebirth, BIdle, [Dead]),

        // Being hit
        (eSDamageStun, DmgStun, [.. free, INSDef, Rage, Up]),
        (eSDamageStopStun, BIdle, [DmgStun]),
        (eDamageNatk, Dmg, [.. free, .. shaken]),
        (eDamageAir, Dmg, [.. free, .. shaken]),
        (eDamageNatk, DmgAir, [DmgUp, DmgAir]),
        (eDamageAir, DmgAir, [DmgUp, DmgAir]),
        (eDamageKnockBack, DmgKnockBack, [.. free, INSDef, .. shaken, DmgKnockBack, DmgUp]),
        (eDamageKnockBackStrong, DmgKnockBackStrong, [.. free, INS, INSDef, .. shaken, DmgKnockBack, DmgKnockDown, DmgUp, DmgAir]),
        (eDamageKnockDown, DmgKnockDown, [.. free, INSDef, .. shaken, DmgKnockBack, DmgAir]),
        (eDamageKnockDownRot, DmgKnockDownRot, [.. free, INSDef, .. shaken, DmgKnockBack, DmgAir]),
        (eDamageUp, DmgUp, [.. free, INSDef, .. shaken, DmgKnockBack, DmgKnockDown, DmgUp, DmgAir]),
    ];

    /// <summary>What is possible as well once the clip has said that its main part is over.</summary>
    static readonly (eInputType Input, ePlayerFsm To, ePlayerFsm[] From)[] lateRules =
    [
        (ePadRunToDir, Run, [.. strikes, Dodge, INS, INSPS, INSBlitz, INSMain, TagIn, Rage]),
        (ePadSkillDefClick, INSDef, [INS, INSBlitz]),
        (ePadSkillClick, INS, [INSMain, TagIn]),
    ];

    static readonly ePlayerFsm?[,] always = Index(rules), late = Index(lateRules);

    /// <param name="isLate">The main part of the state's clip is over.</param>
    public static ePlayerFsm? Find(ePlayerFsm from, eInputType input, bool isLate) =>
        always[(int)from, (int)input] ?? (isLate ? late[(int)from, (int)input] : null);

    static ePlayerFsm?[,] Index((eInputType Input, ePlayerFsm To, ePlayerFsm[] From)[] list)
    {
        var table = new ePlayerFsm?[(int)ePlayerFsm.Max, (int)eInputType.Max];
        foreach (var (input, to, states) in list)
            foreach (var from in states)
                table[(int)from, (int)input] = to;
        return table;
    }
}
