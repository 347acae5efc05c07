using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Render;
using Rules.Model;

namespace Game.UI.Framework;

/// <summary>
/// The main canvas of a scene, with its panels from back to front. That of the first scene brings the whole game to life.
/// </summary>
public abstract class BaseMainUI : EventMessageHandler
{
    /// <summary>What the scene always shows.</summary>
    public Transform m_cStaticPanel;
    /// <summary>Where popups open.</summary>
    public Transform m_cDynamicPanel;
    /// <summary>Where it stands what floats over actors.</summary>
    public Transform m_cHudPanel;
    public Transform m_cTopPanel;
    /// <summary>Where popups open that lie over everything else.</summary>
    public Transform m_cHighPanel;
    public Transform m_cTutorialPanel;
    /// <summary>Where dialogs open.</summary>
    public Transform m_cMessagePanel;

    /// <summary>Catches everything while the player has to wait.</summary>
    public GameObject m_goPreventPanel;
    public Image m_cPreventImage;
    public GameObject m_goLoadingIcon;

    // Scenes that tell no news have none of these.
    public NoticeCommonUI? m_cSystemNotice;
    public NoticeCommonUI? m_cPickUpNotice;
    public ChangeWarPointUI? m_changeWarPointUI;

    const float SecondsWithoutSign = 1, SecondsToDarken = 0.2f;

    [Content] List<GameObject> m_liEffectObject = [];
    Color m_cViewColor, m_cNoViewColor;
    float waited;
    bool isQuiet;

    /// <summary>What has to go while the static panel is hidden, since it can't fade.</summary>
    public List<GameObject> ListEffectObject => m_liEffectObject;

    /// <summary>The screen has a notch: keep away from its sides.</summary>
    public bool IPhoneX { get; private set; }

    protected override void OnCreate()
    {
        if (!VezGameSystem.IsInstance())
            ComponentFactory.AddChildComponent<VezGameSystem>();
        IPhoneX = HasNotch(ThisDevice.Model);
        StartRoutine(CoInitializeMainUI());
        OnInit();
        m_cViewColor = m_cPreventImage.Color;
        m_cNoViewColor = m_cViewColor with { A = 0 };
    }

    public static bool HasNotch(string device) =>
        device.Contains("iPhone10,3") || device.Contains("iPhone10,6") || device.Contains("iPhone11");

    /// <summary>In the first scene, the UI manager comes some frames later.</summary>
    IEnumerator CoInitializeMainUI()
    {
        while (!VezUIManager.IsInstance())
            yield return Wait.Frame;
        Screens.SetMainUI(this);
    }

    protected sealed override void OnFrame() => OnUpdate();

    /// <summary>The canvas of each scene makes its own panels here.</summary>
    protected virtual void OnInit() { }

    /// <summary>What a scene's canvas does in each frame.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Takes all effects out of sight, or brings them back.</summary>
    public void SetActiveEffectPanels(bool isActive)
    {
        foreach (var effect in m_liEffectObject)
            if (effect.Get<UIEffectAutoHide>() is { } hiding)
                hiding.SetActiveEffect(isActive);
            else
                effect.SetActive(isActive);
    }

    public override void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha)
    {
        // Who looks at the picture between two scenes is waiting already.
        var isBehindPicture = VezUIManager.IsInstance() && Screens.PreviousUI;
        m_goPreventPanel.SetActive(isActive);
        var shade = isView ? m_cViewColor : m_cNoViewColor;
        m_cPreventImage.Color = isAlpha || isBehindPicture ? default : shade;
        m_goLoadingIcon.SetActive(isLoadingIconView && !isBehindPicture);
        isQuiet = isActive && !isView && !isLoadingIconView && !isAlpha && !isBehindPicture;
    }

    /// <summary>
    /// Some requests hold the screen without a sign, since they are answered at once. On a bad line, the sign comes later.
    /// </summary>
    protected override void OnLateFrame()
    {
        waited = isQuiet ? waited + Time.UnscaledDelta : 0;
        if (waited < SecondsWithoutSign)
            return;
        var part = Math.Min((waited - SecondsWithoutSign) / SecondsToDarken, 1);
        m_cPreventImage.Color = Color.Lerp(m_cNoViewColor, m_cViewColor, part);
        m_goLoadingIcon.SetActive(true);
    }

    public override void OnShowSystemNotice(string text)
    {
        if (m_cSystemNotice)
            m_cSystemNotice.OnChattingOnAddNotice(new ChattingBase { message = text });
    }

    public override void OnShowPickUpNotice(ChattingBase text)
    {
        if (m_cPickUpNotice)
            m_cPickUpNotice.OnChattingOnAddNotice(text);
    }

    public override void OnRememverWarPoint(int warPoint)
    {
        if (m_changeWarPointUI)
            m_changeWarPointUI.SetRememberWarPoint(warPoint);
    }

    public override void OnShowChangeWarPoint()
    {
        if (m_changeWarPointUI)
            m_changeWarPointUI.ShowChangeWarPoint();
    }
}
