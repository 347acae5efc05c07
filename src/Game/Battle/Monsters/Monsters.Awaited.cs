using System.Numerics;
using Engine.Core;

namespace Game.Battle;

// What the registry calls of monsters and missiles before those are there. Whoever brings them takes this file out.
public sealed class BasicMissileInfo
{
    public Vector3 v3StartPos, v3DestPos, v3Forward;
    public GameObject? goOwner, goOwnerDummy, goTarget;
    public uint uiUnitCode, uiSkillCode;
    public float fDelayTime, fProjectileTime, fHitDelayTime, fExpResScale, fExpTime, fReExpTime, fDecalScale, fDecalTime, fSkillScope = 7;
    public eInputType eInputEventType;
    public int iSkillSequence, iNatkSequence;

    public BasicMissileInfo Copy() => (BasicMissileInfo)MemberwiseClone();
}

public class LauncherMovement : Component
{
    public void SetID(long id) { }
    public void SetMissileInfo(uint row, GameObject owner, string looks) { }
    public virtual void LaunchMissile(uint row, BasicMissileInfo shot) { }
}

static class AwaitedMonster
{
    extension(MonsterLifeObject mob)
    {
        public void SetInfo(long serial, uint unit, eSpawnType clip) { }
        public void SetSpecialMonsterInfo(int index, OvrinCommon.SpecialMonsterReward? reward) { }
        public void PlayRaidOverEvent() { }
        public void SetNPCNavMeshOpen() { }
        public void SetNPCNavMeshClose() { }
        public void SetPhaseInfo(int phase, bool isForced) { }
    }
}
