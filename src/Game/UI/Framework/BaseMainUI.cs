using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>
/// The main canvas of a scene, with its panels from back to front. That of the first scene brings the whole game to life.
/// </summary>
public abstract class BaseMainUI : EventMessageHandler
{
    /// <summary>What the scene always shows.</summary>
    public Transform m_cStaticPanel;
    /// <summary>Popups.</summary>
    public Transform m_cDynamicPanel;
    /// <summary>What floats over actors.</summary>
    public Transform m_cHudPanel;
    public Transform m_cTopPanel;
    /// <summary>Popups over everything else.</summary>
    public Transform m_cHighPanel;
    public Transform m_cTutorialPanel;
    /// <summary>Dialogs.</summary>
    public Transform m_cMessagePanel;

    /// <summary>Catches everything while the player has to wait.</summary>
    public Image m_cPreventImage;
    public GameObject m_goLoadingIcon;

    Engine.Graphics.Color m_cViewColor;

    protected override void OnCreate()
    {
        m_cViewColor = m_cPreventImage.Color;
        if (!VezGameSystem.IsInstance())
            ComponentFactory.AddChildComponent<VezGameSystem>();
        VezUIManager.Instance.SetMainUI(this);
    }

    public override void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha)
    {
        m_cPreventImage.GameObject.SetActive(isActive);
        m_cPreventImage.Color = m_cViewColor with { A = isView && !isAlpha ? m_cViewColor.A : 0 };
        m_goLoadingIcon.SetActive(isLoadingIconView);
    }
}
