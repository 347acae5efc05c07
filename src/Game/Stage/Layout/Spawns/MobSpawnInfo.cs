using Engine.Core;

namespace Game.Stage;

/// <summary>The point of a monster that belongs to a fight.</summary>
public sealed class MobSpawnInfo : SpawnPoint
{
    /// <summary>Seconds after its phase began.</summary>
    public float m_fDelay;

    /// <summary>The route that it follows.</summary>
    public GameObject? MonsterAutoPath;

    /// <summary>The hero can take its body when it has fallen.</summary>
    public bool m_bSpiritAbleMob;

    // The dungeon sets these for a monster that carries something.
    public int m_iSpecialSpawnIdx;
    public OvrinCommon.SpecialMonsterReward? m_cSpecialRewardInfo;
}
