using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>All about one follower, and what can be done with it. It lies over the list.</summary>
public sealed class FollowerInfoUI : UIPopup
{
    const uint TooFewToPromote = 207040009, NotTheHighest = 207040010, NoStones = 207040011, AwayCantRise = 214002003,
        AwayCantWalk = 214002004;

    [Content] Portrait m_portrait;
    [Content] FollowerBuffs m_buffs;
    [Content] Text m_cSoulStoneCount, m_cFollowerStory;
    [Content] Slider m_cSoulStoneRate;
    [Content] ExtendedButton m_cSummonButton, m_cPromotionButton, m_cEquipButton, m_cUnEquipButton, m_cSellSoulStoneButton;
    [Content] GameObject m_objPromotableBadge;

    FollowerData m_cFollowerData = null!;

    FollowerBaseInfo Row => m_cFollowerData.FollowerInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerInfo;

    public static void Open(FollowerData? follower) =>
        Screens.ShowSubPopupUI<FollowerInfoUI>(PopupUIType.LobbyFollowerInfo, follower);

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not FollowerData follower)
        {
            OnClickHidePopupUI();
            return;
        }
        m_cFollowerData = follower;
        Refresh();
    }

    protected override void OnHidePopup() => Bus?.OnHideFollowerInfo();

    public override void OnLobbyInfoRefresh() => Refresh();

    public override void OnEquipUpdate(List<long> itemList) => Refresh();

    void Refresh()
    {
        UpdateFollower(m_cFollowerData);
        UpdateEnchantPrice(m_cFollowerData);
        SetActiveButton(m_cFollowerData);
    }

    void UpdateFollower(FollowerData follower)
    {
        m_portrait.SetInfo(follower);
        m_buffs.SetInfo(follower.BuffInfo);
        m_cFollowerStory.SetText(Row.m_uInfoStringTIDRef);
        FollowerSetting.SetSoulStoneCount(follower, m_cSoulStoneCount, m_cSoulStoneRate);
    }

    void UpdateEnchantPrice(FollowerData follower)
    {
        m_cSummonButton.SetPrice(MoneyType.GOLD, Row.m_iSummonGold);
        m_cPromotionButton.SetPrice(MoneyType.GOLD, follower.PromotionInfo?.m_iPromotionGold ?? 0);
    }

    void SetActiveButton(FollowerData follower)
    {
        var isAtTop = follower.Grade == GradeType.GRADE_ANCIENT;
        m_cSummonButton.SetActive(!follower.IsSommon);
        m_cEquipButton.SetActive(follower is { IsSommon: true, IsEquipped: false });
        m_cUnEquipButton.SetActive(follower.IsEquipped);
        m_cPromotionButton.SetActive(follower.IsSommon && !isAtTop);
        m_cSellSoulStoneButton.SetActive(follower.IsSommon && isAtTop);
        m_objPromotableBadge.SetActive(follower.GetIsPromotable());
    }

    bool RefuseStones(uint text)
    {
        if (FollowerSetting.GetSoulStones(m_cFollowerData) >= FollowerSetting.GetNeed(m_cFollowerData))
            return false;
        if (Tables.SoulStone.FindContext(Row.m_uSoulStoneTIDRef) is { } stone)
        {
            var name = TemplateExtension.GetText(stone.m_uNameStringTIDRef);
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(text, name));
        }
        return true;
    }

    static GameProxy? OpenPanel()
    {
        var bus = Bus;
        bus?.ShowPopupUI(PopupUIType.LobbyFollowerSubPopupUI);
        return bus;
    }

    public void OnClickFollowerSummon()
    {
        if (!RefuseStones(Texts.NotEnoughOf) && !Refuse.Gold(Row.m_iSummonGold))
            Web?.ReqSummonFollower((int)Row.m_uID);
    }

    public void OnClickEquipFollower()
    {
        if (!Refuse.Briefly(m_cFollowerData.Requesting, AwayCantWalk))
            Web?.ReqEquipFollower(m_cFollowerData.IDX, true);
    }

    public void OnClickUnEquipFollower() => Web?.ReqEquipFollower(m_cFollowerData.IDX, false);

    public void OnClickPromotion()
    {
        if (!Refuse.Briefly(m_cFollowerData.Requesting, AwayCantRise) && !RefuseStones(TooFewToPromote))
            OpenPanel()?.OnFollowerPromotion(m_cFollowerData);
    }

    public void OnClickSoulStoneSell()
    {
        if (!Refuse.If(m_cFollowerData.Grade < GradeType.GRADE_ANCIENT, NotTheHighest)
            && !Refuse.If(FollowerSetting.GetSoulStones(m_cFollowerData) < 1, NoStones))
            OpenPanel()?.OnFollowerSoulStoneSell(m_cFollowerData);
    }

    public void OnClickPreviewPopupUI() => OpenPanel()?.OnFollowerPreview(m_cFollowerData);

    public void OnClickRootInfo() => RootInfoPreview.Open(RewardType.SOULSTONE, Row.m_uSoulStoneTIDRef);
}
