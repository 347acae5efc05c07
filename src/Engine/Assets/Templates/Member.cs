/*
 * Gives fields and properties one face, so that callers read, write and extend either by
 * reflection without asking which it is. All gathers the members of a class once and keeps the
 * table in a static dictionary; Find looks a single name up in it. A Member belongs to a class and
 * not to an object, so Get, Set and Append take the owner each time.
 */
using System.Reflection;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>A field or property that content can fill.</summary>
sealed class Member
{
    static readonly Dictionary<Type, Dictionary<string, Member>> known = [];

    /// <summary>
    /// Either this or Field is set, by the constructor that ran. Get, Set and IsProperty rest on
    /// that.
    /// </summary>
    readonly PropertyInfo? property;

    Member(FieldInfo field)
    {
        Field = field;
        Name = field.Name;
        Type = field.FieldType;
    }

    Member(PropertyInfo property)
    {
        this.property = property;
        Name = property.Name;
        Type = property.PropertyType;
    }

    public string Name { get; }
    public Type Type { get; }
    public bool IsProperty => property != null;
    public FieldInfo? Field { get; }

    /// <inheritdoc cref="CopyPlan.ElementOf"/>
    public Type? ElementType => CopyPlan.ElementOf(Type);

    public object? Get(object owner) => Field != null ? Field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (Field != null)
            Field.SetValue(owner, value);
        else
            property!.SetValue(owner, value);
    }

    /// <summary>Puts something behind the last entry of a list or an array.</summary>
    public void Append(object owner, object item)
    {
        if (Type.IsArray)
        {
            // An array can't grow, so a longer copy replaces it through Set: null becomes one
            // entry, three entries become four with the item at index 3.
            var old = (Array?)Get(owner);
            var longer = Array.CreateInstance(ElementType!, (old?.Length ?? 0) + 1);
            old?.CopyTo(longer, 0);
            longer.SetValue(item, longer.Length - 1);
            Set(owner, longer);
            return;
        }
        // A list that is there is changed in place and Set does not run. Only a missing one is
        // created and stored first.
        var list = (System.Collections.IList?)Get(owner);
        if (list == null)
        {
            list = (System.Collections.IList)Activator.CreateInstance(Type)!;
            Set(owner, list);
        }
        list.Add(item);
    }

    /// <summary>Whether content fills it through a property of the same name.</summary>
    static bool IsBehindProperty(FieldInfo field)
    {
        // The field speed is left out if the class has a public property Speed with a public
        // setter, so content writes through that setter.
        var name = char.ToUpperInvariant(field.Name[0]) + field.Name[1..];
        return !field.IsPublic && field.DeclaringType!.GetProperty(name) is { SetMethod.IsPublic: true };
    }

    public static Member? Find(Type type, string name) => All(type).GetValueOrDefault(name);

    /// <summary>What content can fill in a class, by its name there.</summary>
    public static Dictionary<string, Member> All(Type type)
    {
        if (known.TryGetValue(type, out var members))
            return members;
        members = [];
        // Fields go in first, and TryAdd keeps them if a property has the same name. A name that
        // starts with < is the backing field of an automatic property, which can only enter as a
        // property below.
        foreach (var field in CopyPlan.ContentFields(type, typeof(Component)))
            if (!field.Name.StartsWith('<') && !IsBehindProperty(field))
                members.TryAdd(field.Name, new(field));
        // Indexers are left out because Get and Set pass no index.
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property is { GetMethod: not null, SetMethod.IsPublic: true }
                && property.GetIndexParameters().Length == 0
                && property.DeclaringType != typeof(EngineObject))
                members.TryAdd(property.Name, new(property));
        return known[type] = members;
    }
}
