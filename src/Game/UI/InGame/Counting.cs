namespace Game.UI.InGame;

/// <summary>The texts of what counts while a battle goes on. They are made beforehand, so that no frame has to.</summary>
public static class Counting
{
    static readonly string[] numbers = [.. Enumerable.Range(0, 1000).Select(n => n.ToString())];
    static readonly string[] clocks = [.. Enumerable.Range(0, 30 * 60 + 1).Select(Write)];

    public static string Number(int n) => (uint)n < numbers.Length ? numbers[n] : n.ToString();

    /// <summary>Such as "3:07"; never less than none.</summary>
    public static string Clock(int seconds) => seconds < clocks.Length ? clocks[Math.Max(0, seconds)] : Write(seconds);

    /// <summary>The share that a value has of the whole, from 0 to 1; of nothing, it has none.</summary>
    public static float Part(float value, float whole) => whole > 0 ? Math.Clamp(value / whole, 0, 1) : 0;

    static string Write(int seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
