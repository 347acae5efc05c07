using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>A core opens. It goes when its burst is over.</summary>
public sealed class LobbyCoreUpgradeEffect : Component
{
    public ParticleSystem? m_psMain;

    public void ShowEffect() => GameObject.SetActive(true);

    protected override void OnFrame()
    {
        if (m_psMain && !m_psMain.IsAlive)
            GameObject.SetActive(false);
    }
}
