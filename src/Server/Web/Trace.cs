using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using OvrinCommon;

namespace Server.Web;

/// <summary>
/// For developers: what a request has changed of its account, in one line. "hero_list[0].gold 500 → 300".
/// </summary>
static class Trace
{
    const int Longest = 1000;

    public static string Of(User before, User now)
    {
        var line = string.Join(", ", Between("", before, now));
        if (line == "")
            return "nothing";
        return line.Length > Longest ? line[..Longest] + "…" : line;
    }

    static IEnumerable<string> Between(string path, object? before, object? now) => (before, now) switch
    {
        _ when Equals(before, now) => [],
        (IMessage a, IMessage b) => b.Descriptor.Fields.InFieldNumberOrder()
            .Where(field => !IsSecret(field))
            .SelectMany(field => Between(path == "" ? field.Name : $"{path}.{field.Name}",
                field.Accessor.GetValue(a), field.Accessor.GetValue(b))),
        (IDictionary a, IDictionary b) => a.Keys.Cast<object>()
            .Union(b.Keys.Cast<object>())
            .SelectMany(key => Between($"{path}[{key}]", a[key], b[key])),
        (IList a, IList b) => Enumerable.Range(0, Math.Max(a.Count, b.Count))
            .SelectMany(i => Between($"{path}[{i}]", At(a, i), At(b, i))),
        _ => [$"{path} {before ?? "none"} → {now ?? "none"}"],
    };

    static object? At(IList list, int i) => i < list.Count ? list[i] : null;

    /// <summary>Whether a field holds a session's id or keys.</summary>
    static bool IsSecret(FieldDescriptor field) => field.FieldType == FieldType.Bytes
        || field.FieldNumber == User.SessionIdFieldNumber && field.ContainingType == User.Descriptor;
}
