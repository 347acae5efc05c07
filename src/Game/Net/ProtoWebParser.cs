using Game.App;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;

namespace Game.Net;

/// <summary>Puts requests into their envelopes and takes replies out of theirs.</summary>
public abstract class ProtoWebParser : BaseWebNet
{
    readonly ReplyHandlers<OvrinWebResponse> handlers;

    protected ProtoWebParser() => handlers = new(GetType(), this, Messages.Web.Values, () => LastRequest);

    ByteString LastRequest => CurrentOvrinHttpRequest?.Request.Data ?? ByteString.Empty;

    /// <summary>
    /// Queues a request. Unless told otherwise, it blocks input under a tint and an icon, and is tried three times.
    /// </summary>
    /// <param name="sessionID">That of the account unless given.</param>
    /// <param name="userIDX">That of the account unless given.</param>
    public void SendRequest<T>(MsgID msgID, T req, string? sessionID = null, long userIDX = -1, bool bLock = true,
        bool isLoadingIconView = true, bool _isRetransmitThePacket = true, bool isForChatting = false)
        where T : IMessage<T>
    {
        if (VezGameSystem.IsStandAlone)
        {
            TellFailed(msgID, ErrorCode.Unknown);
            return;
        }
        if (!Enum.IsDefined(msgID))
        {
            VezLogManager.Error("Invalid Msg ID : {0}", msgID);
            return;
        }
        var user = VezDataManager.User;
        var envelope = new OvrinWebRequest
        {
            MsgId = msgID,
            SessionId = sessionID ?? user.session_id,
            UserIdx = userIDX == -1 ? user.user_idx : userIDX,
            Data = req.ToByteString(),
            TutorialGroup = CheckTutorialComplete(msgID),
        };
        SendPacket(envelope, bLock, isLoadingIconView, _isRetransmitThePacket, isForChatting);
        VezLogManager.Protobuf(msgID, isReq: true, ClientNet.WebServerURI);
    }

    /// <summary>Queues what the game wants to know by itself. The player goes on meanwhile.</summary>
    protected void SendAside<T>(MsgID msgID, T req) where T : IMessage<T> =>
        SendRequest(msgID, req, bLock: false, isLoadingIconView: false, isForChatting: true);

    /// <inheritdoc cref="VezTutorialManager.GroupEndedBy"/>
    static int CheckTutorialComplete(MsgID msgID) =>
        VezTutorialManager.IsInstance() ? Tutorials.GroupEndedBy(msgID) : 0;

    /// <summary>The message that a reply brings. An empty reply brings one with every field at its default.</summary>
    public static T ParseFrom<T>(OvrinWebResponse response) where T : IMessage<T>, new() =>
        Wire.Parse<T>(response.Data);

    /// <summary>What was asked when the reply came that is being handled; null if the request was empty.</summary>
    public T? ParseFromLastRequest<T>() where T : class, IMessage<T>, new() =>
        LastRequest.IsEmpty ? null : Wire.Parse<T>(LastRequest);

    protected sealed override void SendMessage(MsgID id, OvrinWebResponse? response)
    {
        if (handlers.Has(id))
            handlers.Call(id, response);
        else
            VezLogManager.Error("Nothing takes up the reply to {0}", id);
    }
}
