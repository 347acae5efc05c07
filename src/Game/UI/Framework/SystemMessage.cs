namespace Game.UI.Framework;

/// <summary>Words that go away by themselves.</summary>
public sealed class SystemMessage() : BaseMessage(PopupUIType.MsgSystem)
{
    /// <summary>Seconds for which they stay.</summary>
    public float m_showTime = 1;
}
