using Engine.Core;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>How many boxes to open: as many as can be, unless the player wants fewer.</summary>
public sealed class StorageBoxUseInfoModule : StoragePage
{
    const int UsualMost = 10;

    [Content] CountPicker m_count;

    public override void SetInfo(IMaterial stack)
    {
        base.SetInfo(stack);
        var box = Tables.RandomBoxMaterial.Collection.GetValueOrDefault(stack.TemplateId);
        var most = Math.Min(stack.Count, box?.m_iOpenMax ?? UsualMost);
        m_count.Offer(1, most, most);
    }

    public void OnClickConfirm()
    {
        if (Bags.RoomToOpen(m_storable.SubType, m_count.Count) is var (bag, slots) && Refuse.Room(bag, slots))
            return;
        Web?.ReqUseStorageItem(m_storable.ServerIdx, m_count.Count);
        Close();
    }
}
