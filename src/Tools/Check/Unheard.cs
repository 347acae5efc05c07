using System.Reflection;
using Engine.Audio;
using Engine.Core;

namespace Tools.Check;

/// <summary>Finds the sounds that screens and stages name although there are none.</summary>
sealed class Unheard(ContentReport report)
{
    readonly HashSet<string> sounds = Names();
    readonly Dictionary<Type, FieldInfo[]> known = [];

    /// <summary>Of all sounds, as code and content ask for them.</summary>
    public static HashSet<string> Names() => [.. Content.NamesOf(typeof(Sound))
        .Select(path => Path.GetFileName(path).Split('~')[0])];

    /// <param name="owner">A component, or a record that it holds.</param>
    public void Check(object owner)
    {
        foreach (var field in FieldsOf(owner.GetType()))
            if (field.GetValue(owner) is not { } value)
                continue;
            else if (value is not string name)
                Check(value);
            else if (name != "" && sounds.Count > 0 && !sounds.Contains(name))
                report.Add($"there is no sound {name}{Nearest.Hint(name, sounds)}");
    }

    FieldInfo[] FieldsOf(Type type) => known.TryGetValue(type, out var fields) ? fields : known[type] =
        [.. CopyPlan.ContentFields(type, typeof(Component))
            .Where(field => field.IsDefined(typeof(HeardAttribute)) || field.FieldType.IsDefined(typeof(RecordAttribute)))];
}
