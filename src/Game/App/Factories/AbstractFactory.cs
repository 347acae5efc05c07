using System.Reflection;

namespace Game.App;

/// <summary>
/// Makes objects and calls operations by names that are known only now, such as the commands of the developers'
/// console. Since the names may be typed by anybody, only classes with <see cref="ByNameAttribute"/> can be had.
/// </summary>
public static class AbstractFactory
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;

    static readonly Dictionary<string, Type> types = [];

    static AbstractFactory() => Add(typeof(AbstractFactory).Assembly);

    /// <summary>Makes the marked classes of an assembly known. Those of the game are from the start.</summary>
    public static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type.GetCustomAttribute<ByNameAttribute>() is { } mark)
                types[mark.Name] = type;
    }

    /// <summary>A new object, from the constructor that takes these values.</summary>
    public static object Invoke(string typeName, params object?[] args) =>
        Activator.CreateInstance(Find(typeName), Own | BindingFlags.Instance, null, args, null)!;

    /// <summary>What a static operation of the class itself answers.</summary>
    public static T? Invoke<T>(string typeName, string methodName, params object?[] args)
    {
        const BindingFlags call = Own | BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.InvokeMethod;
        return (T?)Find(typeName).InvokeMember(methodName, call, null, null, args);
    }

    /// <summary>A new object, and all fields of its class.</summary>
    public static object InvokeFieldInfo(string typeName, out FieldInfo[] fields, params object?[] args)
    {
        fields = Find(typeName).GetFields(Own | BindingFlags.Static | BindingFlags.Instance);
        return Invoke(typeName, args);
    }

    static Type Find(string typeName) => types.GetValueOrDefault(typeName)
        ?? throw new ArgumentException($"no class is marked [ByName(\"{typeName}\")]");
}
