using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A recipe: what it makes, what that takes, and how many. It is opened with its <see cref="ProductionData"/>.</summary>
public sealed class ProductionMakeInfo : ModulePopup
{
    const uint MakeIt = 213000701, ReallyMake = 213000702, LevelTooLow = 213000703, ChooseGear = 213000706, TooLittleOf = 213000707;
    const uint MayFail = 213000708, KeepsLevel = 213000709, NoMore = 213000710;

    [Content] IconModule m_cMakeItemIcon = new();
    [Content] Text m_cMakeItemName, m_cDescription, m_cPrecent;
    [Content] List<ProductionMaterialModule> m_listMaterial = [];
    [Content] CountPicker m_count;
    [Content] ExtendedButton m_btnMake;

    ProductionData m_cData = null!;

    /// <summary>The piece that goes into it; 0 while none is chosen.</summary>
    long m_materialEquipItemIdx;

    ManufactureInfo Recipe => m_cData.Info;

    int Price => Recipe.m_iCraftGold * m_count.Count;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyProductionMakeInfo;

    public static ProductionMakeInfo? Open(ProductionData data) =>
        Screens.ShowSubPopupUI<ProductionMakeInfo>(PopupUIType.LobbyProductionMakeInfo, data);

    protected override void OnShow(object? argument)
    {
        m_cData = (ProductionData)argument!;
        BeginAnew();
    }

    /// <summary>Forgets what was chosen: it has gone into something.</summary>
    public void BeginAnew()
    {
        m_materialEquipItemIdx = 0;
        Draw(count: 1);
    }

    public override void OnRefresh() => Draw(m_count.Count);

    void Draw(int count)
    {
        ProductionUtil.SetIcon(m_cData.MakeItemEntity, m_cMakeItemIcon, m_cMakeItemName);
        m_cDescription.Value = ProductionUtil.GetRemark(m_cData) is not 0 and var remark
            ? TemplateExtension.GetText(remark)
            : m_cData.MakeItemEntity.InfoText;
        m_cPrecent.Show(Recipe.m_fChance < 1);
        m_cPrecent.Value = Deal.TellChance(Recipe.m_fChance);
        m_count.Show(m_cData.MostAtOnce > 1);
        m_count.Offer(1, ProductionUtil.GetMaxMakeCount(m_cData), count);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        Bus?.OnCloseItemMakeInfo();
    }

    public void OnControllSlider(int count)
    {
        SetMaterialList(count);
        m_btnMake.SetPrice(MoneyType.GOLD, Price);
    }

    void SetMaterialList(int count)
    {
        foreach (var (slot, material) in m_listMaterial.Zip(m_cData.Slots))
            slot.SetInfo(material, count, isPicked: m_materialEquipItemIdx != 0);
    }

    public void OnClickMax() => m_count.OnClickStep(m_cData.MostAtOnce);

    public void OnSelectEquipMaterialItem(long idx)
    {
        m_materialEquipItemIdx = idx;
        SetMaterialList(m_count.Count);
    }

    public void OnClickMake()
    {
        if (m_cData.MakesGear && Refuse.Room(RewardType.ITEMEQUIP)
            || Refuse.If(!ProductionUtil.IsMakeLevel(m_cData), LevelTooLow)
            || Refuse.If(!MyHero.IsProductLimit(m_cData), NoMore)
            || m_cData.Materials.Any(Lacks)
            || Refuse.Gold(Price))
            return;
        var id = m_cData.ID;
        var count = m_count.Count;
        var piece = m_materialEquipItemIdx;
        Tutorials.CheckEndTutorial(25040, TutoTermsType.BUTTON_CLICK, true);
        MessagePopupExtension.BuyDlg(TemplateExtension.GetText(MakeIt), GetQuestion(), MoneyType.GOLD, Price,
            () => Web?.ReqManufactureItem(id, count, piece), null);
        Tutorials.CheckStartTutorial(25050, TutoTermsType.BUTTON_CLICK, "Button");
    }

    string GetQuestion()
    {
        var name = m_cData.MakeItemEntity.Name;
        if (Recipe.m_eCraftResultType == CraftResultType.ENCHANT_SUCCEED)
            return TemplateExtension.GetTextFormat(KeepsLevel, name);
        return Recipe.m_fChance < 1
            ? TemplateExtension.GetTextFormat(MayFail, $"{Recipe.m_fChance * 100:0.#}")
            : TemplateExtension.GetTextFormat(ReallyMake, name);
    }

    /// <summary>Whether there is too little of a material. The player has then been told.</summary>
    bool Lacks(ProductionEntityBase material)
    {
        if (Refuse.If(material.TableType == CraftMaterialTableType.ITEMEQUIP && m_materialEquipItemIdx == 0, ChooseGear))
            return true;
        if (material.IsNeedCountMaterial(m_count.Count))
            return false;
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(TooLittleOf, material.Name));
        return true;
    }
}
