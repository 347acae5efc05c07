using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using LogLevel = Base.LogLevel;

namespace Game.DevTools;

/// <summary>
/// The log, the newest line first, over a line to type commands into. It listens from its first opening until its scene
/// ends.
/// </summary>
public sealed class ConsolePanel : ScrollViewListener, IPopupUI, ILogObserver
{
    [Content] InputField m_cInputField;
    [Content] Image m_imgBackground;
    /// <summary>All that lets the pointer through when the game behind it is played.</summary>
    [Content] CanvasGroup m_cTouchGroup;

    bool consoleFlag = true, m_bPanelInteract = true, m_bEnabled;

    bool IBaseUI.Enabled => m_bEnabled;

    public PopupUIType GetPopupUIType() => PopupUIType.ConsoleViewUI;

    public Transform GetTransform() => Transform;

    public string GetPopupName() => "";

    protected override void OnStart()
    {
        LogLevel[] levels = [LogLevel.Debug, LogLevel.Warning, LogLevel.Error, LogLevel.Exception, LogLevel.Command];
        InitToggleGroup([.. levels.Select(level => (int)level)]);
        Logger.Instance.ConnectObserver(this);
        CommandManager.Instance.AddAction(eCommandKey.CLS, OnCommandClear);
    }

    protected override void OnDestroy()
    {
        if (Logger.IsInstance())
            Logger.Instance.DisconnectObserver(this);
        if (CommandManager.IsInstance())
            CommandManager.Instance.RemoveAction(eCommandKey.CLS, OnCommandClear);
        base.OnDestroy();
    }

    public void Show(object? argument)
    {
        if (!CommandManager.IsAllowed)
        {
            OnClickUIEscape();
            return;
        }
        m_bEnabled = true;
        VezControllerManager.Instance.SetWarp(m_bPanelInteract);
        GameObject.SetActive(true);
        TakeKeyboard();
    }

    public void Hide() => OnHide();

    public void OnHide()
    {
        m_bEnabled = false;
        VezControllerManager.Instance.SetWarp(false);
        GameObject.SetActive(false);
    }

    /// <summary>Begins to write, a frame later, so that the key that led here is not written.</summary>
    void TakeKeyboard() => After(0, () =>
    {
        m_cInputField.Value = m_cInputField.Value.Replace("`", "");
        m_cInputField.Focus();
    });

    public void OnEvent(Logger logger, LogItemInfo info)
    {
        if (!consoleFlag)
            return;
        Controller.Add(new ConsoleData(info));
        Controller.Refresh();
    }

    /// <summary>Sends a line when the writing has ended, if Enter has ended it.</summary>
    public void OnSendUIInput(string line)
    {
        if (!m_bEnabled || !m_cInputField.WasEntered)
            return;
        m_cInputField.Value = "";
        CommandManager.Instance.CommandAction(line);
        if (m_bEnabled)
            TakeKeyboard();
    }

    public override void OnCommandEvent(string value)
    {
        m_cInputField.Value = value;
        TakeKeyboard();
    }

    public void OnCommandClear() => Controller.Clear();

    public void OnLogHandler(bool isOn) => consoleFlag = isOn;

    public void OnValueChanged() => Controller.ToggleChangedValue();

    public void OnToggleInteract(bool isOn)
    {
        if (m_bPanelInteract == isOn)
            return;
        m_cTouchGroup.CatchesPointer = m_bPanelInteract = isOn;
        m_imgBackground.Color = m_imgBackground.Color with { A = isOn ? 0.7f : 0.4f };
        VezControllerManager.Instance.SetWarp(isOn);
    }

    public void OnClickUIEscape() => Screens.HidePopupUI(PopupUIType.ConsoleViewUI);
}
