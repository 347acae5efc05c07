using System.Numerics;
using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>
/// Plays the cut-in that a boss's skill names. Its template begins when it is switched on, and fades by itself.
/// </summary>
public sealed class BossSkillUI : UIEventMessageHandler
{
    GameObject? m_goBossCutPanel;
    string m_szPanelName = "";

    public override void OnShowBossSkillUI(string szPanelName)
    {
        if (!m_goBossCutPanel || szPanelName != m_szPanelName)
        {
            Destroy(m_goBossCutPanel);
            m_goBossCutPanel = Screens.CreateUI(szPanelName, default, Vector3.One, Transform);
            m_szPanelName = szPanelName;
        }
        m_goBossCutPanel.Replay();
    }
}
