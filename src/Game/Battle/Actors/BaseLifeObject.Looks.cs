using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Rules.Tables;

namespace Game.Battle;

// Whether it is seen, and in which light.
partial class BaseLifeObject
{
    static readonly Vector4 m_v4RimUndeadColor = new(1, 0.53f, 0.53f, 0);
    static readonly PropertyId rimColor = "_RimColor", rimInfo = "_SpecRimInfo", mainTexture = "_MainTex";

    protected CRTRendererSetting? m_cRendererSetting;

    /// <summary>Its own rim, to go back to.</summary>
    protected Vector4 m_v4DefaultRimlightColor, m_v4DefaultSpeRimInfo;

    float m_fAccumRimColorRateTime;

    /// <summary>None until it has been set up.</summary>
    public CRTRendererSetting? RendererSetting => m_cRendererSetting ? m_cRendererSetting : null;

    /// <summary>Its rim pulses: it can't be hurt.</summary>
    public bool UnDeadRim { get; private set; }

    /// <param name="szParts">Only what is called so; "0" or nothing for all of it.</param>
    public virtual void SetVisible(bool bState, string? szParts = null)
    {
        if (szParts is null or "" or "0")
            RendererSetting?.SetEnabledRenderers(bState);
        else
            foreach (var part in RendererSetting?.FindRenderers(szParts) ?? [])
                part.Enabled = bState;
    }

    public virtual bool IsVisible() =>
        m_cRendererSetting && GameObject.ActiveSelf && m_cRendererSetting.RendererEnabled;

    public IEnumerator SetVisibleEndOfFrame(bool bState, string? szParts = null)
    {
        yield return Wait.EndOfFrame;
        SetVisible(bState, szParts);
    }

    /// <summary>Shows somebody who takes over, out of a flash.</summary>
    public IEnumerator SetVisibleDelayTag(bool bState, string? szParts = null)
    {
        yield return Wait.Seconds(0.08f);
        var flash = m_uiUnitID switch
        {
            1 => eCommonEffect.Tag_Resiak,
            2 => eCommonEffect.Tag_Sina,
            3 => eCommonEffect.Tag_Rai,
            1001 => eCommonEffect.Tag_Tooth,
            1002 => eCommonEffect.Tag_Shadow,
            1003 => eCommonEffect.Tag_Wise,
            _ => eCommonEffect.None,
        };
        if (flash != eCommonEffect.None)
            VezEffectManager.Instance.PlayEffectCommonRef(flash, GameObject, flash.ToString());
        yield return Wait.Seconds(0.12f);
        SetVisible(bState, szParts);
    }

    public void ChangeShader(string szShaderName) => RendererSetting?.ChangeShader(szShaderName);

    public void ChangeOutlineShader() => RendererSetting?.ChangeOutlineShader(new(0, 0, 0), 1, 1);

    public void RestoreShader() => RendererSetting?.RestoreShader();

    public virtual void SetTexture(string szTextureName)
    {
        if (szTextureName is not ("" or "0")
            && VezAssetBundleManager.ResourcesLoad<Texture>("Monster/Texture/" + szTextureName) is { } texture)
            RendererSetting?.SetTexture(mainTexture, texture);
    }

    public void SetMainColor(Color cColor) => GameObject.GetOrAdd<CRTRendererSetting>().SetMainColor(cColor);

    /// <summary>A flash, in the place of the one before.</summary>
    public void SetRimLight(Color rimColor, Vector2 rimInfo, float delay)
    {
        if (GameObject.ActiveInHierarchy)
            GameObject.GetOrAdd<CRTRendererSetting>().SetRimLight(rimColor, rimInfo, delay);
    }

    /// <summary>The flash of a hit.</summary>
    public void DamageRimColor()
    {
        if (!IsBrokenObject())
            SetRimLight(Color.White, new(2, 15), 0.2f);
    }

    public void SetUnDeadRimEffect(bool bEnable)
    {
        UnDeadRim = bEnable;
        if (bEnable)
        {
            RendererSetting?.SetSpecRimLightInfo(rimInfo, -1.5f, 0.1f);
            return;
        }
        RendererSetting?.SetVector(rimColor, m_v4DefaultRimlightColor);
        RendererSetting?.SetSpecRimLightInfo(rimInfo, m_v4DefaultSpeRimInfo.Z, m_v4DefaultSpeRimInfo.W);
    }

    /// <summary>Each frame while it pulses: up in a third of a second, and down in the next.</summary>
    public void UpdateUnDeadRimEffect()
    {
        m_fAccumRimColorRateTime = (m_fAccumRimColorRateTime + 3 * Time.Delta) % 2;
        RendererSetting?.SetVector(rimColor, m_v4RimUndeadColor * (1 - Math.Abs(1 - m_fAccumRimColorRateTime)));
    }
}
