using Engine.Core;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>A costume and its set, for the cards that show one.</summary>
[Record]
public sealed class CostumeCard
{
    [Content] InvenScrollCostume m_targetCostume;
    [Content] CostumeSetView m_set;

    public void SetInfo(Costume costume)
    {
        m_targetCostume.SetInfo(costume);
        m_set.SetInfo(costume.context);
    }
}
