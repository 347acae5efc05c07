using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>One line of the codex, under the name of its set if it is one.</summary>
public sealed class ItemCollectionScrollIconModule : BaseScrollItem
{
    [Content] BaseMultiSelect m_collectionItems;
    [Content] Text m_txtSetName, m_txtCount;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ItemCollectionDataSet { DataList: [var first, ..] entries })
            return;
        m_collectionItems.ShowSelectItem(entries, receiver);
        m_txtSetName.Value = first.SetName;
        m_txtSetName.Show(first.SetName != "");
        var had = entries.Count(entry => entry.IsGet);
        m_txtCount.Value = $"{had}/{entries.Count}";
        m_txtCount.Color = had == entries.Count ? CommonUtil.Good : Color.White;
    }
}
