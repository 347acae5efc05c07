using Engine.Animation;
using Engine.Core;
using Game.App;

namespace Game.Stage;

/// <summary>What is seen of a fence: two states of the player on its object. A strip of ground without one is a wall.</summary>
public sealed class FenceAnimation : Component
{
    public eFenceLayer m_eFenceLayer = eFenceLayer.Fence1;
    public string m_szOpenName = "fence_01_Close", m_szCloseName = "fence_01_Open";

    /// <summary>Heard when it opens and shuts.</summary>
    [Heard] public string OpenSound = "", CloseSound = "";

    public bool IsShut { get; private set; }

    protected override void OnCreate() => VezFenceManager.Instance.RegistEventFence(m_eFenceLayer, this);

    public void OpenFenceAni() => Show(false, m_szOpenName, OpenSound);

    public void CloseFenceAni() => Show(true, m_szCloseName, CloseSound);

    void Show(bool isShut, string state, string sound)
    {
        if (isShut == IsShut || !this)
            return;
        IsShut = isShut;
        Get<StatePlayer>()?.Play(state);
        if (sound != "")
            VezSoundManager.Instance.PlaySound(sound, GameObject);
    }
}
