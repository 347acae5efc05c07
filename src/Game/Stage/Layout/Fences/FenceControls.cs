using System.Collections;
using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>Takes fences out of the hands of fights, soon after the stage is there.</summary>
public sealed class CloseFenceLayer : Component
{
    const float Delay = 0.2f;

    public eFenceLayer[] m_FenceLayerArr = [];

    protected override void OnEnable() =>
        After(Delay, () => Array.ForEach(m_FenceLayerArr, VezFenceManager.Instance.CloseEventFence));
}

/// <summary>Shuts fences once, in any kind of stage. Beside a fight of a plan, it shuts those that the fight would.</summary>
public sealed class BossCloseFence : OneTimeTrigger
{
    public eFenceLayer[] m_ECloseFenceArr = [];

    protected override void Fire() => StartRoutine(Shut());

    /// <summary>A hero who has looked in and gone back out is let in first, and so is a boss who has followed him.</summary>
    IEnumerator Shut()
    {
        while (IsOutside(Actors.GetMainPlayerScript()) || IsOutside(Actors.FindBoss()))
            yield return Wait.Frame;
        VezFenceManager.Instance.StartBattle(m_ECloseFenceArr, true);
    }

    /// <summary>Whoever stands where a fence would shut is not in yet.</summary>
    bool IsOutside(BaseLifeObject? one) => one is { Transform.Position: var place }
        && !(one.CheckValidPosition(place, out _, 0.01f) && one.CheckValidPath(Transform.Position));
}

/// <summary>The fences that the gate on its object shuts.</summary>
public sealed class ControlFenceList : Component
{
    public List<eFenceLayer> m_listFencesToClose = [];

    public eFenceLayer[] ToArray() => [.. m_listFencesToClose];
}
