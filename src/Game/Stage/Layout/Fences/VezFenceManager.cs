using System.Collections;
using Engine.Core;
using Game.App;
using Game.Battle;

namespace Game.Stage;

/// <summary>The bit of the ground's area that a fence shuts.</summary>
public enum eFenceLayer
{
    Fence1 = 1 << 3, Fence2 = 1 << 4, Fence3 = 1 << 5, Fence4 = 1 << 6, Fence5 = 1 << 7, Fence6 = 1 << 8, Fence7 = 1 << 9, Fence8 = 1 << 10,
    Fence9 = 1 << 11, Fence10 = 1 << 12, Fence11 = 1 << 13, Fence12 = 1 << 14, Fence13 = 1 << 15, Fence14 = 1 << 16, Fence15 = 1 << 17,
    Fence16 = 1 << 18, Fence17 = 1 << 19, Fence18 = 1 << 20, Fence19 = 1 << 21, Fence20 = 1 << 22, Fence21 = 1 << 23, Fence22 = 1 << 24,
    Fence23 = 1 << 25, Fence24 = 1 << 26, Fence25 = 1 << 27, Fence26 = 1 << 28, Fence27 = 1 << 29, Fence28 = 1 << 30, Fence29 = 1 << 31,
}

/// <summary>Shuts hero and monsters in while they fight. A shut fence is ground that they may not step on.</summary>
public sealed class VezFenceManager : MonoSingleton<VezFenceManager>
{
    const float SecondsToReset = 2.7f;

    // Those that fights shut and open, and those that stay shut.
    readonly Dictionary<eFenceLayer, FenceAnimation> m_dictOpenLayer = [], m_dictCloseLayer = [];

    // By the fight that goes on.
    readonly List<eFenceLayer> m_listCloseFence = [];

    /// <summary>Somebody is shut in.</summary>
    public bool IsInBattle => m_listCloseFence.Count > 0;

    public bool IsShut(eFenceLayer layer) => m_listCloseFence.Contains(layer);

    static PlayerLifeObject? Hero => Actors.GetMainPlayerScript() as PlayerLifeObject;

    /// <summary>The first of a layer counts.</summary>
    public void RegistEventFence(eFenceLayer eFLayer, FenceAnimation cFenceAni) =>
        m_dictOpenLayer.TryAdd(eFLayer, cFenceAni);

    /// <summary>Shuts a fence for good, from the next reset on.</summary>
    public void CloseEventFence(eFenceLayer eFLayer)
    {
        if (m_dictOpenLayer.Remove(eFLayer, out var fence))
            m_dictCloseLayer.TryAdd(eFLayer, fence);
    }

    public void OpenFence(eFenceLayer eFLayer) => Hero?.SetPlayerNavMeshLayerOpen((int)eFLayer);

    public void CloseFence(eFenceLayer eFLayer) => Hero?.SetPlayerNavMeshLayerClose((int)eFLayer);

    /// <summary>A stage begins: all are open but those that never are.</summary>
    public void ResetFenceLayer()
    {
        foreach (var (layer, fence) in m_dictOpenLayer)
            Set(layer, fence, isShut: false);
        foreach (var (layer, fence) in m_dictCloseLayer)
            Set(layer, fence, isShut: true);
    }

    public IEnumerator ResetPlayerFence()
    {
        yield return Wait.Seconds(SecondsToReset);
        ResetFenceLayer();
    }

    /// <summary>Shuts in the hero who has taken over, like the last one.</summary>
    public void ResetPlayerFenceLayer()
    {
        foreach (var (layer, fence) in m_dictOpenLayer)
            Set(layer, fence, IsShut(layer));
        foreach (var (layer, fence) in m_dictCloseLayer)
            Set(layer, fence, isShut: true);
    }

    public void ResetMobFenceLayer(MonsterLifeObject cMob)
    {
        foreach (var layer in m_dictOpenLayer.Keys)
            if (IsShut(layer))
                cMob.SetPlayerNavMeshLayerClose((int)layer);
            else
                cMob.SetPlayerNavMeshLayerOpen((int)layer);
        foreach (var layer in m_dictCloseLayer.Keys)
            cMob.SetPlayerNavMeshLayerClose((int)layer);
    }

    /// <param name="bGuardStart">Also in a stage in which somebody is escorted, where fights shut nobody in.</param>
    public void StartBattle(IEnumerable<eFenceLayer>? eFLayerArr, bool bGuardStart)
    {
        if (eFLayerArr == null || (VezStageManager.Instance.CurStageType == eStageType.eGuard && !bGuardStart))
            return;
        foreach (var layer in eFLayerArr)
        {
            m_listCloseFence.Add(layer);
            if (m_dictOpenLayer.TryGetValue(layer, out var fence))
                Set(layer, fence, isShut: true);
        }
        HoldMonsters();
    }

    public void EndBattle()
    {
        foreach (var layer in m_listCloseFence)
            if (m_dictOpenLayer.TryGetValue(layer, out var fence))
                Set(layer, fence, isShut: false);
        m_listCloseFence.Clear();
        HoldMonsters();
    }

    /// <summary>A shut fence holds those, too, who are there already; but allies may come after the hero.</summary>
    void HoldMonsters()
    {
        foreach (var one in Actors.Monsters)
        {
            if (one is not MonsterLifeObject monster || IsInBattle && monster.IsNpcObject())
                continue;
            ResetMobFenceLayer(monster);
            monster.IsShutOut = IsInBattle
                && Hero is { } hero
                && (monster.TargetObject ?? hero.GameObject) == hero.GameObject
                && !monster.CheckValidPath(hero.Transform.Position);
        }
    }

    public void Clear()
    {
        m_dictOpenLayer.Clear();
        m_dictCloseLayer.Clear();
        m_listCloseFence.Clear();
    }

    void Set(eFenceLayer layer, FenceAnimation fence, bool isShut)
    {
        if (isShut)
        {
            CloseFence(layer);
            fence.CloseFenceAni();
        }
        else
        {
            OpenFence(layer);
            fence.OpenFenceAni();
        }
    }
}
