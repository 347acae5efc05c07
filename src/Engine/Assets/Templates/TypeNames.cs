using System.Reflection;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>The component classes that content can name, by their simple names.</summary>
public static class TypeNames
{
    static readonly Dictionary<string, Type> known = [];

    static TypeNames() => Add(typeof(TypeNames).Assembly);

    /// <summary>Makes the component classes of an assembly known; the game does this once, at its start.</summary>
    public static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (!CanBeNamed(type))
                continue;
            if (known.TryGetValue(type.Name, out var other) && other != type)
                throw new InvalidOperationException(
                    $"{type} and {other} have the same name, so content can't tell them apart");
            known[type.Name] = type;
        }
    }

    static bool CanBeNamed(Type type) =>
        type is { IsAbstract: false, IsGenericType: false }
            && type.IsSubclassOf(typeof(Component))
            && !type.IsAssignableTo(typeof(Transform))
            && type.GetConstructor([]) != null;

    /// <summary>The component class of that name; null if there is none.</summary>
    public static Type? Find(string name) => known.GetValueOrDefault(name);

    public static IEnumerable<string> All => known.Keys;
}
