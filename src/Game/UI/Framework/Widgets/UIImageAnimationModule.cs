using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Shows one sprite after the other, again and again.</summary>
public sealed class UIImageAnimationModule : Component
{
    const float UsualFrames = 8;

    [Content] Sprite[] m_spriteList = [];
    [Content] Image? m_ImageView;

    /// <summary>Sprites in a second.</summary>
    public float m_fFPS = UsualFrames;

    float m_fAccumTime;
    int m_currentImagenum;

    protected override void OnStart()
    {
        if (!m_ImageView)
            m_ImageView = Get<Image>();
        Enabled = m_ImageView && m_spriteList.Length > 0;
        if (Enabled)
            m_ImageView!.Sprite = m_spriteList[0];
    }

    protected override void OnFrame()
    {
        m_fAccumTime += Time.Delta;
        if (m_fAccumTime < 1 / (m_fFPS > 0 ? m_fFPS : UsualFrames))
            return;
        m_fAccumTime = 0;
        m_currentImagenum = (m_currentImagenum + 1) % m_spriteList.Length;
        m_ImageView!.Sprite = m_spriteList[m_currentImagenum];
    }
}
