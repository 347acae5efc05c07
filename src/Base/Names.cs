namespace Base;

/// <summary>
/// The names of an enum's values, for the path of a frame: the runtime's own lookups forget theirs at each collection.
/// </summary>
public static class Names<T> where T : struct, Enum
{
    static readonly Dictionary<string, T> values = Enum.GetNames<T>().ToDictionary(name => name, Enum.Parse<T>);
    static readonly Dictionary<T, string> names = values.Values.Distinct()
        .ToDictionary(value => value, value => value.ToString());

    public static string Of(T value) => names.TryGetValue(value, out var name) ? name : value.ToString();

    public static T? Find(string name) => values.TryGetValue(name, out var value) ? value : null;
}
