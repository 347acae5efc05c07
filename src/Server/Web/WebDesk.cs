using System.Security.Cryptography;
using Engine.Core;
using Game.Net;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Server.Accounts;
using Server.Login;
using Server.Rules;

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
    /// <param name="isGone">Whether the sender has given up. It will ask again, so nothing is carried out for it now.</param>
    /// <returns>The envelope of the reply.</returns>
    /// <exception cref="InvalidDataException">Nothing can be made of the text.</exception>
    public string Answer(string text, Func<bool> isGone)
    {
        OvrinWebRequest envelope;
        bool isRetry;
        (ByteString? Key, ByteString? Iv) keys;
        try
        {
            envelope = Wire.Parse<OvrinWebRequest>(Convert.FromBase64String(text));
            isRetry = envelope.MsgId == MsgID.MsgRetry;
            if (isRetry)
                envelope = Wire.Parse<RetryRequest>(CEncrypter.Decrypt(envelope.Data, null, null)).Req ?? new();
            keys = Open(envelope);
        }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException or CryptographicException)
        {
            throw new InvalidDataException(e.Message, e);
        }
        var reply = Answer(envelope, isRetry, isGone);
        return Convert.ToBase64String(new OvrinWebResponse
        {
            MsgId = envelope.MsgId,
            SequenceCount = envelope.SequenceCount,
            ErrorCode = (ErrorCode)reply.ErrorCode,
            Data = CEncrypter.Encrypt(reply.Data, keys.Key, keys.Iv),
        }.ToByteArray());
    }

    /// <summary>Decrypts the envelope's data, and answers the keys for the reply: a client reads as it writes.</summary>
    (ByteString? Key, ByteString? Iv) Open(OvrinWebRequest envelope)
    {
        var data = envelope.Data;
        if (envelope.SessionId != "" && !ZarnHttpRequest.BringsItsKey(envelope.MsgId))
        {
            var keys = server.Keys.Of(envelope.SessionId);
            try
            {
                envelope.Data = CEncrypter.Decrypt(data, keys.Key, keys.Iv);
                operations.Find(envelope.MsgId)?.Read(envelope.Data);
                return keys;
            }
            catch (Exception e) when (e is InvalidProtocolBufferException or CryptographicException)
            {
                // The client has forgotten the session's key, but not yet the session.
            }
        }
        envelope.Data = CEncrypter.Decrypt(data, null, null);
        return default;
    }

    StoredReply Answer(OvrinWebRequest envelope, bool isRetry, Func<bool> isGone)
    {
        var operation = operations.Find(envelope.MsgId);
        var request = operation?.Read(envelope.Data);
        var account = envelope.SessionId != "" ? server.Accounts.Find(envelope.UserIdx)
            : request != null ? Owners.Of(request, server.Accounts)
            : null;
        if (account == null)
            return envelope.SessionId == "" ? CarryOut(envelope, null, operation, request) : sessionIsOver;

        lock (account.Lock)
        {
            var last = account.LastReply;
            if (last != null && IsRepeated(envelope, isRetry, last))
                return last;
            if (envelope.SessionId != "" &&
                (envelope.SessionId != account.User.SessionId || last?.SessionId == envelope.SessionId && last.SequenceCount > envelope.SequenceCount))
                return sessionIsOver;
            if (isGone())
                throw new InvalidDataException("the sender has gone");
            return CarryOut(envelope, account, operation, request);
        }
    }

    /// <summary>Before the login nothing but the whole request tells it from others, and only a retry can be the same one.</summary>
    static bool IsRepeated(OvrinWebRequest envelope, bool isRetry, StoredReply last) =>
        last.SessionId == envelope.SessionId && last.SequenceCount == envelope.SequenceCount && last.MsgId == (int)envelope.MsgId &&
        (envelope.SessionId != "" || isRetry && last.Request.Equals(envelope.Data));

    StoredReply CarryOut(OvrinWebRequest envelope, Account? account, Operations.Operation? operation, IMessage? request)
    {
        var reply = new StoredReply { SessionId = envelope.SessionId, SequenceCount = envelope.SequenceCount, MsgId = (int)envelope.MsgId };
        if (envelope.SessionId == "")
            reply.Request = envelope.Data;
        account?.LastReply = reply;
        try
        {
            if (operation == null)
                throw new Refusal(ErrorCode.NotExsitsUseridx); // which the client passes over
            if (account != null)
                DailyCounts.Run(account);
            if (operation.Answer(new(server, account, envelope.SessionId != ""), request!) is { } message)
                reply.Data = message.ToByteString();
            if (account == null)
                return reply;
            if (envelope.TutorialGroup != 0)
                TutorialGroups.Complete(account.User, envelope.TutorialGroup);
            Refills.Run(account);
            server.Accounts.Save(account);
        }
        catch (Exception e)
        {
            account?.Restore();
            (reply.ErrorCode, reply.Data) = ((int)ErrorCode.ExceptionError, ByteString.Empty);
            if (e is Refusal refusal)
                reply.ErrorCode = (int)refusal.Code;
            else
                Log.Exception(e, envelope.MsgId.ToString());
        }
        return reply;
    }
}
