namespace Base;

/// <summary>All chance of a battle: the same seed plays the same fight.</summary>
public static class Dice
{
    static Random source = new();
    static int? seed;

    /// <summary>Chooses all that is thrown from now on; each scene begins with the same seed anew.</summary>
    public static void Seed(int value)
    {
        seed = value;
        source = new(value);
    }

    /// <summary>
    /// Begins with the seed anew, so that what was thrown on the way to a scene doesn't count for it.
    /// </summary>
    public static void BeginScene()
    {
        if (seed is { } value)
            source = new(value);
    }

    /// <summary>Any number from 0 to 1.</summary>
    public static float Value => source.NextSingle();

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>
    /// A whole number from <paramref name="min"/> on and before <paramref name="end"/>; the first if there is no other.
    /// </summary>
    public static int Range(int min, int end) => end > min ? source.Next(min, end) : min;
}
