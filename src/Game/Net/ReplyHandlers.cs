using System.Reflection;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;

namespace Game.Net;

/// <summary>
/// The operations that take replies up, found by the names that <see cref="Messages"/> gives them. What one needs stands
/// in its parameters:
/// <code>
/// void ResSellItem(SellItemResponse reply)                           // on success
/// void ResSellItem(SellItemResponse reply, SellItemRequest? request) // the same, with what was asked; null if that was empty
/// void ResSellItem(OvrinWebResponse? cResponse)                      // also failures that the operation deals with itself
/// </code>
/// </summary>
/// <typeparam name="T">The envelope that the replies come in.</typeparam>
sealed class ReplyHandlers<T> where T : class, IResponse
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    readonly Dictionary<MsgID, Func<T?, bool>> byId = [];
    readonly object? target;
    readonly Func<ByteString> lastRequest;

    /// <param name="type">Holds the operations.</param>
    /// <param name="target">Null for a static class.</param>
    /// <param name="lastRequest">What was asked when the reply came that is being handled.</param>
    public ReplyHandlers(Type type, object? target, IEnumerable<Message> messages, Func<ByteString> lastRequest)
    {
        this.target = target;
        this.lastRequest = lastRequest;
        foreach (var message in messages)
            if (message.Handler != null && type.GetMethod(message.Handler, All) is { } operation)
                byId.Add(message.Id, Bind(message, operation));
    }

    public bool Has(MsgID id) => byId.ContainsKey(id);

    /// <summary>
    /// False if the reply is a failure that its operation does not deal with, or if there is no such operation.
    /// </summary>
    public bool Call(MsgID id, T? reply) => byId.TryGetValue(id, out var handler) && handler(reply);

    Func<T?, bool> Bind(Message message, MethodInfo operation)
    {
        Type[] takes = [.. operation.GetParameters().Select(p => p.ParameterType)];
        if (takes is [var envelope] && envelope == typeof(T))
            return operation.ReturnType == typeof(bool)
                ? operation.CreateDelegate<Func<T?, bool>>(target)
                : Always(operation.CreateDelegate<Action<T?>>(target));
        if (takes is [var reply] && reply == message.Reply)
            return Make(nameof(OnReply));
        if (takes is [var answer, var request] && answer == message.Reply && request == message.Request)
            return Make(nameof(OnReplyToRequest));
        throw new InvalidOperationException(
            $"{operation.Name} takes ({string.Join(", ", takes.Select(t => t.Name))}), "
            + $"but {message.Id} brings {message.Reply?.Name} for {message.Request?.Name}");

        Func<T?, bool> Make(string frame) =>
            (Func<T?, bool>)GetType().GetMethod(frame, All)!.MakeGenericMethod(takes).Invoke(this, [operation])!;
    }

    static Func<T?, bool> Always(Action<T?> call) => response =>
    {
        call(response);
        return true;
    };

    Func<T?, bool> OnReply<TReply>(MethodInfo operation) where TReply : IMessage<TReply>, new()
    {
        var call = operation.CreateDelegate<Action<TReply>>(target);
        return response =>
        {
            if (response is not { ErrorCode: ErrorCode.Ok })
                return false;
            call(Wire.Parse<TReply>(response.Data));
            return true;
        };
    }

    Func<T?, bool> OnReplyToRequest<TReply, TRequest>(MethodInfo operation)
        where TReply : IMessage<TReply>, new()
        where TRequest : class, IMessage<TRequest>, new()
    {
        var call = operation.CreateDelegate<Action<TReply, TRequest?>>(target);
        return response =>
        {
            if (response is not { ErrorCode: ErrorCode.Ok })
                return false;
            var asked = lastRequest();
            call(Wire.Parse<TReply>(response.Data), asked.IsEmpty ? null : Wire.Parse<TRequest>(asked));
            return true;
        };
    }
}
