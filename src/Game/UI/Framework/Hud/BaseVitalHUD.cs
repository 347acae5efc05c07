using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A bar that follows its target.</summary>
public abstract class BaseVitalHUD : BaseHUD
{
    const float OverHead = 0.5f;

    [Content] Image m_cFrameImage;
    /// <summary>The first is the one that shows how much there is.</summary>
    [Content] Image[] m_arrGauge = [];
    /// <summary>Flashes where something was lost.</summary>
    [Content] RectTransform? m_rectEffect;

    protected float m_fPreviousHPRate, m_fCurrentHpRate;
    EHUDType m_eCurrentHudType;
    Vector3 m_vtOffset;

    public override EHUDType HUDType => m_eCurrentHudType;

    /// <param name="value">How full it is, from 0 to 1.</param>
    public virtual void Show(Transform target, EHUDType type, float value, float height)
    {
        m_eCurrentHudType = type;
        m_vtOffset = new(0, height + OverHead, 0);
        for (var i = 0; i < m_arrGauge.Length; i++)
            m_arrGauge[i].GameObject.SetActive(i == 0);
        if (m_rectEffect)
            m_rectEffect.GameObject.SetActive(false);
        m_fPreviousHPRate = m_fCurrentHpRate = m_arrGauge[0].FillAmount = value;
        Begin(target);
        UpdateTarget();
        GameObject.SetActive(true);
    }

    public void OnChangeHP(float value)
    {
        m_fCurrentHpRate = value;
        if (value < m_fPreviousHPRate)
            ActiveEffect(value);
        m_arrGauge[0].FillAmount = value;
        if (value <= 0)
        {
            HideScreen();
            return;
        }
        OnChangeHP();
        m_fPreviousHPRate = value;
    }

    /// <summary>Is called when it has another value, which is not 0.</summary>
    protected virtual void OnChangeHP() { }

    /// <summary>Paints the gauge that shows how much there is.</summary>
    public void SetColor(Color color) => m_arrGauge[0].Color = color;

    public override void HideScreen() => m_cFrameImage.GameObject.SetActive(false);

    public override void ShowScreen() => m_cFrameImage.GameObject.SetActive(true);

    protected override void OnUpdate() => UpdateTarget();

    void UpdateTarget()
    {
        if (m_tfTarget)
            Transform.Position = WorldToUIPoint(m_tfTarget.Position + m_vtOffset);
    }

    /// <summary>Switched off and on, it plays from its start.</summary>
    void ActiveEffect(float value)
    {
        if (!m_rectEffect)
            return;
        m_rectEffect.GameObject.SetActive(false);
        m_rectEffect.AnchoredPosition = new(m_cFrameImage.Rect.Size.X * value, 0);
        m_rectEffect.GameObject.SetActive(true);
    }
}
