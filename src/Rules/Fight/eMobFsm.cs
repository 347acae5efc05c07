namespace Rules.Fight;

/// <summary>What a monster is doing. INS is a skill, Dmg the reaction to a hit. The numbers travel in live matches.</summary>
public enum eMobFsm
{
    NIdle, BIdle, Spawn, Run, NAtk, Escape, Dead, INSRun, INS, INSPre, INSPreLoop, BossCam,
    DmgStun, Dmg, DmgKnockBack, DmgKnockBackStrong, DmgKnockDown, DmgKnockDownRot, DmgDown, DmgUp, DmgUpStrong, DmgAir, DmgGrab,
    Up, Down, WalkL, WalkR, WalkB, Cutscene, Fear, Teleport, RunBack,
    Max,
}
