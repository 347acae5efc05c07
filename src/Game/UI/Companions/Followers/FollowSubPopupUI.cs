using Engine.Core;
using Engine.Movies;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>
/// Holds the panels that work on a follower. It is opened empty; the event that follows says which one is meant.
/// </summary>
public sealed class FollowSubPopupUI : UIPopup
{
    [Content] FollowPromotionModule m_cSubPromotionModule;
    [Content] FollowStoneSellModule m_cSubStoneSellModule;
    [Content] GameObject m_cSubPreviewModule;
    [Content] MoviePlayer m_cPlayer;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerSubPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_strPopupName = TemplateExtension.GetText(Texts.Followers);
        m_cSubPromotionModule.Show(false);
        m_cSubStoneSellModule.Show(false);
        m_cSubPreviewModule.SetActive(false);
    }

    /// <summary>Also after each promotion: the panel stays for as long as there can be another.</summary>
    public override void OnFollowerPromotion(FollowerData data)
    {
        if (data.GetIsPromotable())
            m_cSubPromotionModule.SetInfo(data);
        else
            OnClickHidePopupUI();
    }

    public override void OnFollowerSoulStoneSell(FollowerData data) => m_cSubStoneSellModule.SetInfo(data);

    public override void OnFollowerSoulStoneSellRefresh() => m_cSubStoneSellModule.Refresh();

    public override void OnFollowerPreview(FollowerData data)
    {
        m_cSubPreviewModule.SetActive(true);
        m_cPlayer.File = data.FollowerInfo.m_szPreview;
        m_cPlayer.Play();
    }
}

/// <summary>A follower before and after its promotion.</summary>
public sealed class FollowPromotionModule : Component
{
    [Content] List<Portrait> m_cFollower = [];
    [Content] FollowerBuffs m_cBuffs;
    /// <summary>How many soul stones there are, before and after.</summary>
    [Content] List<Text> SoulStoneCount = [];
    [Content] ExtendedButton m_btnConfirm;

    FollowerData m_cFollowerData = null!;

    int Price => m_cFollowerData.PromotionInfo!.m_iPromotionGold;

    public void SetInfo(FollowerData follower)
    {
        m_cFollowerData = follower;
        m_cFollower[0].SetInfo(follower);
        m_cFollower[1].SetInfo(follower, addGrade: 1);
        m_cBuffs.SetInfo(follower.FollowerInfo.GetBuffInfo(follower.Grade + 1));
        FollowerSetting.SetSoulStone(follower, SoulStoneCount[0], isPromotion: false);
        FollowerSetting.SetSoulStone(follower, SoulStoneCount[1], isPromotion: true);
        m_btnConfirm.SetPrice(MoneyType.GOLD, Price);
        GameObject.SetActive(true);
    }

    public void OnClickPromotion()
    {
        if (!Refuse.Gold(Price))
            Web?.ReqPromotionFollower(m_cFollowerData.IDX);
    }
}

/// <summary>Gold for the soul stones of a follower that needs no more.</summary>
public sealed class FollowStoneSellModule : Component
{
    const uint ChooseHowMany = 207040013;

    [Content] Portrait m_portrait;
    [Content] CountPicker m_count;
    [Content] ExtendedButton m_btnConfirm;

    FollowerData m_followerData = null!;

    uint Stone => m_followerData.FollowerInfo.m_uSoulStoneTIDRef;

    int m_iOneCountGold => Tables.SoulStone.FindContext(Stone, true)!.m_iSellGold;
    long Gain => (long)m_count.Count * m_iOneCountGold;

    public void SetInfo(FollowerData follower)
    {
        m_followerData = follower;
        m_portrait.SetInfo(follower);
        GameObject.SetActive(true);
        Refresh();
    }

    public void Refresh()
    {
        if (GameObject.ActiveSelf)
            m_count.Offer(0, FollowerSetting.GetSoulStones(m_followerData), 0);
    }

    public void OnRefresh_Value() => m_btnConfirm.SetPrice(MoneyType.GOLD, (int)Math.Min(int.MaxValue, Gain));

    public void OnClickSoulStoneSell()
    {
        var idx = MyHero.GetSoulStone(Stone)!.SoulIdx;
        var count = m_count.Count;
        if (!Refuse.If(count < 1, ChooseHowMany))
            Deal.AskToSell(count, Gain, () => Web?.ReqSellSoul(idx, count));
    }
}
