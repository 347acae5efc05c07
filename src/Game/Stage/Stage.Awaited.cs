using Engine.Core;

// What stages call of actors and screens before those are there. Whoever brings one takes it out here.
// Real members go before these.
namespace Game.Stage
{
    using Game.Battle;

    static class Awaited
    {
        extension(MonsterLifeObject mob)
        {
            public void SetPlayerNavMeshLayerOpen(eFenceLayer layer) { }
            public void SetPlayerNavMeshLayerClose(eFenceLayer layer) { }
            public bool SpiritAbleMob { set { } }
            public SpawnMonster? m_cSpawnMonster { set { } }
            public MobSpawnInfo? m_cMobSpawnInfo { get => null; set { } }
            public BrokenObjectInfo? m_cBrokenObjectInfo { get => null; set { } }
            public void ReSetSightRangeInfo(float range) { }
            public void SetForceBroken(float height) { }
        }
    }
}
