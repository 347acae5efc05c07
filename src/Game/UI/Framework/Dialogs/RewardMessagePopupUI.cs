using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Rewards page by page; the last one has the button that closes it.</summary>
public sealed class RewardMessagePopupUI : UIMessagePopup<RewardMessage>
{
    const uint Next = 200010031;

    readonly Queue<RewardInfo> m_rewardQue = [];
    [Content] ExtendedButton m_buttonNext;
    /// <summary>The places for rewards on a page.</summary>
    [Content] RewardItem[] m_rewardItems = [];
    [Content] RectTransform m_window;
    [Content] Grid m_grid;

    float fullHeight;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgReward;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        m_rewardQue.Clear();
        foreach (var reward in m_cMessage.Rewards)
            m_rewardQue.Enqueue(reward);
        FitWindow();
        ShowRewardItem();
        VezSoundManager.Instance.PlayUISound("alert");
    }

    /// <summary>A few rewards need only one of the two rows.</summary>
    void FitWindow()
    {
        fullHeight = Math.Max(fullHeight, m_window.SizeDelta.Y);
        var spare = m_rewardQue.Count <= m_grid.Columns ? m_grid.Cell.Y + m_grid.Gap : 0;
        m_window.SizeDelta = m_window.SizeDelta with { Y = fullHeight - spare };
    }

    protected override void ConnectButtonListener()
    {
        base.ConnectButtonListener();
        m_buttonNext.AddListener(ShowRewardItem);
    }

    protected override void DisconnectButtonListener()
    {
        base.DisconnectButtonListener();
        m_buttonNext.RemoveListener(ShowRewardItem);
    }

    protected override void SetText()
    {
        if (m_cTitleText)
        {
            m_cTitleText.GameObject.SetActive(true);
            m_cTitleText.Value = m_cMessage.title;
        }
        if (m_cMessageText)
            m_cMessageText.GameObject.SetActive(false);
        if (m_buttonConfirm)
            m_buttonConfirm.SetText(Texts.OkToClose);
        m_buttonNext.SetText(Next);
    }

    /// <summary>Turns the page.</summary>
    public void ShowRewardItem()
    {
        foreach (var view in m_rewardItems)
            view.SetInfo(m_rewardQue.TryDequeue(out var reward) ? reward : null, false);
        m_buttonNext.SetActive(m_rewardQue.Count > 0);
        if (m_buttonConfirm)
            m_buttonConfirm.SetActive(m_rewardQue.Count == 0);
    }
}
