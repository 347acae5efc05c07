namespace Game.Battle;

/// <summary>All chance of a battle: the same seed plays the same fight.</summary>
public static class Dice
{
    static Random source = new();

    public static void Seed(int seed) => source = new(seed);

    /// <summary>From 0 to 1.</summary>
    public static float Value => source.NextSingle();

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Never <paramref name="end"/> itself, unless there is nothing before it.</summary>
    public static int Range(int min, int end) => end > min ? source.Next(min, end) : min;
}
