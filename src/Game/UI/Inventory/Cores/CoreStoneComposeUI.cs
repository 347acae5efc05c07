using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Melts small stones into better ones.</summary>
public sealed class CoreStoneComposeUI : ModulePopup
{
    /// <summary>The kinds of stones that can be made.</summary>
    [Content] List<CoreStoneModule> m_lstCoreSelect = [];
    [Content] CoreStoneModule m_coreOld, m_coreNew;
    [Content] Text m_txtNeedCount, m_txtMadeCount;
    [Content] CountPicker m_sliderMaterialCount;
    [Content] ExtendedButton m_btnCompose;

    ItemCoreEnchantMaterialInfo row = null!;

    public static IEnumerable<ItemCoreEnchantMaterialInfo> Recipes =>
        Tables.ItemCoreEnchantMaterial.Collection.Values.Where(row => row.m_bisCombine);

    int Held => MyHero.GetMaterialCount(row.m_uCombineID);

    int Price => m_sliderMaterialCount.Count * row.m_iCombineGold;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreStoneCompose;

    protected override void OnShow(object? argument) => OnClickSelectStone(0);

    public void OnClickSelectStone(int place)
    {
        row = Recipes.ElementAt(place);
        OnRefresh();
    }

    public override void OnRefresh()
    {
        OnUpdateSelectCoreSection();
        OnUpdateOperationSection();
    }

    void OnUpdateSelectCoreSection()
    {
        for (var i = 0; i < m_lstCoreSelect.Count; i++)
        {
            var recipe = Recipes.ElementAtOrDefault(i);
            m_lstCoreSelect[i].SetInfo(recipe?.m_uID ?? 0, isChosen: recipe == row);
        }
    }

    void OnUpdateOperationSection()
    {
        m_coreOld.SetInfo(row.m_uCombineID, isChosen: false);
        m_coreNew.SetInfo(row.m_uID, isChosen: false);
        m_sliderMaterialCount.Offer(0, row.m_iCombineValue > 0 ? Held / row.m_iCombineValue : 0, 0);
    }

    public void OnUpdateCountSlider(int count)
    {
        m_txtNeedCount.Value = CommonUtil.GetNeedText(Held, Math.Max(1, count) * row.m_iCombineValue);
        m_txtMadeCount.Value = $"+{count}";
        m_btnCompose.interactable = count > 0;
        m_btnCompose.SetPrice(MoneyType.GOLD, Price);
    }

    public void OnClickCompose()
    {
        if (MyHero.GetMaterial(row.m_uCombineID) is { } stones && !Refuse.Gold(Price))
            Web?.ReqComposeCoreEnchantStone(stones.ServerIdx, row.m_uID, m_sliderMaterialCount.Count);
    }
}
