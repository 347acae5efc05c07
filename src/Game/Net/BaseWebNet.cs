using System.Security.Cryptography;
using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Tables;

namespace Game.Net;

/// <summary>
/// Carries requests to the game server one at a time, in their order, and hands each reply to its operation before the
/// next request goes out.
/// </summary>
public abstract class BaseWebNet : ClientNet
{
    const uint ConnectionFailure = 254010101;

    readonly Queue<ZarnHttpRequest> m_RequestList = [];
    Task<ZarnHttpResult>? exchange;
    ZarnHttpRequest? underWay;

    /// <summary>Why the request under way waits for the player, as a text; 0 if it doesn't.</summary>
    uint trouble;

    readonly RecurringDialog m_question = new();
    CancellationTokenSource stop = new();

    /// <summary>The number of the last queued request. The server tells a repeated request by it.</summary>
    public int SequenceCount { get; private set; }

    /// <summary>The session's key and IV as the login brought them; null without a session.</summary>
    public ByteString? SessionKey { get; set; }

    /// <inheritdoc cref="SessionKey"/>
    public ByteString? SessionIv { get; set; }

    /// <summary>The exchange whose reply is being handled, or was last.</summary>
    public ZarnHttpResult? CurrentOvrinHttpRequest { get; private set; }

    /// <summary>A request is under way, or waits for its turn.</summary>
    public bool IsExchanging => exchange != null || (m_RequestList.Count > 0 && trouble == 0);

    /// <summary>The player has asked for something, and can do nothing until the answer is there.</summary>
    public bool KeepsPlayerWaiting
    {
        get
        {
            if (underWay is { IsForChatting: false })
                return true;
            foreach (var request in m_RequestList)
                if (!request.IsForChatting)
                    return true;
            return false;
        }
    }

    /// <summary>The request under way waits for the player, who has been asked about it.</summary>
    public bool IsHeld => trouble != 0;

    /// <summary>Whether a request of that kind is queued or under way.</summary>
    public bool IsWaitingFor(MsgID id) => IsWaiting(request => request.Id == id);

    bool IsWaiting(Func<ZarnHttpRequest, bool> fits) => underWay != null && fits(underWay) || m_RequestList.Any(fits);

    /// <summary>
    /// Queues an envelope. The key that the session has now goes with it. What is asked already and not answered yet is
    /// not asked again: that was a second press.
    /// </summary>
    public void SendPacket(OvrinWebRequest cRequest, bool IsLockView, bool isLoadingIconView,
        bool _isRetransmitThePacket, bool isForChatting)
    {
        if (IsWaiting(request => request.AsksTheSameAs(cRequest)))
            return;
        m_RequestList.Enqueue(new(WebServerURI, cRequest, ++SequenceCount, SessionKey, SessionIv)
        {
            IsLockView = IsLockView,
            IsLoadingIconView = isLoadingIconView,
            IsPacketWillBeRetransmitted = _isRetransmitThePacket,
            IsForChatting = isForChatting,
        });
        if (exchange != null && !isForChatting)
            Lock(); // what is under way may leave him free, or a fade has freed him from it
    }

    /// <summary>
    /// The player waits for what he has asked for, also while that is behind something that leaves him free.
    /// </summary>
    void Lock()
    {
        var asked = underWay!.IsForChatting
            ? m_RequestList.FirstOrDefault(static request => !request.IsForChatting) ?? underWay
            : underWay;
        LockUI(asked.IsLockView, asked.IsLoadingIconView, asked.IsForChatting);
    }

    /// <summary>Drops what is queued and what is under way. Forced, it also forgets the session.</summary>
    public void WebLogOut(bool bForceLogOut)
    {
        stop.Cancel();
        if (exchange != null)
            UnLoackUI(); // its reply would have
        stop = new();
        exchange = null;
        if (bForceLogOut)
        {
            SequenceCount = 0;
            SessionKey = null;
            SessionIv = null;
        }
        DropRequests();
    }

    void DropRequests()
    {
        ZarnHttpRequest?[] dropped = [underWay, .. m_RequestList];
        underWay = null;
        trouble = 0;
        m_question.Withdraw();
        m_RequestList.Clear();
        foreach (var request in dropped.OfType<ZarnHttpRequest>())
            TellFailed(request.Id, ErrorCode.Unknown);
    }

    protected static void TellFailed(MsgID id, ErrorCode code) => Bus?.OnRequestFailed(id, code);

    protected override void OnQuit()
    {
        underWay = null; // nobody waits any more
        m_RequestList.Clear();
        WebLogOut(true);
    }

    protected override void OnFrame()
    {
        while (true)
        {
            if (exchange is { IsCompleted: true } ended)
            {
                exchange = null;
                if (IsLost(ended.Result))
                {
                    VezLogManager.Debug("[NetWork Exception] {0}", ended.Result.Result);
                    Hold(underWay, ConnectionFailure);
                    return;
                }
                var asked = underWay;
                underWay = null;
                var code = TakeUp(ended.Result);
                if (ResultRules.OfWeb(code) is { Reaction: Reaction.AskAgain, Text: var text })
                    Hold(asked, text);
                else if (code != ErrorCode.Ok)
                    TellFailed(ended.Result.Request.MsgId, code);
            }
            if (trouble != 0 && VezUIManager.IsInstance() && !Screens.HasMessages(PopupUIType.MsgConfirm))
                AskToTryAgain(); // the question has gone with its scene
            if (trouble != 0 || exchange != null || !m_RequestList.TryDequeue(out var request))
                return;
            Start(request);
        }
    }

