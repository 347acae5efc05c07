namespace Engine.Core;

/// <summary>The names of the 32 layers, by which cameras, lights and rays choose what they care for.</summary>
public static class Layers
{
    public const int UI = 5;

    static readonly string[] names = new string[32];

    static Layers()
    {
        Name(0, "Default");
        Name(UI, "UI");
    }

    public static void Name(int layer, string name) => names[layer] = name;

    /// <summary>The layer of that name or number, -1 if there is none.</summary>
    public static int Find(string name) =>
        int.TryParse(name, out var number) && number is >= 0 and < 32 ? number : Array.IndexOf(names, name);

    /// <summary>One bit for each of the layers named.</summary>
    public static uint Mask(params ReadOnlySpan<string> layers)
    {
        var mask = 0u;
        foreach (var name in layers)
            mask |= Find(name) is >= 0 and var layer
                ? 1u << layer
                : throw new ArgumentException($"no layer \"{name}\"");
        return mask;
    }

    internal static IEnumerable<string> Names => names.Where(n => n != null);
}
