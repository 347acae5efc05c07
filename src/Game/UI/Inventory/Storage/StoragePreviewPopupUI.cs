using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>
/// One stack of the storage box, opened with its index: what it is, and then how many of it to open or to sell.
/// </summary>
public sealed class StoragePreviewPopupUI : UIPopup
{
    [Content] StorageItem m_storageItem;
    [Content] Text m_txtName;
    [Content] StorageBoxPriviewModule m_previewModule;
    [Content] StorageBoxUseInfoModule m_useInfoModule;
    [Content] StorageBoxSellCountModule m_sellCountModule;

    public override PopupUIType GetPopupUIType() => PopupUIType.StoragePreview;

    public static void Open(long idx) => Bus?.ShowHighPopupUI(PopupUIType.StoragePreview, idx);

    protected override void OnShowPopup(object? obj) => Turn(m_previewModule, (long)obj!);

    public override void OnShowUseCount(long idx) => Turn(m_useInfoModule, idx);

    public override void OnShowSellCount(long idx) => Turn(m_sellCountModule, idx);

    void Turn(StoragePage page, long idx)
    {
        if (MyHero.GetMaterial<IMaterial>(idx) is not { } stack)
        {
            OnClickHidePopupUI();
            return;
        }
        m_storageItem.SetInfo(stack);
        m_storageItem.SetNewActive(false);
        m_txtName.Value = stack.Name;
        foreach (var other in (ReadOnlySpan<StoragePage>)[m_previewModule, m_useInfoModule, m_sellCountModule])
            other.GameObject.SetActive(other == page);
        page.SetInfo(stack);
    }
}

/// <summary>One of the pages that take turns in a <see cref="StoragePreviewPopupUI"/>.</summary>
public abstract class StoragePage : Component
{
    protected IMaterial m_storable = null!;

    public virtual void SetInfo(IMaterial stack) => m_storable = stack;

    protected static void Close() => Screens.HidePopupUI(PopupUIType.StoragePreview);
}
