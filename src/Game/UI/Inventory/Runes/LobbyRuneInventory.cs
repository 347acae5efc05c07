using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The hero's runes, and the pages that they are set into.</summary>
public sealed class LobbyRuneInventory : BagPopup
{
    const uint SetHere = 207030001, LoseTheOther = 207030002, Wear = 207020005, Exchange = 200020098, Cancel = 5003;
    const uint OtherIsLocked = 207090021;

    [Content] LobbyRuneInventoryScroll m_cCurrentScroll = new();
    [Content] InventoryRunePage m_runeEquipPages;
    [Content] LobbyRuneDetailScrollModule m_cDetailScrollModule = new();

    protected override Kind BagKind { get; } = new(Texts.Runes, EXPAND_INVENTORY_TYPE.ExpandRune,
        PopupUIType.LobbyRuneInventoryFilter, PopupUIType.LobbyRuneInvenMultiSelect);

    protected override IBagList List => m_cCurrentScroll;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRuneInventory;

    protected override void OnCreate()
    {
        base.OnCreate();
        ListenToTabs<RuneEquipSlot>(m_cCurrentScroll.SetTab);
    }

    protected override void OnOpen()
    {
        m_cCurrentScroll.SetTab(RuneEquipSlot.RED);
        List.SetSortType(SortType.BASE);
        m_runeEquipPages.SetRunePage();
        m_cDetailScrollModule.OnDispose();
    }

    protected override void OnClose() => VezBadgeManager.Instance.SetIsNewRuneAll_Off();

    protected override void Draw()
    {
        if (!List.IsBrowsing)
            m_runeEquipPages.Equip(0);
        m_runeEquipPages.Refresh();
        if (m_cDetailScrollModule.IsModuleActive)
            m_cDetailScrollModule.SetPage(m_runeEquipPages.CurrentPageId);
    }

    /// <summary>Shows all that the runes of the page give, or the page again.</summary>
    public void OnClickRunePageStatus()
    {
        if (m_cDetailScrollModule.IsModuleActive)
            m_cDetailScrollModule.OnDispose();
        else
            m_cDetailScrollModule.OnEnter();
        Redraw();
    }

    public override bool HoldsBackKey()
    {
        if (base.HoldsBackKey())
            return true;
        if (!m_cDetailScrollModule.IsModuleActive || Screens.GetActivePopup() != GetPopupUIType())
            return false;
        OnClickRunePageStatus();
        return true;
    }

    // ---- What the list, the page and the previews ask for

    public override void OnSelectItemPreview(SelectItemData selectData)
    {
        if (MyHero.GetRune(selectData.IDX) is not { } rune)
            return;
        Keep(RunePreviewModule.Open(rune));
        m_runeEquipPages.Equip(0);
    }

    public override void OnSelectStrengthenItem(SelectItemData selectData) =>
        Pick<RuneComposeModule>(PopupUIType.LobbyRuneCompose, selectData.IDX);

    public override void OnSelectPromotionItem(SelectItemData selectData) =>
        Pick<RunePromotionModule>(PopupUIType.LobbyRunePromotion, selectData.IDX);

    public override void OnShowRunePage(uint uRunePage)
    {
        m_cDetailScrollModule.OnDispose();
        m_runeEquipPages.ShowRunePage(uRunePage);
        Redraw();
    }

    /// <summary>The previews give way to the page, and the player chooses one of the places that it fits into.</summary>
    public override void OnShowRuneEquipEnabe(long lRuneIdx)
    {
        Close<ModulePopup>();
        m_cDetailScrollModule.OnDispose();
        m_runeEquipPages.Equip(lRuneIdx);
        NarrowList();
    }

    public override void OnSelectRuneSlot(int slotIndex)
    {
        var page = MyHero.GetRunePage(m_runeEquipPages.CurrentPageId)!;
        var rune = m_runeEquipPages.CurrentRuneIdx;
        var isTaken = page.IsAttachRune(slotIndex);
        if (Refuse.If(page.GetRuneIdxBySlot(slotIndex) is { isLock: true }, OtherIsLocked))
            return;
        var question = TemplateExtension.GetText(isTaken ? LoseTheOther : SetHere);
        var yes = TemplateExtension.GetText(isTaken ? Exchange : Wear);
        MessagePopupExtension.ConfirmDlg(question, yes, TemplateExtension.GetText(Cancel), true, SetIn, null);

        void SetIn()
        {
            m_runeEquipPages.Equip(0);
            Web?.ReqEquipRuneStone(m_runeEquipPages.CurrentPageIdx, slotIndex, rune, true);
        }
    }

    // ---- What the server has done

    public override void OnUpdateRunePage()
    {
        m_cDetailScrollModule.OnDispose();
        Redraw();
    }

    public override void OnResultRune_Compose(long lRuneIdx)
    {
        Opened<RuneComposeModule>()?.SetResultRune(lRuneIdx);
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        Redraw();
    }

    public override void OnResultRune_promotion(long lRuneIdx) => Opened<RunePromotionModule>()?.SetResultRune();

    public override void OnShowAddRewardItems(IEnumerable<RewardInfo> rewards) =>
        MessagePopupExtension.RewardDlg(Texts.Rewards, rewards);
}
