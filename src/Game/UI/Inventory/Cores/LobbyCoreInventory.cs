using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// The hero's partner with the three cores that it wears and the stages that they open, and all other cores and stones.
/// </summary>
public sealed class LobbyCoreInventory : BagPopup
{
    [Content] CoreScrollModule m_scrollModuleCurrent = new();
    [Content] List<EquipCoreModule> m_cEquipModule = [];
    [Content] GuardianStageBar m_stages;
    [Content] GameObject m_btnInventoryFilter, m_objComposeBadge;

    protected override Kind BagKind { get; } = new(Texts.Cores, EXPAND_INVENTORY_TYPE.ExpandCore,
        PopupUIType.LobbyCoreInventoryFilter, PopupUIType.LobbyCoreMultiSelect);

    protected override IBagList List => m_scrollModuleCurrent;

    protected override long ShownCharacter => MyHero.CreatureIdx;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreInventory;

    protected override void OnCreate()
    {
        base.OnCreate();
        ListenToTabs<CoreScrollItemType>(m_scrollModuleCurrent.SetTab);
    }

    protected override void OnOpen()
    {
        m_scrollModuleCurrent.SetTab(CoreScrollItemType.WEAPON);
        m_cEquipModule.ForEach(slot => slot.Refresh(IsOpenUI: true));
        m_stages.ShowReached();
    }

    protected override void OnClose()
    {
        VezBadgeManager.Instance.SetIsNewCoreAll_Off();
        m_stages.SetOriginModelPath();
    }

    protected override void Draw()
    {
        m_cEquipModule.ForEach(slot => slot.Refresh(IsOpenUI: false));
        m_btnInventoryFilter.SetActive(m_scrollModuleCurrent.Tab != CoreScrollItemType.Material);
        m_objComposeBadge.SetActive(GetComposeBadge());
        if (Opened<CoreStrengthenUI>() == null && MyHero.ShowCoreUpgrade())
            m_stages.ShowCoreOpenEffect(m_cCharacterViewer!.UIHDRCamera);
    }

    /// <summary>There are stones and gold enough to compose something.</summary>
    static bool GetComposeBadge() => CoreStoneComposeUI.Recipes.Any(row =>
        MyHero.GetMaterialCount(row.m_uCombineID) >= row.m_iCombineValue && MyHero.gold >= row.m_iCombineGold);

    // ---- What the list, the slots and the previews ask for

    public override void OnSelectComposeStone() =>
        Keep(Screens.ShowSubPopupUI<CoreStoneComposeUI>(PopupUIType.LobbyCoreStoneCompose, null));

    public override void OnSelectItemPreview(SelectItemData selectData)
    {
        if (selectData.Type is CoreScrollItemType.Material)
        {
            Close<CoreInfoUI>();
            Keep(CoreStoneInfoUI.Open(selectData.ID));
        }
        else if (MyHero.GetCore(selectData.IDX) is { } core)
        {
            Close<CoreStoneInfoUI>();
            Keep(CoreInfoUI.Open(core));
        }
    }

    public override void OnSelectStrengthenItem(SelectItemData selectData)
    {
        if (Opened<CoreStrengthenUI>() is not { } panel)
            Begin<CoreStrengthenUI>(PopupUIType.LobbyCoreStrengthen, selectData.IDX);
        else if (selectData.Type is CoreScrollItemType.Material)
            panel.SetMaterial(selectData.IDX);
        else
            panel.SetCore(selectData.IDX);
    }

    // ---- What the server has done

    public override void OnUpdateStrengthen(bool isLevelUp)
    {
        m_stages.ShowReached();
        Redraw();
    }

    public override void OnEquipUpdate(List<long> itemList)
    {
        base.OnEquipUpdate(itemList);
        m_stages.ShowReached();
    }
}
