using System.Reflection;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;

namespace Game.Net;

/// <summary>
/// The operations that take replies up, found by the names that <see cref="Messages.Web"/> gives them. What one needs stands
/// in its parameters:
/// <code>
/// void ResSellItem(SellItemResponse reply)                           // on success
/// void ResSellItem(SellItemResponse reply, SellItemRequest? request) // the same, with what was asked; null if that was empty
/// void ResSellItem(OvrinWebResponse? cResponse)                      // also failures that the operation deals with itself
/// </code>
/// </summary>
sealed class ReplyHandlers
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    static readonly MethodInfo onReply = Own(nameof(OnReply)), onReplyToRequest = Own(nameof(OnReplyToRequest));

    readonly ProtoWebParser net;
    readonly Dictionary<MsgID, Action<OvrinWebResponse?>> byId = [];

    public ReplyHandlers(ProtoWebParser net)
    {
        this.net = net;
        foreach (var message in Messages.Web.Values)
            if (message.Handler != null && net.GetType().GetMethod(message.Handler, All) is { } operation)
                byId.Add(message.Id, Bind(message, operation));
    }

    /// <summary>False if nothing takes up replies to that message.</summary>
    public bool Call(MsgID id, OvrinWebResponse? reply)
    {
        if (!byId.TryGetValue(id, out var handler))
            return false;
        handler(reply);
        return true;
    }

    Action<OvrinWebResponse?> Bind(Message message, MethodInfo operation)
    {
        Type[] takes = [.. operation.GetParameters().Select(p => p.ParameterType)];
        if (takes is [var only] && only == typeof(OvrinWebResponse))
            return operation.CreateDelegate<Action<OvrinWebResponse?>>(net);
        if (takes is [var reply] && reply == message.Reply)
            return Make(onReply);
        if (takes is [var answer, var request] && answer == message.Reply && request == message.Request)
            return Make(onReplyToRequest);
        throw new InvalidOperationException(
            $"{operation.Name} takes ({string.Join(", ", takes.Select(t => t.Name))}); {message.Id} brings {message.Reply?.Name} for {message.Request?.Name}");

        Action<OvrinWebResponse?> Make(MethodInfo frame) =>
            (Action<OvrinWebResponse?>)frame.MakeGenericMethod(takes).Invoke(this, [operation])!;
    }

    Action<OvrinWebResponse?> OnReply<TReply>(MethodInfo operation) where TReply : IMessage<TReply>, new()
    {
        var call = operation.CreateDelegate<Action<TReply>>(net);
        return response =>
        {
            if (response is { ErrorCode: ErrorCode.Ok })
                call(ProtoWebParser.ParseFrom<TReply>(response));
        };
    }

    Action<OvrinWebResponse?> OnReplyToRequest<TReply, TRequest>(MethodInfo operation)
        where TReply : IMessage<TReply>, new()
        where TRequest : class, IMessage<TRequest>, new()
    {
        var call = operation.CreateDelegate<Action<TReply, TRequest?>>(net);
        return response =>
        {
            if (response is { ErrorCode: ErrorCode.Ok })
                call(ProtoWebParser.ParseFrom<TReply>(response), net.ParseFromLastRequest<TRequest>());
        };
    }

    static MethodInfo Own(string name) => typeof(ReplyHandlers).GetMethod(name, All)!;
}
