namespace Rules.Fight;

/// <summary>What an actor's states are told. The numbers travel in live matches.</summary>
public enum eInputType
{
    eNull,

    // The player's hands.
    ePadRunToDir, ePadCenter, ePadWalkToDir, ePadNAtkClick, ePadDodgeClick, ePadSkillDefClick, ePadSkillClick, ePadSkillRelease,
    ePadSkillMainClick, ePadTagClick, ePadLinkTagSkillClick, ePadBlitzAttackClick, ePadRageModeClick,

    // Orders.
    eTagIn = 14, eINSTagIn, eBossCam, eDead, eEscape, eRebirth, eForceBIdle, eVictory, eSkillSub, eNatkTag,

    // Conditions that begin and end.
    eSDamageFreeze = 24, eSDamageStun, eSDamageStopFreeze, eSDamageStopStun,

    // How to take a hit.
    eDamageNatk = 28, eDamageSkill, eDamageUp, eDamagePS, eDamageAir, eDamageDownAtk, eDamageKnockBack, eDamageKnockBackStrong,
    eDamageKnockDown, eDamageKnockDownRot, eDamageGrab,
    eDamageSkillUp = 39, eDamageSkillPS, eDamageSkillAir, eDamageSkillDownAtk, eDamageSkillKnockBack, eDamageSkillKnockBackStrong,
    eDamageSkillKnockDown, eDamageSkillKnockDownRot, eDamageSkillGrab,

    // Blows of the clip that plays, and the same when a skill deals them.
    eEventNatk = 48, eEventOnlyDmg, eEventDashAtk, eEventAirAtk, eEventUpAtk, eEventPSAtk, eEventKnockBack, eEventKnockBackStrong,
    eEventKnockDown, eEventKnockDownRot, eEventGrab,
    eEventSkill = 59, eEventSkillOnlyDmg, eEventSkillDashAtk, eEventSkillAirAtk, eEventSkillUpAtk, eEventSkillPSAtk, eEventSkillKnockBack,
    eEventSkillKnockBackStrong, eEventSkillKnockDown, eEventSkillKnockDownRot, eEventSkillGrab,

    // Other moments of the clip.
    eEventNextNatk = 70, eEventNextNatkAuto, eEventNextSkill, eEventPause, eEventTagIn, eEventRunBack,

    Max,
}
