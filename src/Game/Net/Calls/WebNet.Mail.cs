using Game.App;
using OvrinProtocol;

namespace Game.Net;

/// <summary>The player's mailbox.</summary>
partial class WebNet
{
    public void ReqGetMailList() => SendRequest(MsgID.MsgGetMailList, new MailBoxRequest());

    void ResGetMailList(MailBoxResponse reply)
    {
        KeepMail(reply.MailList);
        VezProxyManager.GetGameProxy()?.OnResGetMailList();
    }

    /// <param name="mailIDX">0 for all.</param>
    public void ReqReceiveMail(long mailIDX) => SendRequest(MsgID.MsgReceiveMail, new ReceiveMailRequest { MailIdx = mailIDX });

    void ResReceiveMail(ReceiveMailResponse reply)
    {
        KeepMail(reply.MailList);
        var posts = ReplyChanges.TakeUp(reply);
        VezProxyManager.GetGameProxy()?.OnReceivePost(posts);
        VezProxyManager.GetGameProxy()?.OnRefreshMoney();
    }

    static void KeepMail(IList<OvrinCommon.MailBox> mails)
    {
        VezDataManager.GameData.m_PostList.Clear();
        VezDataManager.GameData.m_PostList.AddRange(mails);
        VezDataManager.GameData.PostListedAt = Time.RealNow;
        VezDataManager.GameData.IsNewPost = mails.Count > 0;
    }

    public void ReqGetMailCount() => SendAside(MsgID.MsgGetMailCount, new GetMailCountRequest());

    void ResGetMailCount(GetMailCountResponse reply)
    {
        VezDataManager.GameData.IsNewPost = reply.MailCount > 0;
        if (reply.MailCount == 0)
            VezDataManager.GameData.m_PostList.Clear(); // they were another hero's
        VezProxyManager.GetGameProxy()?.OnResGetMailCount(reply.MailCount);
    }
}
