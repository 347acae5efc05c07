using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>A stack in the list of the storage box.</summary>
public sealed class InvenScrollStorage : BaseScrollItem, IPointerClick
{
    [Content] StorageItem m_storageItem;
    [Content] Text m_txtName;

    IScrollReceiver? m_receiver;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not IStorable stack)
            return;
        itemIDX = stack.ServerIdx;
        ITEM_ID = stack.TemplateId;
        m_receiver = receiver;
        m_storageItem.SetInfo(stack);
        m_txtName.Value = stack.Name;
    }

    public void OnPointerClick(PointerEvent e)
    {
        VezSoundManager.Instance.PlayUISound("button");
        m_receiver?.OnSelectEvent(this);
    }
}
