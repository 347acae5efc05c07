using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The cards of the raids, side by side.</summary>
public sealed class RaidListUI : Component
{
    [Content] RaidStage m_goScrollItem;
    [Content] Transform m_cGrid;

    readonly List<RaidStage> m_listScrollItem = [];

    /// <param name="raids">The first level of each.</param>
    public void SetInfo(List<RaidInfo> raids)
    {
        this.Show(true);
        while (m_listScrollItem.Count < raids.Count)
            m_listScrollItem.Add(Instantiate(m_goScrollItem, m_cGrid));
        foreach (var (card, raid) in m_listScrollItem.Zip(raids))
            card.SetInfo(raid);
    }
}
