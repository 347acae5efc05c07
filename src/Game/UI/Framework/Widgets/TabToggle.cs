using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A toggle as a tab: with an id, a text for each state, and a badge.</summary>
public class TabToggle : Toggle
{
    /// <summary>Called with the tab and whether it is on, whenever that changes.</summary>
    public Action<TabToggle, bool>? OnTabSwitched;

    public TabToggle()
    {
        SwitchSound = "button_tab";
        RefusedSound = ButtonSound.Refused;
    }

    [Content] GameObject? m_goBadge;
    [Content] Text? m_textToggleOff, m_textToggleOn;
    int m_iTabID;

    public int TabID => m_iTabID;

    public void SetTabID(int tabID) => m_iTabID = tabID;

    /// <param name="offStringID">0 for the same text.</param>
    public void SetButtonText(uint onStringID, uint offStringID) =>
        SetButtonText(
            TemplateExtension.GetText(onStringID), TemplateExtension.GetText(offStringID == 0 ? onStringID : offStringID));

    public void SetButtonText(string onString, string offString)
    {
        if (m_textToggleOn)
            m_textToggleOn.Value = onString;
        if (m_textToggleOff)
            m_textToggleOff.Value = offString;
    }

    public void SetBadgeActive(bool bActive)
    {
        if (m_goBadge)
            m_goBadge.SetActive(bActive);
    }

    public void ShowButtonText(bool isActive)
    {
        if (m_textToggleOn)
            m_textToggleOn.GameObject.SetActive(isActive);
        if (m_textToggleOff)
            m_textToggleOff.GameObject.SetActive(!isActive);
    }

    /// <summary>
    /// Is called before the listeners of <see cref="Toggle.Changed"/>, and also while the tab has never been active.
    /// </summary>
    protected override void OnSwitched(bool isOn)
    {
        ShowButtonText(isOn);
        OnTabSwitched?.Invoke(this, isOn);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ShowButtonText(IsOn);
    }
}
