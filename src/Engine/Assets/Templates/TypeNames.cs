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
            if (type.IsAbstract
                || type.IsGenericType
                || !type.IsSubclassOf(typeof(Component))
                || type.IsSubclassOf(typeof(Transform))
                || type == typeof(Transform))
                continue;
            if (type.GetConstructor([]) == null)
                continue;
            if (known.TryGetValue(type.Name, out var other) && other != type)
                throw new InvalidOperationException($"{type} and {other} have the same name, so content can't tell them apart");
            known[type.Name] = type;
        }
    }

    public static Type? Find(string name) => known.GetValueOrDefault(name);

    public static IEnumerable<string> All => known.Keys;
}
