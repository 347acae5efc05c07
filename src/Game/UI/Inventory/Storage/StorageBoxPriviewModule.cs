using Engine.Core;
using Engine.UI;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What a stack is, and what can be done with it.</summary>
public sealed class StorageBoxPriviewModule : StoragePage
{
    [Content] Text m_txtMemo;
    [Content] GameObject m_btnUse, m_btnSell, m_btnRootInfo;

    public override void SetInfo(IMaterial stack)
    {
        base.SetInfo(stack);
        m_txtMemo.Value = stack.Desc;
        m_btnUse.SetActive(stack.StorageCategory != StorageCategory.MATERIAL);
        m_btnSell.SetActive(stack.IsSellable);
        m_btnRootInfo.SetActive(stack.RootInfoId != 0);
    }

    public void OnClickUse() => Bus?.OnShowUseCount(m_storable.ServerIdx);

    public void OnClickSell() => Bus?.OnShowSellCount(m_storable.ServerIdx);

    public void OnClickRootInfo() =>
        RootInfoPreview.Open(RewardType.MATERIAL, m_storable.TemplateId);
}
