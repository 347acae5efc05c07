using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The workshop: recipes under their tabs, and beside them its level, or the recipe that is chosen.</summary>
public sealed class ProductionPopupUI : UIPopup
{
    const uint Title = 1019, ShowAll = 207090029, ShowPossible = 207090030;

    [Content] TabRow m_cMainCraftToggleParent, m_cSubCraftToggleParent;
    [Content] ProductionScrollModule m_cScroll = new();
    [Content] ProductionLevelUI m_cLevelInfo;
    [Content] ExtendedButton m_btnSort;

    ProductionMakeInfo? m_cMakeInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyProductionPopupUI;

    static CraftMainType MainOf(CraftSubType tab) => tab switch
    {
        CraftSubType.WEAPON => CraftMainType.WEAPON,
        <= CraftSubType.SHOES => CraftMainType.ARMOR,
        <= CraftSubType.DECO => CraftMainType.ACCESSORY,
        CraftSubType.EVENT => CraftMainType.EVENT,
        _ => CraftMainType.ETC,
    };

    protected override void OnCreate()
    {
        m_cSubCraftToggleParent.Listen<CraftSubType>(OnSubCraftToggleTab);
        m_cMainCraftToggleParent.Listen<CraftMainType>(OnMainCraftToggleTab);
    }

    void OnMainCraftToggleTab(CraftMainType main)
    {
        if (main == CraftMainType.ETC)
            Tutorials.CheckEndTutorial(25020, TutoTermsType.BUTTON_CLICK, true);
        OnSubCraftToggleTab(Enum.GetValues<CraftSubType>().First(tab => tab >= CraftSubType.WEAPON && MainOf(tab) == main));
    }

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        GameObject.SetActive(true);
        m_cScroll.OnEnter();
        OnSubCraftToggleTab(CraftSubType.WEAPON);
    }

    protected override void OnHidePopup()
    {
        CloseRecipe();
        m_cScroll.OnDispose();
    }

    protected override void OnFrame() => m_cScroll.OnUpdate();

    void OnSubCraftToggleTab(CraftSubType tab)
    {
        m_cMainCraftToggleParent.Show(MainOf(tab));
        m_cSubCraftToggleParent.Offer<CraftSubType>(other => MainOf(other) == MainOf(tab));
        m_cSubCraftToggleParent.Show(tab);
        m_cScroll.m_eCraftType = tab;
        CloseRecipe();
        OnCloseItemMakeInfo();
        ShowList();
    }

    /// <summary>Goes over from all recipes to those that can be made, or back.</summary>
    public void OnClickSortAll()
    {
        m_cScroll.m_bIsSortAll = !m_cScroll.m_bIsSortAll;
        ShowList();
    }

    void ShowList()
    {
        m_btnSort.SetText(m_cScroll.m_bIsSortAll ? ShowPossible : ShowAll);
        m_cScroll.Rewind();
        m_cScroll.OnRefresh();
    }

    void CloseRecipe()
    {
        if (m_cMakeInfo && m_cMakeInfo.IsModuleActive)
            m_cMakeInfo.OnHide();
    }

    // ---- What the list and the recipe ask for

    public override void OnSelectManufactureItem(ProductionData data)
    {
        m_cLevelInfo.Show(false);
        m_cMakeInfo = ProductionMakeInfo.Open(data);
    }

    public override void OnCloseItemMakeInfo()
    {
        m_cScroll.HideAllMultiSelect();
        m_cLevelInfo.Show(true);
        m_cLevelInfo.UpdateUI();
    }

    public override void OnSelectManufactureEquipItemPreview(SelectItemData selectData)
    {
        if (Tutorials.IsTutorialFocusing())
            return;
        if (selectData.Type is CraftOutputTableType.ITEMEQUIP)
            EquipInfoPreview.Open(selectData.ID);
        else
            MaterialInfoPreview.Open(selectData.ID);
    }

    public override void OnShowManufacturEquipItemScroll(uint itemID) =>
        ProductionSelectMaterialEquipItemScroll.Open(itemID);

    public override void OnSelectItemPreview(SelectItemData selectData)
    {
        if (!m_cMakeInfo || !Screens.FindActivePopupUI(PopupUIType.LobbyProductionMaterialEquipItemScroll))
            return;
        m_cMakeInfo.OnSelectEquipMaterialItem(selectData.IDX);
        Screens.HidePopupUI(PopupUIType.LobbyProductionMaterialEquipItemScroll);
    }

    // ---- What the server has done

    public override void OnUpdateManufactureLevel()
    {
        m_cLevelInfo.UpdateUI();
        m_cLevelInfo.ShowLvUpEffect(MyHero.ProductionLevel);
        m_cScroll.OnRefresh();
    }

    public override void OnLobbyInfoRefresh()
    {
        if (m_cMakeInfo && m_cMakeInfo.IsModuleActive)
            m_cMakeInfo.OnRefresh();
        m_cScroll.OnRefreshManufacture();
    }

    public override void OnUpdateManufacture()
    {
        if (m_cMakeInfo && m_cMakeInfo.IsModuleActive)
            m_cMakeInfo.BeginAnew();
        m_cScroll.OnRefreshManufacture();
    }
}
