using Engine.Core;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>The page of offers of one kind of wishes.</summary>
public sealed class GachaModule : Component
{
    /// <summary>In the order of a category's rows.</summary>
    [Content] List<GachaItem> m_GachaItemList = [];
    /// <summary>Tells what a blessing does, where something can be blessed.</summary>
    [Content] GameObject m_goBlessing;

    public void SetGachaItem(GachaCategory category)
    {
        var first = 1 + m_GachaItemList.Count * ((int)category - 1);
        foreach (var (index, item) in m_GachaItemList.Index())
            item.SetInfo(Tables.GachaStore.FindContext((uint)(first + index)));
        m_goBlessing.SetActive(m_GachaItemList.Any(item => item.Offer is { m_bIsBless: true }));
    }

    /// <summary>Stops the countdowns to the free wishes.</summary>
    public void Disable() => m_GachaItemList.ForEach(item => item.Disable());

    public void SetActiveHotTimeObject() => m_GachaItemList.ForEach(item => item.SetActiveHotTimeObject());
}
