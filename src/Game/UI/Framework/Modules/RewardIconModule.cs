using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Framework;

/// <summary>A reward as an icon with its amount.</summary>
[Record]
public sealed class RewardIconModule
{
    [Content] GameObject? m_goPanel;
    /// <summary>Tells more while a finger is on it.</summary>
    [Content] RewardItem? m_cToolTip;
    [Content] Image? m_imageIcon;
    [Content] Text? m_textValue;
    bool m_bEnabled = true;

    public bool IsModuleActive => m_bEnabled;

    /// <summary>It is shown if there is an icon and an amount to fill.</summary>
    public bool SetActiveModule()
    {
        var isWhole = m_imageIcon && m_textValue;
        if (m_goPanel)
            m_goPanel.SetActive(isWhole);
        return isWhole;
    }

    public void OnEnter(RewardInfo rewardInfo)
    {
        m_bEnabled = SetActiveModule();
        if (m_imageIcon)
            m_imageIcon.Sprite = rewardInfo.Icon;
        if (m_textValue)
            m_textValue.Value = rewardInfo.Value == 0 ? "" : rewardInfo.Value.ToString("N0");
        if (m_cToolTip)
            m_cToolTip.SetInfo(rewardInfo, true);
    }
}
