using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Companions;

/// <summary>All followers, or those that are free for an errand.</summary>
public sealed class FollowerScrollModule : BaseInventoryModule<FollowerData>
{
    const uint NobodyIsFree = 214090002, TooFewYet = 214090013;

    protected override uint EmptyText =>
        MyHero.FollowerDataList.Values.Count(follower => follower.IsSommon) < Errands.Party ? TooFewYet : NobodyIsFree;

    /// <summary>From now on it lists only those that could be sent out, and tells of clicks there.</summary>
    public void OnRefreshFollowerRequest(IScrollReceiver receiver)
    {
        m_ScrollReceiver = receiver;
        OnRefresh();
    }

    protected override IEnumerable<FollowerData> GetScrollList() =>
        from follower in MyHero.FollowerDataList.Values
        where m_ScrollReceiver == null || follower is { IsSommon: true, IsEquipped: false, Requesting: false }
        let canCome = FollowerSetting.GetSoulStones(follower) >= follower.FollowerInfo.m_iSummonSoulStone
        orderby !follower.IsEquipped, !follower.IsSommon, !canCome, follower.m_iOrder
        select follower;

    public override void OnSelectEvent(BaseScrollItem value) =>
        Bus?.OnSelectItemPreview(new() { ID = value.ITEM_ID, IDX = value.ITEM_IDX });
}

public sealed class FollowerScrollItemModule : CompanionTile
{
    /// <summary>The picker of an errand has none.</summary>
    [Content] Text? m_cSoulStoneCount;
    [Content] Slider? m_cSoulStoneRate;
    [Content] GameObject? m_goRequesting;

    protected override void Draw(object? data)
    {
        if (data is not FollowerData follower)
            return;
        var row = follower.FollowerInfo;
        var canGrow = m_cSoulStoneRate && (follower.GetIsSummonable() || follower.GetIsPromotable());
        Draw(follower, row.m_uNameStringTIDRef, row.m_szBigIcon, follower.Grade, follower.IsEquipped, canGrow);
        m_goRequesting.Show(follower.Requesting);
        SetPriceCount(follower);
    }

    void SetPriceCount(FollowerData follower)
    {
        if (m_cSoulStoneCount && m_cSoulStoneRate)
            FollowerSetting.SetSoulStoneCount(follower, m_cSoulStoneCount, m_cSoulStoneRate);
    }
}
