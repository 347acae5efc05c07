using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// Everything that is known of a hero, as text: one line for each value. Two heroes are alike when their texts are. Rows of
/// tables stand as their ids, and what can be worked out from the rest is left out, except for the stats.
/// </summary>
public static class HeroDump
{
    static readonly Type[] notOfTheHero = [typeof(UserData), typeof(GameSession), typeof(NetworkData)];

    public static string Write(HeroData hero)
    {
        var text = new StringBuilder();
        WriteMembers(text, "", hero, [hero]);
        var stats = new StatusInfo(hero);
        foreach (var stat in Enum.GetValues<StatusType>())
            WriteLine(text, $"stats.{stat}", stats[stat]);
        WriteLine(text, "stats.WarPoint", stats.WarPoint);
        return text.ToString();
    }

    static void WriteMembers(StringBuilder text, string path, object of, List<object> holders)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = of.GetType(); type != typeof(object); type = type!.BaseType)
            foreach (var field in type!.GetFields(own))
                if (NameOf(field) is { } name && !notOfTheHero.Contains(field.FieldType))
                    WriteValue(text, path + name, field.GetValue(of), holders);
    }

    /// <summary>Public fields, properties that hold a value of their own, and what a server told wherever it is kept.</summary>
    static string? NameOf(FieldInfo field)
    {
        if (field.Name[0] == '<')
            return field.Name.IndexOf('>') is > 1 and var end ? field.Name[1..end] : null;
        return field.IsPublic || field.FieldType.IsSubclassOf(typeof(BaseNetData)) ? field.Name : null;
    }

    static void WriteValue(StringBuilder text, string path, object? value, List<object> holders)
    {
        switch (value)
        {
            case null or Delegate:
                break;
            case IConvertible or TimeSpan:
                WriteLine(text, path, value);
                break;
            case BaseStandardContext row:
                WriteLine(text, path, row.m_uID);
                break;
            case IDictionary entries:
                foreach (DictionaryEntry entry in entries)
                    WriteValue(text, $"{path}[{entry.Key}]", entry.Value, holders);
                break;
            case IEnumerable list:
                var index = 0;
                foreach (var item in list)
                    WriteValue(text, $"{path}[{index++}]", item, holders);
                break;
            default:
                if (holders.Exists(holder => ReferenceEquals(holder, value)))
                    break; // something names what holds it
                holders.Add(value);
                WriteMembers(text, path + ".", value, holders);
                holders.RemoveAt(holders.Count - 1);
                break;
        }
    }

    static void WriteLine(StringBuilder text, string path, object value) =>
        text.Append(path).Append(" = ").AppendLine(Convert.ToString(value, CultureInfo.InvariantCulture));
}
