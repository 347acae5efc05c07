using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A module that its owner holds by value. Content fills it with record="m_field".</summary>
[Record]
public class BaseUIModule : IModuleUI
{
    /// <summary>Seen while the module is open.</summary>
    [Content] protected GameObject? m_goPanel;

    protected bool m_bModuleActive;

    public bool IsModuleActive => m_bModuleActive;

    public virtual bool IsActive() => m_bModuleActive;

    public virtual void OnEnter()
    {
        m_bModuleActive = true;
        Connect();
        ConnectEventListener();
        ReplaceText();
        ActivateModule(true);
    }

    public virtual void OnRefresh() { }

    public virtual void OnDispose()
    {
        m_bModuleActive = false;
        Disconnect();
        DisConnectEventListener();
        ActivateModule(false);
    }

    public virtual void OnDestroy() { }

    /// <summary>Fills in all texts that come by their id.</summary>
    public virtual void ReplaceText() { }

    /// <summary>Takes hold of what it shows.</summary>
    protected virtual void Connect() { }

    protected virtual void Disconnect() { }

    /// <summary>Here buttons get their listeners.</summary>
    protected virtual void ConnectEventListener() { }

    protected virtual void DisConnectEventListener() { }

    public virtual void ActivateModule(bool isActive)
    {
        if (m_goPanel)
            m_goPanel.SetActive(isActive);
    }
}
