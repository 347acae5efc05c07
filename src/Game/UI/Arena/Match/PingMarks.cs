using Engine.Core;
using Engine.UI;
using Game.Model;

namespace Game.UI.Arena;

/// <summary>How quick the play link is: up to three bars, and the time. Nothing before it has been measured.</summary>
public sealed class PingMarks : Component
{
    [Content] GameObject m_goPingGood, m_goPingNormal, m_goPingBad;
    [Content] Text m_PingResponseTimeText;

    int shown = -1;

    protected override void OnFrame()
    {
        if (GameData.PingTime is < 0 || GameData.PingTime == shown)
            return;
        shown = GameData.PingTime;
        m_PingResponseTimeText.SetText($"{(shown < 1 ? 10 : shown)}ms");
        m_goPingBad.SetActive(true);
        m_goPingNormal.SetActive(shown < 300);
        m_goPingGood.SetActive(shown < 200);
    }
}
