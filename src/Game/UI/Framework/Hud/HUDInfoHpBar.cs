using Engine.Core;
using Engine.Graphics;
using Game.Battle;

namespace Game.UI.Framework;

/// <summary>Gives the actor that it is on an HP bar while it is active.</summary>
public sealed class HUDInfoHpBar : Component
{
    GameObject? m_goDumTop;
    EHUDType m_eType;
    BaseVitalHUD? m_cHud; // lent; none while it is not shown
    Color? m_color;
    string m_name = "";

    /// <summary>Whether it knows what to follow.</summary>
    public new bool IsActive => m_goDumTop;

    public void OnInit(GameObject dummy, EHUDType type)
    {
        m_goDumTop = dummy;
        m_eType = type;
        Show();
    }

    public void Show()
    {
        if (m_cHud || !m_goDumTop || Get<BaseLifeObject>() is not { } actor)
            return;
        m_cHud = VezHUDManager.Instance.Find(m_eType) as BaseVitalHUD;
        if (!m_cHud)
            return;
        m_cHud.Show(m_goDumTop.Transform, m_eType, actor.Attr.GetHPRate(), actor.GetHeight(true));
        if (m_color is { } color)
            m_cHud.SetColor(color);
        (m_cHud as HUDHpbar)?.SetNickName(m_name);
    }

    /// <summary>Gives the bar back: it may be another actor's next.</summary>
    public void Hide()
    {
        if (m_cHud)
            m_cHud.Hide();
        m_cHud = null;
    }

    /// <summary>Shows how much the actor has now, from 0 to 1.</summary>
    public void OnChangeHP(float value)
    {
        if (m_cHud)
            m_cHud.OnChangeHP(value);
    }

    public void SetHpBarColor(Color color)
    {
        m_color = color;
        if (m_cHud)
            m_cHud.SetColor(color);
    }

    public void SetNickName(string strName)
    {
        m_name = strName;
        (m_cHud as HUDHpbar)?.SetNickName(strName);
    }

    public void ShowScreen()
    {
        Show();
        if (m_cHud && m_cHud.CheckScreenFlag)
            m_cHud.ShowScreen();
    }

    public void HideScreen()
    {
        if (m_cHud)
            m_cHud.HideScreen();
    }

    protected override void OnEnable() => Show();

    protected override void OnDisable() => Hide();
}
