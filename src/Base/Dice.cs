namespace Base;

/// <summary>All chance of a battle: the same seed plays the same fight.</summary>
public static class Dice
{
    static Random source = new();
    static int? seed;

    /// <summary>Chooses all that is thrown from now on; each scene begins with the same seed anew.</summary>
    public static void Seed(int value) => source = new((seed = value).Value);

    /// <summary>What was thrown on the way to a scene doesn't count for it.</summary>
    public static void BeginScene()
    {
        if (seed is { } value)
            source = new(value);
    }

    /// <summary>From 0 to 1.</summary>
    public static float Value => source.NextSingle();

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Never <paramref name="end"/> itself, unless there is nothing before it.</summary>
    public static int Range(int min, int end) => end > min ? source.Next(min, end) : min;
}
