using Engine.Core;
using Engine.Space;
using Game.Battle;

namespace Game.Stage;

/// <summary>Who sets off a trigger: the hero, somebody who is escorted, a boss, or the first two together.</summary>
public enum eTriggerMode { Player, NPC, Monster, PlayerNPC }

/// <summary>A volume that does something once, when those whom it waits for have come. No boss sets it off.</summary>
public abstract class OneTimeTrigger : Component
{
    public eTriggerMode m_eTriggerMode;

    bool m_bHitPlayer, m_bHitNPC, m_bPlayed;

    protected abstract void Fire();

    protected override void OnTriggerEnter(Collider other)
    {
        m_bHitPlayer |= Actors.IsMainPlayer(other.GameObject);
        m_bHitNPC |= other.Get<MonsterLifeObject>() is { } mob && mob.IsNpcObject();
        if (m_bPlayed || !(m_eTriggerMode switch
        {
            eTriggerMode.Player => m_bHitPlayer,
            eTriggerMode.NPC => m_bHitNPC,
            eTriggerMode.PlayerNPC => m_bHitPlayer && m_bHitNPC,
            _ => false,
        }))
            return;
        m_bPlayed = true;
        Fire();
    }
}

/// <summary>Wakes the monsters that the fight above it has put up blind.</summary>
public class MonsterSightRecovery : OneTimeTrigger
{
    protected override void Fire() => Transform.Parent?.Get<SpawnMonster>()?.ResetMonsterSight();
}

public sealed class BossSightRecovery : MonsterSightRecovery;
