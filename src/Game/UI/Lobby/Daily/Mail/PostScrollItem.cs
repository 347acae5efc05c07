using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A mail: who it is from, what is in it, and how long it waits.</summary>
public sealed class PostScrollItem : BaseScrollItem
{
    const uint TimeLeft = 205010012, TakeItOut = 205010013, NoWayBack = 205010014, Receive = 200020088, Later = 200020089;

    [Content] Image m_imgPostItem;
    [Content] Text m_txtPostTitle, m_txtPostInfo, m_txtRemainTime;
    [Content] List<RewardItem> m_rewardList = [];

    MailBox? m_postData;
    IScrollReceiver? m_receiver;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not MailBox mail)
            return;
        (m_postData, m_receiver, itemIDX) = (mail, receiver, mail.MailIdx);
        var left = TimeSpan.FromSeconds(mail.ExpireTime is > 0 and var seconds ? (int)Math.Min(seconds, int.MaxValue) : 0);
        CommonUtil.SetIcon(mail.GetPostBoxDataIcon(), m_imgPostItem);
        (m_txtPostTitle.Value, m_txtPostInfo.Value) = (mail.GetPostBoxDataName(), mail.GetPostBoxDataMessage());
        m_txtPostInfo.Show(m_txtPostInfo.Value != "");
        m_txtRemainTime.SetTextFormat(TimeLeft, left.Days, left.Hours, left.Minutes);
        RewardItem.Fill(m_rewardList, mail.GetPostBoxReward());
    }

    public void OnClickPostTake()
    {
        if (!m_postData!.IsPurchase())
            Take();
        else
            MessagePopupExtension.ConfirmDlg(new ConfirmMessageDialog
            {
                title = TemplateExtension.GetText(TakeItOut), message = TemplateExtension.GetText(NoWayBack), showCancelButton = true,
                confirmText = TemplateExtension.GetText(Receive), cancelText = TemplateExtension.GetText(Later), confirmAction = Take,
            });
    }

    void Take() => m_receiver?.OnSelectEvent(this);
}
