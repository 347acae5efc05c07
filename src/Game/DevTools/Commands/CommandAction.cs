using System.Globalization;
using Rules.Tables;

namespace Game.DevTools;

/// <summary>
/// What a line of the console can call: handlers with parameters of the kinds of <see cref="ConvertibleType"/>.
/// </summary>
public abstract class CommandAction
{
    readonly List<Delegate> methodCollection = [];

    public IReadOnlyList<Delegate> GetActions() => methodCollection;

    public void AddActionRange(IEnumerable<Delegate> handlers) => methodCollection.AddRange(handlers);

    protected void ConnectAction(Delegate handler) => methodCollection.Add(handler);

    /// <summary>The handlers that take these arguments, in their order.</summary>
    public List<int> GetMatchingIndex(string[] arguments) =>
        [.. Enumerable.Range(0, methodCollection.Count).Where(index => Convert(index, arguments) != null)];

    protected void EventAction(string[] arguments, int matchingIndex)
    {
        if (Convert(matchingIndex, arguments) is { } values)
            methodCollection[matchingIndex].DynamicInvoke(values);
    }

    /// <summary>The arguments as the handler takes them; null if it can't.</summary>
    object[]? Convert(int index, string[] arguments)
    {
        var parameters = methodCollection[index].Method.GetParameters();
        var converted = parameters.Zip(arguments, (parameter, text) => GetParam(parameter.ParameterType, text));
        object[] values = [.. converted.OfType<object>()];
        return values.Length == parameters.Length && values.Length == arguments.Length ? values : null;
    }

    static object? GetParam(Type kind, string text) => Type.GetTypeCode(kind) switch
    {
        TypeCode.String => text,
        TypeCode.Int32 => Parse<int>(text),
        TypeCode.UInt32 => Parse<uint>(text),
        TypeCode.Double => Parse<double>(text) is double number && double.IsFinite(number) ? number : null,
        TypeCode.Single => Parse<float>(text) is float number && float.IsFinite(number) ? number : null,
        TypeCode.Boolean => Parse<bool>(text),
        _ => null,
    };

    static object? Parse<T>(string text) where T : IParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;
}

/// <summary>
/// A command of the console. It is made for one line; its row in the table Command says what it is for.
/// </summary>
public abstract class BaseCommand(string key) : CommandAction
{
    public string key { get; } = key;

    public virtual void OnEvent(string[] arguments, int matchingIndex)
    {
        VezLogManager.Command("start a {0} command.", key);
        EventAction(arguments, matchingIndex);
    }
}
