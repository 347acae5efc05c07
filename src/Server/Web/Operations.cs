using System.Reflection;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;

namespace Server.Web;

/// <summary>The operations of all families, by the message that each one answers.</summary>
sealed class Operations
{
    /// <param name="Answer">Null for a message that has no reply of its own.</param>
    public sealed record Operation(Func<ByteString, IMessage> Read, Func<Call, IMessage, IMessage?> Answer);

    static readonly MethodInfo bind =
        typeof(Operations).GetMethod(nameof(Bind), BindingFlags.Static | BindingFlags.NonPublic)!;

    readonly Dictionary<MsgID, Operation> byId = [];

    /// <param name="families">Later ones take the place of earlier ones.</param>
    public Operations(IEnumerable<Type> families)
    {
        var byRequest = Messages.Web.Values.Where(m => m.Request != null).ToDictionary(m => m.Request!);
        foreach (var family in families)
            foreach (var method in family.GetMethods(BindingFlags.Static | BindingFlags.Public))
            {
                var name = $"{family.Name}.{method.Name}";
                const string list = $"Messages.{nameof(Messages.Web)}";
                if (method.GetParameters() is not [{ ParameterType: var call }, { ParameterType: var request }]
                    || call != typeof(Call))
                    throw new InvalidOperationException(
                        $"{name} has to take a {nameof(Call)} and a request; what answers none is not public");
                if (!byRequest.TryGetValue(request, out var message))
                    throw new InvalidOperationException(
                        $"{name} takes a {request.Name}, which no line of {list} names");
                if (method.ReturnType != (message.Reply ?? typeof(void)))
                    throw new InvalidOperationException(
                        $"{name} has to return {message.Reply?.Name ?? "nothing"}, as {list} says");
                byId[message.Id] = (Operation)bind.MakeGenericMethod(request).Invoke(null, [method])!;
            }
    }

    public Operation? Find(MsgID id) => byId.GetValueOrDefault(id);

    static Operation Bind<TRequest>(MethodInfo method) where TRequest : IMessage<TRequest>, new()
    {
        Func<Call, TRequest, IMessage?> answer;
        if (method.ReturnType == typeof(void))
        {
            var take = method.CreateDelegate<Action<Call, TRequest>>();
            answer = (call, request) =>
            {
                take(call, request);
                return null;
            };
        }
        else
        {
            answer = method.CreateDelegate<Func<Call, TRequest, IMessage?>>();
        }
        return new(data => Wire.Parse<TRequest>(data), (call, request) => answer(call, (TRequest)request));
    }
}
