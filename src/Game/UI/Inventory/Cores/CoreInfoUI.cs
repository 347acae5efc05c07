using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The card of one of the hero's cores, with what can be done with it. It is opened with the core's index.</summary>
public sealed class CoreInfoUI : BasePreviewModule
{
    const uint KindOfThing = 207000005;

    [Content] InvenScrollCore m_cCoreItem;
    [Content] List<CoreTextScrollItemModule> m_options = [];
    [Content] ExtendedButton m_btnEnchant, m_btnEquip, m_btnUnEquip;

    Core m_cCurrentCore = null!;

    public override PopupUIType GetPopupUIType() =>
        m_isEquiped ? PopupUIType.LobbyCoreEquipPreview : PopupUIType.LobbyCoreSelectPreview;

    public static CoreInfoUI? Open(Core core) => Screens.ShowSubPopupUI<CoreInfoUI>(
        core.Equipped ? PopupUIType.LobbyCoreEquipPreview : PopupUIType.LobbyCoreSelectPreview, core.CoreIdx);

    protected override void OnShow(object? argument) => SetPreview((long)argument!);

    public override void OnRefresh() => SetPreview(m_cCurrentCore.CoreIdx);

    void SetPreview(long idx)
    {
        if (MyHero.GetCore(idx) is not { Context: { } row } core || core.Equipped != m_isEquiped)
        {
            OnHide();
            return;
        }
        m_cCurrentCore = core;
        m_cCoreItem.SetInfo(core, null);
        ShowHead(row.m_uNameStringTIDRef, GradeType.NONE, TemplateExtension.GetText(KindOfThing), core.LockFlag);
        CoreTextScrollItemModule.Fill(m_options, core);
        m_btnEquip.SetActive(!core.Equipped);
        m_btnUnEquip.SetActive(core.Equipped);
        m_btnEnchant.interactable = CoreSetting.IsEnchantInfo(core);
    }

    public void OnClickEquip(bool isEquip) => Web?.ReqEquipCore(m_cCurrentCore.CoreIdx, isEquip);

    public override void OnClickItemLock() => Web?.ReqLockCore([m_cCurrentCore.CoreIdx], !m_cCurrentCore.LockFlag);

    public void OnClickEnchant()
    {
        var core = m_cCurrentCore;
        if (!CoreStrengthenUI.Refuses(core))
            Bus?.OnSelectStrengthenItem(new() { ID = (uint)core.CoreId, IDX = core.CoreIdx, Type = CoreScrollItemType.WEAPON });
    }

    public void OnClickSell()
    {
        var core = m_cCurrentCore;
        if (!Refuse.Sale(core.Context!.m_iisSellBool, core.LockFlag, core.Equipped))
            Deal.AskToSell(1, core.Context.m_iSellGold, () => Web?.ReqSellCore([core.CoreIdx]));
    }
}
