using System.Globalization;

namespace Rules.Fight;

/// <summary>Reads the parameters of motion events, the same in every language.</summary>
public static class MotionParam
{
    public static bool TryFloat(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    public static float Float(string text) => TryFloat(text, out var value) ? value : 0;

    public static int Int(string text, int otherwise = 0) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;
}
