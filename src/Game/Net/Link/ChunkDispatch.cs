using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>
/// Deals with what the links report: logs in, connects again, and hands messages to their operations.
/// </summary>
static class ChunkDispatch
{
    const uint Connected = 206050010, HungUp = 206050011, Refused = 206050013;
    const float SecondsToChat = 3, SecondsToPlay = 1;
    const int MostReconnects = 5;

    static readonly ReplyHandlers<OvrinPVPResponse> handlers =
        new(typeof(Response), null, Messages.Link.Values, () => ByteString.Empty);

    /// <summary>Attempts since the play link was up last.</summary>
    static int reconnects;

    /// <summary>Whatever goes wrong with one report, the others are dealt with all the same.</summary>
    public static void TakeAll(Session session)
    {
        for (var i = 0; i < Session.MostChunks && session.GetChunk(out var chunk); i++) // more may come all the time
        {
            try
            {
                Take(session, chunk);
            }
            catch (Exception e)
            {
                Logger.Caught(e, $"{chunk.Type} {chunk.Id} was not taken up to its end");
            }
        }
    }

    static void Take(Session session, Chunk chunk)
    {
        var isChat = session.SessionType == E_SessionType.ChattingServer;
        if (chunk.Type is ChunkType.TcpReceived or ChunkType.UdpReceived)
        {
            Receive(chunk);
            return;
        }
        VezLogManager.Debug("{0} : {1} {2}", session.SessionType, chunk.Type, chunk.InnerMessage);
        switch (chunk.Type)
        {
            case ChunkType.TcpConnected:
                if (isChat)
                    ReqTcpchattingLogin(session);
                else
                    EnterPlay(session);
                break;
            case ChunkType.TcpClosed or ChunkType.TcpSendError or ChunkType.ConnectionRefused or ChunkType.TimedOut:
                if (isChat)
                    LeaveChat(session, chunk.Type == ChunkType.TcpClosed ? HungUp : Refused);
                else
                    LeavePlay(session, chunk.Type);
                break;
        }
    }

    static void Receive(Chunk chunk)
    {
        if (handlers.Call(chunk.Id, chunk.Response))
            return;
        var code = chunk.Response!.ErrorCode;
        VezLogManager.Debug("{0}: {1} {2}", chunk.Id, code, chunk.Response.ErrorString);
        if (code == ErrorCode.TcpErrorWebRequest && chunk.Type == ChunkType.TcpReceived)
            VezLoginManager.Instance.SessionClose();
        (chunk.Type == ChunkType.UdpReceived ? ResultRules.OfDatagram(code) : ResultRules.OfLink(code)).Show("");
    }

    // ---- Chat

    static void ReqTcpchattingLogin(Session session)
    {
        ClientNet.eChatState = eChatServerState.eConnect;
        BaseTCPNet.Tell(Connected);
        session.TcpSend(MsgID.MsgTcpchattingLogin, new TCPChattingLoginRequest
        {
            SessionId = VezDataManager.User.session_id,
            UserId = VezDataManager.User.user_idx,
            ServerChangeChannel = Now.iChangeChannel,
        });
    }

    /// <summary>The chat's connection is gone. The player is told once; the game goes on trying.</summary>
    static void LeaveChat(Session session, uint why)
    {
        if (session.SessionErrorConectStringShow)
        {
            session.SessionErrorConectStringShow = false;
            BaseTCPNet.Tell(why);
            BaseTCPNet.Tell(Texts.LookingForOthers);
        }
        BaseTCPNet.GetChatServerInfo(0, SecondsToChat);
    }

    // ---- Play

    static void EnterPlay(Session session)
    {
        reconnects = 0;
        if (!session.TCPConnected)
            return; // the player has left meanwhile
        Bus?.LockUI(true, true, true, false);
        session.TcpSend(MsgID.MsgTcppvplogin, new TCPPVPLoginRequest
        {
            SessionId = VezDataManager.User.session_id,
            UserIdx = VezDataManager.User.user_idx,
            RoomNumber = Now.IsRePvPLogin ? VezDataManager.ArenaPVPData.PVPRoomNumber : 0,
        });
    }

    /// <summary>
    /// Only an attempt to connect is repeated. Without the link neither a match nor a party can go on, and the game
    /// starts anew; while a scene loads, that waits for it.
    /// </summary>
    static void LeavePlay(Session session, ChunkType why)
    {
        session.UDPClose();
        if (why == ChunkType.TimedOut && ++reconnects <= MostReconnects)
        {
            BaseTCPNet.ReConnect(SecondsToPlay);
            return;
        }
        Response.Unlock();
        if (Now.PVP_MatchingState == MatchingState.None)
            return; // the next search connects again
        if (VezSceneManager.Instance.IsLoading)
        {
            VezGameSystem.Instance.RestartGame();
            VezGameSystem.Instance.RestartMessageId = Texts.LostTouch;
            return;
        }
        MessagePopupExtension.ConfirmDlg(Texts.LostTouch, static () => VezGameSystem.Instance.RestartGame());
    }
}
