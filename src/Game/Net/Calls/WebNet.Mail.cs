using Game.App;
using OvrinProtocol;

namespace Game.Net;

/// <summary>What is sent to the player.</summary>
partial class WebNet
{
    public void ReqGetMailCount() => SendRequest(MsgID.MsgGetMailCount, new GetMailCountRequest());

    void ResGetMailCount(GetMailCountResponse reply)
    {
        VezDataManager.GameData.IsNewPost = reply.MailCount > 0;
        VezProxyManager.GetGameProxy()?.OnResGetMailCount(reply.MailCount);
    }
}
