using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using OvrinCommon;

namespace Game.UI.Inventory;

/// <summary>What players think a piece is good for. Who has voted can only take that back.</summary>
public sealed class ItemRecommendViewer : Component
{
    const uint Recommend = 216002001, TakeBack = 216002002;

    /// <summary>For Zarn, raids, rifts and duels, as in <see cref="ITEM_ESTIMATION_TYPE"/>.</summary>
    [Content] List<ExtendedButton> m_listRecommendModule = [];
    [Content] List<Text> m_counts = [];

    int m_itemID;

    ITEM_ESTIMATION_TYPE Own => MyHero.GetMyRecommendInfo((uint)m_itemID);

    bool HasVoted => Own > ITEM_ESTIMATION_TYPE.NotEstimation;

    public void SetInfo(ItemEstimationInfo info)
    {
        GameObject.SetActive(true);
        m_itemID = info.ItemId;
        int[] counts = [info.Zarn, info.Raid, info.DailyInvasion, info.Pvp];
        for (var i = 0; i < counts.Length; i++)
        {
            m_counts[i].Value = CommonUtil.Amount(counts[i]);
            m_listRecommendModule[i].interactable = !HasVoted || Own == ITEM_ESTIMATION_TYPE.Zarn + i;
        }
    }

    public void Close() => GameObject.SetActive(false);

    public void OnClickSelectRecommend(int place)
    {
        var id = m_itemID;
        var vote = ITEM_ESTIMATION_TYPE.Zarn + place;
        MessagePopupExtension.ConfirmDlg(HasVoted ? TakeBack : Recommend, () => Web?.ReqItemEstimation(vote, id), null);
    }
}
