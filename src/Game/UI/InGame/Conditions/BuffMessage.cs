using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>A line that is seen for a moment.</summary>
public sealed class BuffMessage : Component
{
    [Content] Text m_cBuffText;
    [Content] float m_fShowTime = 1;

    public void ShowMessage(string message)
    {
        m_cBuffText.Value = message;
        GameObject.Replay();
        After(m_fShowTime, Hide);
    }

    public void Hide() => GameObject.SetActive(false);
}
