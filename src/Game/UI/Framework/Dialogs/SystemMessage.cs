namespace Game.UI.Framework;

/// <summary>Words that go away by themselves.</summary>
public sealed class SystemMessage() : BaseMessage(PopupUIType.MsgSystem)
{
    /// <summary>Seconds for which they stay before they fade.</summary>
    public float m_showTime = 1;

    /// <summary>Runs when they are gone, however that came.</summary>
    public Action? systemCloseAction;
}
