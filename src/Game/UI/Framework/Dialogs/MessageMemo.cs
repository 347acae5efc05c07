using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>One way in which a tooltip can be laid out.</summary>
[Record]
public sealed class MessageMemo
{
    public GameObject m_goPanel;
    public Text? m_txtTitle, m_txtMessage;
    public Image? m_imgIcon;
}
