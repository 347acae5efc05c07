/*
 * Shows the hero's mails and claims one of them or all at once. The rows come from Now.m_PostList,
 * which is emptied on opening and asked for anew, and the server's replies redraw them. Every
 * claim goes through Take, which notes in asked what it was for; OnReceivePost then looks for that
 * in the mails still there, to ask again or to tell that there is no room. OnFrame asks for the
 * list again once a mail has expired.
 */
using Engine.Core;
using Game.UI.Framework;
using Game.UI.Social;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The mailbox. Every reply brings all that is in it.</summary>
public sealed class PostPopupUI : ClaimPopup
{
    public const uint Mail = 1010;
    const uint OneByOne = 205010015, YouReceived = 200020013, NoRoom = 205020104;
    /// <summary>
    /// Sent in place of a mail's index to claim all that may be claimed together.
    /// </summary>
    const long All = 0;

    [Content] ClaimList<MailBox> m_scrollPost = new();
    [Content] RefreshGaurd m_refreshGaurd;
    [Content] GameObject m_btnTakeAll;

    /// <summary>
    /// What the last claim was for, a mail's index or All. OnReceivePost has no other way to know.
    /// </summary>
    long asked;
    /// <summary>
    /// Set from the request for an expired mail until the list comes. Without it OnFrame would send
    /// a request each frame.
    /// </summary>
    bool isOutdated;

    static List<MailBox> Mails => Now.m_PostList;

    protected override uint Title => Mail;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPostPopupUI;

    protected override void OnOpen(object? argument)
    {
        Mails.Clear(); // they may be another hero's
        m_scrollPost.Selected = row => Take(row.ITEM_IDX);
        m_scrollPost.OnEnter(static () => Mails);
        Web?.ReqGetMailList();
    }

    protected override void OnHidePopup() => m_refreshGaurd.ResetCoolTime();

    protected override void OnFrame()
    {
        m_scrollPost.OnUpdate();
        // A mail whose ExpireTime is 0 or less is not taken for expired here.
        if (isOutdated || !Mails.Exists(static mail => mail.ExpireTime > 0 && mail.SecondsLeft() <= 0))
            return;
        isOutdated = true; // one has expired, and the server has thrown it away
        Web?.ReqGetMailList();
    }

    protected override void Draw()
    {
        // Until the list has come, nobody knows that it is empty.
        if (Web?.IsWaitingFor(OvrinProtocol.MsgID.MsgGetMailList) == true && Mails.Count == 0)
            m_scrollPost.Clear();
        else
            m_scrollPost.OnRefresh();
        m_btnTakeAll.SetActive(Mails.Count > 0);
    }

    public void OnClickPostRefresh()
    {
        m_refreshGaurd.StartCoolTime();
        Web?.ReqGetMailList();
    }

    /// <summary>
    /// Purchases do not go with the rest. Three purchases alone bring the dialog and no request;
    /// two purchases and a gift send the claim for all.
    /// </summary>
    public void OnClickTakeAll()
    {
        if (Mails.Count == 0)
            MessagePopupExtension.SystemDlg(Texts.NoLetters);
        else if (Mails.TrueForAll(mail => mail.IsPurchase()))
            MessagePopupExtension.ConfirmDlg(OneByOne);
        else
            Take(All);
    }

    void Take(long mailIdx)
    {
        asked = mailIdx;
        Web?.ReqReceiveMail(mailIdx);
    }

    public override void OnResGetMailList()
    {
        isOutdated = false;
        Redraw();
    }

    public override void OnReceivePost(List<RewardInfo> postList)
    {
        Redraw();
        if (postList is [var only])
        {
            // A reward whose value is 0 is still announced as 1.
            var words = TemplateExtension.GetTextFormat(YouReceived, only.Name, Math.Max(1, only.Value));
            MessagePopupExtension.OpenGetDlg(words, only.IconPath);
        }
        else if (postList.Count > 1)
            MessagePopupExtension.RewardDlg(Texts.Rewards, postList);
        // What was asked for and is still in the list was not handed out. Purchases do not count
        // after a claim for all, as they stay behind anyway.
        if (!Mails.Exists(mail => asked == All ? !mail.IsPurchase() : mail.MailIdx == asked))
            return;
        // Rewards in the reply mean that the claim got further, so it is worth repeating. A reply
        // without any ends the round, or it would go on for ever with a full bag.
        if (asked == All && postList.Count > 0)
            Take(All); // a server may hand them out by pages
        else
            MessagePopupExtension.ConfirmDlg(NoRoom);
    }
}
