namespace Rules.Fight;

/// <summary>What can happen at a moment of a clip.</summary>
public enum eAniEventType
{
    Event_None,
    Event_MoveToTarget, Event_MoveUpDown, Event_MoveNode,
    Event_CamShake, Event_CamIn, Event_CamOut, Event_TimeScale, Event_Scale,
    Event_Attack, Event_Attack_OnlyDmg, Event_Attack_NoPush, Event_Attack_Dash, Event_Attack_Air, Event_Attack_Up, Event_Attack_PS,
    Event_Attack_KnockBack, Event_Attack_KnockBackStrong, Event_Attack_KnockDown, Event_Attack_KnockDownRot, Event_Attack_Grab,
    Event_NextSkill, Event_NextAttack, Event_NextAttack_Auto, Event_Pause,
    Event_Teleport, Event_TeleportNode, Event_Summon, Event_SummonNode, Event_MotionBlur, Event_FindTarget, Event_ChaseTarget,
    Event_VisibleWeapon, Event_Visible, Event_VisibleLoopEffect, Event_RadialBlur, Event_ShowSkillGuide, Event_PlayEventScene,
    Event_TagIn, Event_FireSoul, Event_UnBeatAble, Event_NoCollision, Event_AddHitDist, Event_AddHitAngle,
    Event_PlayMovie, Event_LoadTutorialScene, Event_ClippingPlanes, Event_LoadLobbyScene, Event_AnimationSpeed, Event_LobbyMoveSpeed,
    Event_Max,
}
