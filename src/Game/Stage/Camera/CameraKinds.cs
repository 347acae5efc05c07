namespace Game.Stage;

public enum eCameraState { Normal, Event, Pattern, Skill, StageClear, Anim, PVPStart, PVPEnd, Max }

/// <summary>What of an actor the camera follows: its object, or the point below its body, which leaps along.</summary>
public enum eCameraLookMode { GameObject, TPose, Max }

public enum eCameraTargetType { PC, Boss, NearestMonster, SceneObject }

public enum eShakeType { Normal, Critical, Critical2, Vertical, TransMode, Boss }
