using OvrinProtocol;

namespace Game.Net;

/// <summary>The player's mailbox.</summary>
partial class WebNet
{
    public void ReqGetMailList() => SendRequest(MsgID.MsgGetMailList, new MailBoxRequest());

    void ResGetMailList(MailBoxResponse reply)
    {
        KeepMail(reply.MailList);
        Bus?.OnResGetMailList();
    }

    /// <param name="mailIDX">0 for all.</param>
    public void ReqReceiveMail(long mailIDX) =>
        SendRequest(MsgID.MsgReceiveMail, new ReceiveMailRequest { MailIdx = mailIDX });

    void ResReceiveMail(ReceiveMailResponse reply)
    {
        KeepMail(reply.MailList);
        var posts = ReplyChanges.TakeUp(reply);
        Bus?.OnReceivePost(posts);
        Bus?.OnRefreshMoney();
    }

    static void KeepMail(IList<OvrinCommon.MailBox> mails)
    {
        Now.m_PostList.Clear();
        Now.m_PostList.AddRange(mails);
        Now.PostListedAt = Time.RealNow;
        Now.IsNewPost = mails.Count > 0;
    }

    public void ReqGetMailCount() => SendAside(MsgID.MsgGetMailCount, new GetMailCountRequest());

    void ResGetMailCount(GetMailCountResponse reply)
    {
        Now.IsNewPost = reply.MailCount > 0;
        if (reply.MailCount == 0)
            Now.m_PostList.Clear(); // they were another hero's
        Bus?.OnResGetMailCount(reply.MailCount);
    }
}
