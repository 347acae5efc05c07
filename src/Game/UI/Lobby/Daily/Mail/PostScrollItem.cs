/*
 * Draws one row of the mailbox and passes a claim on it to the list. SetInfo keeps the mail and
 * the receiver, and the clicks rely on both. OnFrame keeps the time left up to date, and
 * OnClickPostTake ends in Take, for a purchase only after the player has confirmed.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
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
    int shownMinutes;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not MailBox mail)
            return;
        m_postData = mail;
        m_receiver = receiver;
        itemIDX = mail.MailIdx;
        // Rows can be given another mail. With -1 the call of OnFrame below writes the time even
        // if the mail before had as many minutes left.
        shownMinutes = -1;
        CommonUtil.SetIcon(mail.GetPostBoxDataIcon(), m_imgPostItem);
        m_txtPostTitle.Value = mail.GetPostBoxDataName();
        m_txtPostInfo.Value = mail.GetPostBoxDataMessage();
        m_txtPostInfo.Show(m_txtPostInfo.Value != "");
        RewardItem.Fill(m_rewardList, mail.GetPostBoxReward());
        OnFrame();
    }

    protected override void OnFrame()
    {
        // Whole minutes, so that the text is set once a minute and not each frame. With 93784
        // seconds left it is 1563, shown as 1 day, 2 hours and 3 minutes. Without a mail it is 0.
        var minutes = (int)((m_postData?.SecondsLeft() ?? 0) / 60);
        if (minutes != shownMinutes)
            m_txtRemainTime.SetTextFormat(TimeLeft, minutes / 1440, minutes / 60 % 24, minutes % 60);
        shownMinutes = minutes;
    }

    public void OnClickPostTake()
    {
        // A purchase is claimed only from the dialog's confirmAction; cancelling sends nothing.
        if (!m_postData!.IsPurchase())
            Take();
        else
            MessagePopupExtension.ConfirmDlg(new ConfirmMessageDialog
            {
                title = TemplateExtension.GetText(TakeItOut),
                message = TemplateExtension.GetText(NoWayBack),
                showCancelButton = true,
                confirmText = TemplateExtension.GetText(Receive),
                cancelText = TemplateExtension.GetText(Later),
                confirmAction = Take,
            });
    }

    void Take() => m_receiver?.OnSelectEvent(this);
}
