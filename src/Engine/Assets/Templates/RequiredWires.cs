using System.Collections;
using System.Reflection;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>
/// Names the fields that content has left without a wire: all that hold a part of the scene and can't be null need one.
/// </summary>
static class RequiredWires
{
    static readonly Dictionary<Type, List<FieldInfo>> known = [];

    [ContentRule]
    static void AreThere(Component component, ContentReport report) =>
        Check(component, component.GetType().Name, report);

    static void Check(object owner, string name, ContentReport report)
    {
        foreach (var field in FieldsOf(owner.GetType()))
        {
            var path = $"{name}.{NameOf(field)}";
            var type = PartOf(field);
            switch (field.GetValue(owner))
            {
                case null when IsRecord(type):
                    report.Add($"{path} has no record; write record=\"{NameOf(field)}\" at the element that holds its parts");
                    break;
                case null:
                    report.Add($"{path} has no {type.Name}; write wire=\"{NameOf(field)}\" at one, or make the field nullable");
                    break;
                case IList list when IsRecord(type):
                    for (var i = 0; i < list.Count; i++)
                        Check(list[i]!, $"{path}[{i}]", report);
                    break;
                case { } record when IsRecord(type):
                    Check(record, path, report);
                    break;
            }
        }
    }

    /// <summary>
    /// The fields of a class that hold a part of the scene, or records of such parts, and can't be null.
    /// </summary>
    static List<FieldInfo> FieldsOf(Type type)
    {
        if (known.TryGetValue(type, out var fields))
            return fields;
        var nullability = new NullabilityInfoContext();
        fields = [];
        foreach (var field in CopyPlan.ContentFields(type, typeof(Component)))
        {
            var part = PartOf(field);
            if ((part == typeof(GameObject) || part.IsAssignableTo(typeof(Component)) || IsRecord(part))
                && nullability.Create(field).ReadState == NullabilityState.NotNull)
                fields.Add(field);
        }
        return known[type] = fields;
    }

    static bool IsRecord(Type type) => type.IsDefined(typeof(RecordAttribute), true);

    static Type PartOf(FieldInfo field) => CopyPlan.ElementOf(field.FieldType) ?? field.FieldType;

    static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
