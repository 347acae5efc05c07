using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>The card of a stack of stones. It is opened with the id of their row.</summary>
public sealed class CoreStoneInfoUI : BasePreviewModule
{
    [Content] InvenScrollCore m_cStoneItem;
    [Content] Text m_cInfo;

    uint id;

    ItemCoreEnchantMaterial? m_cCurrentStone => MyHero.GetMaterial<ItemCoreEnchantMaterial>(id);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbySelectCoreStone;

    public static CoreStoneInfoUI? Open(uint id) =>
        Screens.ShowSubPopupUI<CoreStoneInfoUI>(PopupUIType.LobbySelectCoreStone, id);

    protected override void OnShow(object? argument)
    {
        id = (uint)argument!;
        OnRefresh();
    }

    public override void OnRefresh()
    {
        if (m_cCurrentStone is not { } stone)
        {
            OnHide();
            return;
        }
        m_cStoneItem.SetInfo(stone, null);
        ShowHead(stone.NameStringId, stone.Grade, stone.EnchantMaterialTypeName, isLock: false);
        m_btnEntityLock.Show(false);
        m_cInfo.Value = stone.Desc;
    }

    public void OnClickSell()
    {
        if (m_cCurrentStone is { } stone && !Refuse.If(!stone.IsSellable, Refuse.NotForSale))
            Deal.AskToSell(1, stone.SellPrice, () => Web?.ReqSellStorageItem(stone.ServerIdx, 1));
    }
}
