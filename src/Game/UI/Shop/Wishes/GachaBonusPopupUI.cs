using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>Exchanges the drops of the category that it is opened with for the best gift that they reach.</summary>
public sealed class GachaBonusPopupUI : UIPopup
{
    const uint Reached = 208010007, NoneReached = 208010008, FirstRule = 208010011, Thanks = 208010016;
    const int Rules = 5;

    [Content] Text m_cBonusTitle, m_cDescBonus, m_cRewardBonus;
    [Content] ExtendedButton m_cButtonExchanege;
    [Content] List<GachaBonusInfoModule> m_cBonusInfoModule = [];

    GachaBonusInfo m_bonusinfo = null!;
    /// <summary>As it was when the popup opened: the reply has taken the points before it is told.</summary>
    GachaBonusTier? m_reached;

    public override PopupUIType GetPopupUIType() => PopupUIType.GachaBonusPopupUI;

    public static void Open(GachaCategory category) => Bus?.ShowHighPopupUI(PopupUIType.GachaBonusPopupUI, category);

    protected override void OnShowPopup(object? obj)
    {
        m_bonusinfo = Tables.GachaBonus.FindContext(Convert.ToUInt32(obj), true)!;
        m_reached = m_bonusinfo.TierFor(MyHero.gachaPointData[(GachaPoint)m_bonusinfo.m_uID]);
        foreach (var (module, tier) in m_cBonusInfoModule.Zip(m_bonusinfo.Tiers()))
            module.SetBonusInfo(tier, tier == m_reached);
        m_cBonusTitle.SetText(m_bonusinfo.m_uTitleStringTIDRef);
        var rules = Enumerable.Range((int)FirstRule, Rules).Select(rule => TemplateExtension.GetText((uint)rule));
        m_cDescBonus.Value = string.Join('\n', rules);
        m_cRewardBonus.Value = m_reached == null ? TemplateExtension.GetText(NoneReached)
            : TemplateExtension.GetTextFormat(Reached, TemplateExtension.GetText(m_reached.Name));
        m_cButtonExchanege.SetActive(m_reached != null);
    }

    public void OnClickExchange() => Web?.ReqGachaBonusGet((int)m_bonusinfo.m_uID);

    public override void OnResultGachaBonusRewardData()
    {
        OnClickHidePopupUI();
        var gifts = m_reached?.Gifts
            .Select(id => TemplateExtension.GetPurchasePriceIconName(PurchaseItemType.MATERIAL, id)) ?? [];
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(Thanks, string.Join(", ", gifts)));
    }
}

/// <summary>One of the three gifts.</summary>
public sealed class GachaBonusInfoModule : Component
{
    [Content] Text Title, m_txtPoints;
    [Content] GameObject SelectObject;
    [Content] List<RewardItem> m_boxes = [];

    public void SetBonusInfo(GachaBonusTier tier, bool isReached)
    {
        Title.SetText(tier.Name);
        m_txtPoints.Value = CommonUtil.Amount(tier.Points);
        SelectObject.SetActive(isReached);
        RewardItem.Fill(m_boxes, [.. tier.Gifts.Select(id => new RewardInfo(RewardType.MATERIAL, id, 0))]);
    }
}