    void Start(ZarnHttpRequest request)
    {
        exchange = Begin(request, stop.Token);
        underWay = request;
        Lock();
    }

    // ---- What can't be delivered, or not be carried out for now

    /// <summary>Whether the request has got no reply, so that nobody knows whether it was carried out.</summary>
    static bool IsLost(ZarnHttpResult result) =>
        result.RequestStatus is RequestStatus.Failed or RequestStatus.Exception && !CanGoWithout(result);

    /// <summary>
    /// A report is no reason to stop the game. A server that doesn't keep the reverse story may hang up on the
    /// question, each time anew.
    /// </summary>
    static bool CanGoWithout(ZarnHttpResult result) => result.Request.MsgId == MsgID.MsgClientErrorTxt
        || (result.Request.MsgId == MsgID.MsgReverseStoryInfo && result.IsTurnedAway && !MyHero.IsReverseStoryKept);

    /// <summary>Holds a request back: it stays the next, until the player tries it again or leaves.</summary>
    void Hold(ZarnHttpRequest? request, uint why)
    {
        underWay = request;
        trouble = why;
        UnLoackUI();
        AskToTryAgain();
    }

    void AskToTryAgain() => m_question.Show(new()
    {
        message = TemplateExtension.GetText(trouble),
        confirmAction = TryAgain,
        showCancelButton = true,
        cancelAction = World.Current.Quit,
    });

    void TryAgain()
    {
        if (trouble == 0 || underWay == null)
            return;
        trouble = 0;
        Start(underWay);
    }

    // Apart from the frame, which would make room for what the task captures even when there is nothing to send.
    static Task<ZarnHttpResult> Begin(ZarnHttpRequest request, CancellationToken token) =>
        Task.Run(() => request.Send(token));

    /// <summary>Whatever goes wrong with one reply, those behind it are handled all the same.</summary>
    /// <returns>What became of the request; Unknown without a reply that was taken up to its end.</returns>
    ErrorCode TakeUp(ZarnHttpResult result)
    {
        var outcome = ErrorCode.Unknown;
        CurrentOvrinHttpRequest = result;
        try
        {
            switch (result.RequestStatus)
            {
                case var _ when result.Request.MsgId == MsgID.MsgClientErrorTxt:
                    outcome = ErrorCode.Ok; // a report is no reason to stop the game, whatever becomes of it
                    break;
                case RequestStatus.Success:
                    if (Read(result) is not { } reply)
                        break;
                    VezLogManager.Protobuf(reply.MsgId, isReq: false, ClientNet.WebServerURI);
                    if (ResultRules.OfWeb(reply.ErrorCode).Reaction == Reaction.AskAgain)
                        return reply.ErrorCode;
                    if (ProcessResponseError(reply))
                        SendMessage(reply.MsgId, reply);
                    else
                        OnRefused(result.Request.MsgId, reply.ErrorCode);
                    if (IsInPlaceOfAnswer(reply, result))
                        OnRefused(result.Request.MsgId, outcome);
                    else
                        outcome = reply.ErrorCode;
                    break;
                case RequestStatus.NoRetryContinue:
                    DropRequests();
                    SendMessage(result.Request.MsgId, null);
                    break;
            }
        }
        catch (InvalidProtocolBufferException e)
        {
            GiveUp(result, e.Message);
        }
        catch (Exception e)
        {
            Logger.Caught(e, $"The reply to {result.Request.MsgId} was not taken up to its end");
        }
        UnLoackUI();
        return outcome;
    }

    /// <summary>The reply in the clear, or null if it can't be read.</summary>
    OvrinWebResponse? Read(ZarnHttpResult result)
    {
        try
        {
            return CEncrypter.Deserialize(result.Result, SessionKey, SessionIv);
        }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException or CryptographicException)
        {
            GiveUp(result, e.Message);
            return null;
        }
    }

    /// <summary>
    /// A server may say something else than it was asked, like that a season is over. The request has then come to
    /// nothing.
    /// </summary>
    static bool IsInPlaceOfAnswer(OvrinWebResponse reply, ZarnHttpResult result) =>
        reply.ErrorCode == ErrorCode.Ok && reply.MsgId != result.Request.MsgId;

    /// <summary>Ends the session: with a server that answers nonsense there is no going on.</summary>
    protected void GiveUp(ZarnHttpResult result, string why)
    {
        VezLogManager.Error("The reply to {0} can't be read: {1}", result.Request.MsgId, why);
        WebLogOut(false);
        MessagePopupExtension.ConfirmDlg(ConnectionFailure,
            static () => VezGameSystem.Instance.RestartGame(), World.Current.Quit);
    }

    /// <summary>
    /// A result has been settled here, and its operation will never hear of it. For those that something waits for.
    /// </summary>
    protected virtual void OnRefused(MsgID id, ErrorCode code) { }

    /// <summary>
    /// Calls the operation that takes the reply up. There is none when a request failed that is not tried again.
    /// </summary>
    protected abstract void SendMessage(MsgID id, OvrinWebResponse? response);

    /// <summary>Whether the reply goes to its operation. Of other results the player is told here.</summary>
    static bool ProcessResponseError(OvrinWebResponse res)
    {
        var rule = ResultRules.OfWeb(res.ErrorCode, res.MsgId);
        if (rule is { Reaction: Reaction.Dialog, Text: 0 })
            VezLogManager.Warning("{0} was refused: {1}", res.MsgId, res.ErrorCode);
        rule.Show($"Network Error\n{(int)res.ErrorCode:000000}");
        return rule.Reaction == Reaction.Pass;
    }
}
