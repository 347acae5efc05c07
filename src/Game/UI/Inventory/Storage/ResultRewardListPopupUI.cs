using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>What several boxes held, one box after the other. It is opened with a queue of <see cref="RewardBoxInfo"/>.</summary>
public sealed class ResultRewardListPopupUI : UIPopup
{
    const float SecondsForBox = 0.4f;

    /// <summary>The places for rewards. When they run out, more are copied from the first.</summary>
    [Content] List<ListRewardItem> m_listRewardObj = [];

    [Content] ScrollView m_scroll;
    [Content] GameObject m_btnSkip, m_btnConfirm;

    Queue<RewardBoxInfo> m_rewardBox = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.ResultRewardList;

    public static void Open(Queue<RewardBoxInfo> boxes) =>
        Bus?.ShowHighPopupUI(PopupUIType.ResultRewardList, boxes);

    protected override void OnShowPopup(object? obj)
    {
        m_rewardBox = (Queue<RewardBoxInfo>)obj!;
        m_listRewardObj.ForEach(slot => slot.ClearInActiveReward());
        m_scroll.Content.AnchoredPosition = default;
        GameObject.SetActive(true);
        StopRoutines();
        StartRoutine(Reveal());
    }

    public void OnClickSkipDirect()
    {
        StopRoutines();
        while (m_rewardBox.TryDequeue(out var box))
            Place(box);
        ShowButtons(isDone: true);
    }

    IEnumerator Reveal()
    {
        ShowButtons(isDone: false);
        while (m_rewardBox.TryDequeue(out var box))
        {
            Place(box);
            yield return Wait.Seconds(m_rewardBox.Count > 0 ? SecondsForBox : 0);
        }
        ShowButtons(isDone: true);
    }

    void ShowButtons(bool isDone)
    {
        m_btnSkip.SetActive(!isDone);
        m_btnConfirm.SetActive(isDone);
    }

    void Place(RewardBoxInfo box)
    {
        foreach (var reward in box.RewardBoxList.OfType<RewardInfo>())
            (m_listRewardObj.Find(slot => slot.Takes(reward)) ?? AddSlot()).SetInfo(reward);
        VezSoundManager.Instance.PlayUISound("button_gotchaopen");
    }

    ListRewardItem AddSlot()
    {
        var first = m_listRewardObj[0];
        var slot = Instantiate(first.GameObject, first.Transform.Parent).Get<ListRewardItem>()!;
        m_listRewardObj.Add(slot);
        return slot;
    }
}
