using System.Numerics;
using Engine.Core;
using Game.Stage;
using Game.Tables;

// What stages call of actors and screens before those are there. Whoever brings one takes it out here.
namespace Game.Battle
{
    public enum eSpawnType { None, Spawn1, Spawn2 }

    public enum eStageType { eNormal, eRandomMap, eRandomGroup, eGuard, eDefence, eOffence, eTrace, eKill, eZarn, ePvP, eArenaPVP }

    public static class Dice
    {
        public static int Range(int from, int to) => Random.Shared.Next(from, to);
    }

    public sealed class VezStageManager : App.MonoSingleton<VezStageManager>
    {
        public eStageType CurStageType => default;
        public GameObject? StartPoint => null;
        public bool EndStage => false;
        public SectorInfo? InitStage() => null;
        public void CheckEndStageMode() { }
        public void SetStartPointObject(GameObject start) { }
        public GameObject? GetEventScene(string name) => null;
        public Transform? GetStartEventPoint() => null;
        public Transform? GetEndEventPoint() => null;
    }
}

// Real members go before these.
namespace Game.Stage
{
    using Game.Battle;

    static class Awaited
    {
        extension(VezPlayerManager actors)
        {
            public bool IsTargetsWithTag { set { } }
            public List<MonsterLifeObject> GetMonsterWithType(MonsterType type, bool dead) => [];
            public GameObject? CreateMonster(long serial, uint id, Vector3 place, Quaternion turn, eSpawnType ani, bool isNet) => null;
            public bool IsMainPlayer(GameObject go) => false;
            public bool IsBossAlive() => false;
            public void RemoveMonsterTargeting() { }
            public void SetForceBIdleStatePlayer() { }
            public void ResetMonsterSight(long serial) { }
            public void PreloadMobResources(uint id) { }
            public void SetShadowReceive(bool isSo) { }
            public void SetMipMapBias(float bias) { }
        }

        extension(VezSpawnManager spawns)
        {
            public bool m_bKillBoss => false;
            public uint GetNextSerialID() => 0;
            public void SetBossuID(uint id) { }
            public bool PreloadMonster(List<SpawnMonster> fights) => true;
        }

        extension(BaseLifeObject actor)
        {
            public long SerialID => 0;
            public float ObjectScale { set { } }
            public bool IsTargetingAbleObject() => true;
            public bool IsNatkAbleObject() => true;
            public void InitAutoPathMode(string name) { }
            public void SetPlayerNavMeshLayerOpen(eFenceLayer layer) { }
            public void SetPlayerNavMeshLayerClose(eFenceLayer layer) { }
        }

        extension(MonsterLifeObject mob)
        {
            public bool SpiritAbleMob { set { } }
            public SpawnMonster? m_cSpawnMonster { set { } }
            public MobSpawnInfo? m_cMobSpawnInfo { set { } }
            public BrokenObjectInfo? m_cBrokenObjectInfo { get => null; set { } }
            public bool IsNpcObject() => false;
            public bool IsBossMonster() => false;
            public void ReSetSightRangeInfo(float range) { }
            public void SetForceBroken(float height) { }
        }
    }
}
