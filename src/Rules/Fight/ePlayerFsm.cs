namespace Rules.Fight;

/// <summary>What a hero is doing. The numbers travel to other players.</summary>
public enum ePlayerFsm
{
    NIdle, BIdle, Run,
    INS, INSMainPre, INSMain, INSSub, INSDef, INSTagOut, INSTagIn,
    NAtkDash, NAtkDashAtk, NAtk1, NAtk2, NAtk3, NAtk4, NAtkTag,
    Dodge, Dead,
    Dmg, DmgKnockBack, DmgKnockBackStrong, DmgKnockDown, DmgKnockDownRot, DmgUp, DmgAir, DmgStun, Up,
    Victory, TagIn, TagOut, CutScene, Rage, INSPS, INSBlitz,
    Max,
}
