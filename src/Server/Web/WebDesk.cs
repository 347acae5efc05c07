using System.Security.Cryptography;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Server.Accounts;
using Server.Deeds;
using Server.Login;
using Server.Storage;

namespace Server.Web;

/// <summary>
/// Takes requests out of their envelopes and has them answered. An answer that got lost is given again when its request
/// comes again; nothing is carried out twice.
/// </summary>
sealed class WebDesk(GameServer server, IEnumerable<Type> families)
{
    static readonly StoredReply sessionIsOver = new() { ErrorCode = (int)ErrorCode.IncorrectSessionInfo };
    readonly Operations operations = new(families);

    /// <param name="text">The envelope as it travels.</param>
    /// <param name="isGone">Whether the sender has given up. It will ask
    /// again, so nothing is carried out for it now.</param>
    /// <returns>The envelope of the reply.</returns>
    /// <exception cref="InvalidDataException">Nothing can be made of the text.</exception>
    public string Answer(string text, Func<bool> isGone)
    {
        OvrinWebRequest envelope;
        bool isRetry;
        (ByteString? Key, ByteString? Iv) keys;
        IMessage? request;
        try
        {
            envelope = Wire.Parse<OvrinWebRequest>(Convert.FromBase64String(text));
            isRetry = envelope.MsgId == MsgID.MsgRetry;
            if (isRetry)
                envelope = Wire.Parse<RetryRequest>(CEncrypter.Decrypt(envelope.Data, null, null)).Req ?? new();
            keys = Open(envelope, out request);
        }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException or CryptographicException)
        {
            throw new InvalidDataException(e.Message, e);
        }
        var reply = Answer(envelope, request, hasSessionKey: keys.Key != null, isRetry, isGone);
        return Convert.ToBase64String(new OvrinWebResponse
        {
            MsgId = reply.Notice != 0 ? (MsgID)reply.Notice : envelope.MsgId,
            SequenceCount = envelope.SequenceCount,
            ErrorCode = (ErrorCode)reply.ErrorCode,
            Data = CEncrypter.Encrypt(reply.Data, keys.Key, keys.Iv),
        }.ToByteArray());
    }

    /// <summary>
    /// Decrypts the envelope's data, and answers the keys for the reply: a client reads as it writes.
    /// </summary>
    /// <param name="request">Null if it has not been read yet.</param>
    (ByteString? Key, ByteString? Iv) Open(OvrinWebRequest envelope, out IMessage? request)
    {
        var data = envelope.Data;
        if (envelope.SessionId != "" && !CEncrypter.BringsItsKey(envelope.MsgId))
        {
            var keys = server.Keys.Of(envelope.SessionId);
            try
            {
                envelope.Data = CEncrypter.Decrypt(data, keys.Key, keys.Iv);
                request = operations.Find(envelope.MsgId)?.Read(envelope.Data);
                if (request != null && HasMore(envelope.Data, request))
                    throw new CryptographicException("noise that looks like a message");
                return keys;
            }
            catch (Exception e) when (e is InvalidProtocolBufferException or CryptographicException)
            {
                // The client has forgotten the session's key, but not yet the session.
            }
        }
        envelope.Data = CEncrypter.Decrypt(data, null, null);
        request = null;
        return default;
    }

    /// <summary>
    /// Fields that the request doesn't have. Of blocks made up without the
    /// key, one in some 15,000 can be read, and has nothing else.
    /// </summary>
    static bool HasMore(ByteString data, IMessage request) =>
        request.Descriptor.Parser.ParseFrom(data).CalculateSize() != request.CalculateSize();

    StoredReply Answer(OvrinWebRequest envelope, IMessage? request, bool hasSessionKey, bool isRetry, Func<bool> isGone)
    {
        // A session's id travels in the clear. Only its key proves anything.
        if (envelope.SessionId != "" && !hasSessionKey)
        {
            if (!CEncrypter.BringsItsKey(envelope.MsgId))
                return sessionIsOver;
            envelope.SessionId = "";
        }
        var operation = operations.Find(envelope.MsgId);
        request ??= Read(operation, envelope);
        try
        {
            return server.Store.Run(() => Answer(envelope, operation, request, isRetry, isGone));
        }
        catch (Exception e) when (Mishaps.Explain(e) is { } words)
        {
            Log.Error($"{envelope.MsgId} was not carried out. {words}");
            return new() { ErrorCode = (int)(Mishaps.IsDamage(e) ? ErrorCode.InvalidData : ErrorCode.Dberror) };
        }
    }

    static IMessage? Read(Operations.Operation? operation, OvrinWebRequest envelope)
    {
        try
        {
            return operation?.Read(envelope.Data);
        }
        catch (InvalidProtocolBufferException e)
        {
            throw new InvalidDataException(e.Message, e);
        }
    }

    StoredReply Answer(OvrinWebRequest envelope, Operations.Operation? operation, IMessage? request,
        bool isRetry, Func<bool> isGone)
    {
        var hasSession = envelope.SessionId != "";
        var account = hasSession ? server.Accounts.Find(envelope.UserIdx) : Owners.Of(request, server.Accounts);
        if (account == null)
            return hasSession ? sessionIsOver : CarryOut(envelope, null, operation, request);

        var last = hasSession ? account.Replies.InSession : account.Replies.BeforeLogin;
        if (last != null && IsRepeated(envelope, isRetry, last))
            return last;
        var isStale = last?.SessionId == envelope.SessionId && last.SequenceCount >= envelope.SequenceCount;
        if (hasSession && (isStale || envelope.SessionId != account.User.SessionId))
            return sessionIsOver;
        if (isGone())
            throw new InvalidDataException("the sender has gone");
        var reply = CarryOut(envelope, account, operation, request);
        server.Accounts.Answer(account, hasSession
            ? new() { InSession = reply }
            : new() { InSession = account.Replies.InSession, BeforeLogin = reply });
        return reply;
    }

    /// <summary>
    /// Before the login nothing but the whole request tells it from others, and only a retry can be the same one.
    /// </summary>
    static bool IsRepeated(OvrinWebRequest envelope, bool isRetry, StoredReply last) =>
        last.SessionId == envelope.SessionId
        && last.SequenceCount == envelope.SequenceCount
        && last.MsgId == (int)envelope.MsgId
        && (envelope.SessionId != "" || isRetry && last.Request.Equals(PrintOf(envelope.Data)));

    /// <summary>
    /// By which a request is known again. It may be as long as its sender likes, so it is not kept itself.
    /// </summary>
    static ByteString PrintOf(ByteString request) => ByteString.CopyFrom(SHA256.HashData(request.Span));

    StoredReply CarryOut(OvrinWebRequest envelope, Account? account, Operations.Operation? operation, IMessage? request)
    {
        var reply = new StoredReply
        {
            SessionId = envelope.SessionId, SequenceCount = envelope.SequenceCount, MsgId = (int)envelope.MsgId,
        };
        if (envelope.SessionId == "")
            reply.Request = PrintOf(envelope.Data);
        try
        {
            if (operation == null)
                throw Messages.Web.GetValueOrDefault(envelope.MsgId)?.Request != null
                    ? new NotImplementedException("no public operation of a [Family] takes its request")
                    : new Refusal(Refusal.Silently);
            var call = new Call(server, account, envelope.SessionId != "") { Message = envelope.MsgId };
            if (account != null)
            {
                Refills.Run(account); // before the deed, so that its reply tells what has come back
                DailyCounts.Run(call);
            }
            if (operation.Answer(call, request!) is { } message)
                reply.Data = message.ToByteString();
            if (account == null)
                return reply;
            if (envelope.TutorialGroup != 0)
                TutorialGroups.CompleteAlong(call, envelope.TutorialGroup);
            Refills.Run(account);
        }
        catch (Exception e) when (Mishaps.Explain(e) == null)
        {
            server.Store.TakeBack();
            if (e is Refusal refusal)
            {
                reply.ErrorCode = (int)refusal.Code;
                reply.Data = refusal.Reply?.ToByteString() ?? ByteString.Empty;
                reply.Notice = (int)refusal.Notice;
            }
            else
            {
                reply.ErrorCode = (int)ErrorCode.ExceptionError;
                reply.Data = ByteString.Empty;
                Log.Exception(e, envelope.MsgId.ToString());
            }
        }
        if (server.TakesCheats) // a developer wants to know
        {
            var outcome = reply.ErrorCode != 0
                ? $"refused, {(ErrorCode)reply.ErrorCode}"
                : Trace.Of(account?.Saved.User ?? new(), account?.User ?? new());
            Log.Info($"{envelope.MsgId}: {outcome}");
        }
        return reply;
    }
}
