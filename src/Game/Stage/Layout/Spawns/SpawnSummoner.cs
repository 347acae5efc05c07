using System.Numerics;
using Engine.Core;
using Game.Render;
using Rules.Tables;

namespace Game.Stage;

/// <summary>Points at which a monster calls others up. Its clips ask for the object by its name.</summary>
public sealed class SpawnSummoner : Component
{
    /// <summary>Fans the points out before whoever calls, to the left and right in turn.</summary>
    public void ReSetNodePosRot(GameObject goOwner, float fDist)
    {
        Transform.Position = goOwner.Transform.Position;
        var ahead = goOwner.Transform.Forward;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var angle = (i % 2 == 1 ? 90f : -90f) / Transform.ChildCount * (1 + i / 2);
            var point = Transform.GetChild(i);
            point.Position = Transform.Position + Vector3.Transform(ahead, Angles.Yaw(angle)) * fDist;
            point.Rotation = Angles.Towards(ahead);
        }
    }

    /// <param name="bRand">At one of the points only.</param>
    public void StartSpawn(bool bRand)
    {
        var points = GameObject.GetAllBelow<SumSpawnInfo>();
        if (!bRand)
            points.ForEach(point => point.Spawn());
        else if (points.Count > 0)
            points[Dice.Range(0, points.Count)].Spawn();
    }

    public void PreLoadPlayer() =>
        GameObject.GetAllBelow<SumSpawnInfo>().ForEach(point => Actors.PreloadMobResources(point.m_uMobID));
}

/// <summary>The point of a monster that is called up, and that no fight counts.</summary>
public sealed class SumSpawnInfo : SpawnPoint
{
    public float m_fDelay;

    /// <summary>The route that it follows.</summary>
    public GameObject? m_goAutoPath;

    public static bool CanBeCalled(MonsterType type) =>
        type is MonsterType.NPC_NORMAL_MONSTER or MonsterType.SUMMON_MONSTER or MonsterType.TRAP_MONSTER;

    public void Spawn() => After(m_fDelay, Create);

    void Create()
    {
        if (Tables.Monster.GetMonsterResInfo(m_uMobID) is not { } row || !CanBeCalled(row.m_eMonsterType))
        {
            VezLogManager.Warning("Mob Summon Fail - MonsterType Check : MobID {0}", m_uMobID);
            return;
        }
        if (VezSpawnManager.Instance.m_bKillBoss || Transform.CreateMonster(m_uMobID, m_eSpawnAniType) is not { } mob)
            return;
        if (m_goAutoPath)
            mob.InitAutoPathMode(m_goAutoPath.Name);
        if (Enum.TryParse<eCommonEffect>(row.m_szSummonEffect, out var effect) && row.m_szSummonEffect != "0")
            VezEffectManager.Instance.PlayEffectCommonRef(effect, mob.GameObject, row.m_szSummonEffect);
    }
}
