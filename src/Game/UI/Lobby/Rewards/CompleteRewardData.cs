using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The widgets of the row that rewards all goals of an event together.</summary>
[Record]
public sealed class CompleteRewardData
{
    public Text? m_txtTitle, m_txtContent, m_txtCount;
    /// <summary>Filled as far as the player has come.</summary>
    public Image m_Slider;
    public RewardItem m_rewardItem;

    public ContentPlayEventInfo? m_info { get; set; }
}
