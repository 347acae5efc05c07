using Rules.Fight;

namespace Game.Battle;

/// <summary>Inputs and their parameters travel as objects. These are made once, so that a hit allocates none.</summary>
public static class Boxed
{
    const int Most = 360;

    static readonly object yes = true, no = false;
    static readonly object[] inputs = [.. Enum.GetValues<eInputType>().Cast<object>()];
    static readonly object[] numbers = [.. Enumerable.Range(-Most, 2 * Most + 1).Cast<object>()];

    static readonly Dictionary<uint, object> skills = [];
    static readonly Dictionary<float, object> lengths = [];

    public static readonly object ZeroFloat = 0f;

    public static object Of(bool value) => value ? yes : no;

    public static object Of(int value) => value is >= -Most and <= Most ? numbers[value + Most] : value;

    /// <summary>The id of a skill.</summary>
    public static object Of(uint value) => skills.TryGetValue(value, out var known) ? known : skills[value] = value;

    /// <summary>Seconds that a clip's event names.</summary>
    public static object Of(float value) => lengths.TryGetValue(value, out var known) ? known : lengths[value] = value;

    public static object Of(eInputType value) => (uint)value < inputs.Length ? inputs[(int)value] : value;
}
