using Engine.Core;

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

    protected override void Fire() => VezFenceManager.Instance.StartBattle(m_ECloseFenceArr, true);
}

/// <summary>The fences that the gate on its object shuts.</summary>
public sealed class ControlFenceList : Component
{
    public List<eFenceLayer> m_listFencesToClose = [];

    public eFenceLayer[] ToArray() => [.. m_listFencesToClose];
}
