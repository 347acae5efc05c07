using Engine.Animation;

namespace Game.UI.Framework;

public sealed class SystemMessagePopupUI : UIMessagePopup<SystemMessage>
{
    /// <summary>Fades it away; it begins anew with each toast.</summary>
    public TweenAlpha m_tweenAlpha;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgSystem;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        m_tweenAlpha.Delay = m_cMessage.m_showTime;
        m_tweenAlpha.Restart();
    }

    protected override void OnHideMessage()
    {
        m_cMessage.systemCloseAction?.Invoke();
        base.OnHideMessage();
    }

    protected override void ConnectButtonListener()
    {
        base.ConnectButtonListener();
        m_tweenAlpha.Finished.Add(HideMe);
    }

    protected override void DisconnectButtonListener()
    {
        base.DisconnectButtonListener();
        m_tweenAlpha.Finished.Remove(HideMe);
    }
}
