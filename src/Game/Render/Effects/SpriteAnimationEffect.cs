using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Plays pictures that move on the renderer of its object, one for each layer, from their beginning each time it is
/// switched on.
/// </summary>
public sealed class SpriteAnimationEffect : Component
{
    public List<SpriteAniInfo> m_liAniInfo = [];

    readonly List<SpriteSheet> m_liSpriteSheet = [];

    // As the material had them, however the last use has left them.
    readonly Dictionary<string, Color> colors = [];
    Renderer? m_cRenderer;
    float m_fAccumTime;
    bool m_bPause;

    Material? Material => m_cRenderer ? m_cRenderer.Material : null;

    protected override void OnCreate()
    {
        m_cRenderer = Get<Renderer>();
        if (m_liAniInfo.Count == 0)
            m_liAniInfo.Add(new());
    }

    protected override void OnEnable() => SetInfo();

    protected override void OnDisable() => Dispose();

    /// <summary>Begins anew. Each layer shows itself when its time has come.</summary>
    public void SetInfo()
    {
        Dispose();
        if (Material is not { } material)
            return;
        m_fAccumTime = 0;
        m_bPause = false;
        for (var i = 0; i < m_liAniInfo.Count; i++)
        {
            var info = m_liAniInfo[i];
            var color = m_liAniInfo[i].GetColorProperty();
            if (!colors.TryAdd(color, material.GetColor(color)))
                material.Set(color, colors[color]);
            m_liSpriteSheet.Add(new(i, info, m_cRenderer!, info.animationType == AnimationType.Loop ? null : OnRemoveCallback));
        }
        SetAlphaProperty(0);
    }

    protected override void OnFrame()
    {
        if (m_bPause || m_liSpriteSheet.Count == 0)
            return;
        m_fAccumTime += Time.Delta;
        for (var i = m_liSpriteSheet.Count - 1; i >= 0; i--) // those that end leave
            if (m_liAniInfo[m_liSpriteSheet[i].uuid].delayTime < m_fAccumTime)
                m_liSpriteSheet[i].OnUpdate();
    }

    void OnRemoveCallback(SpriteSheet removeTarget)
    {
        removeTarget.Dispose();
        m_liSpriteSheet.Remove(removeTarget);
        if (m_liSpriteSheet.Count == 0)
            Dispose();
    }

    /// <summary>Stays at a moment.</summary>
    public void SetPause(float fPauseTime)
    {
        m_fAccumTime = fPauseTime;
        m_bPause = true;
        for (var i = m_liSpriteSheet.Count - 1; i >= 0; i--)
            if (m_liAniInfo[m_liSpriteSheet[i].uuid].delayTime < fPauseTime)
                m_liSpriteSheet[i].SetPause(fPauseTime);
    }

    /// <summary>Sets how far all layers are seen through.</summary>
    public void SetAlphaProperty(float alpha)
    {
        foreach (var info in m_liAniInfo)
            SetAlpha(info.GetColorProperty(), alpha);
    }

    public void SetAlphaProperty(int index, float alpha)
    {
        if ((uint)index < m_liAniInfo.Count)
            SetAlpha(m_liAniInfo[index].GetColorProperty(), alpha);
    }

    public void SetAlpha(string colorProperty, float alpha)
    {
        if (Material is { } material && material.Has(colorProperty))
            material.Set(colorProperty, material.GetColor(colorProperty) with { A = alpha });
    }

    /// <summary>Ends all, and hides the renderer.</summary>
    public void Dispose()
    {
        foreach (var sheet in m_liSpriteSheet)
            sheet.Dispose();
        m_liSpriteSheet.Clear();
        if (m_cRenderer)
            m_cRenderer.Enabled = false;
    }
}
