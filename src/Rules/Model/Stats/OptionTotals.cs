using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// Adds up option values by their type. Most types are plain sums. Resistances and cool times multiply instead: each takes
/// its share of what the others left, so that none reaches 100 %; they are kept as the share that is left.
/// All in single precision and in the order of the calls, since the servers must come to the same values.
/// </summary>
sealed class OptionTotals
{
    static readonly bool[] multiplies = new bool[(int)Enum.GetValues<OptionType>().Max() + 1];

    readonly float[] values = new float[multiplies.Length];

    static OptionTotals()
    {
        for (var type = OptionType.COOLTIME_UP_PER; type <= OptionType.ELECTRIC_RES_DOWN_PER; type++)
            multiplies[(int)type] = type
                is OptionType.COOLTIME_UP_PER
                or (>= OptionType.COOLTIME_DOWN_PER and <= OptionType.SILENCE_RES_DOWN_PER)
                or (>= OptionType.SLOW_RES_UP_PER and <= OptionType.WEAK_RES_DOWN_PER)
                or >= OptionType.FREEZE_RES_UP_PER;
    }

    public static bool CheckOptionValue(OptionType type) =>
        (uint)type < (uint)multiplies.Length && multiplies[(int)type];

    /// <summary>One option. A share of 0 or less leaves the product as it is.</summary>
    public void Add(OptionType type, float value)
    {
        if ((uint)type >= (uint)values.Length)
            return;
        ref var sum = ref values[(int)type];
        if (!multiplies[(int)type])
            sum += value;
        else if (value > 0)
            sum = OrWhole(sum) * (1 - value);
    }

    /// <summary>The same for costume sets, whose negative shares count too.</summary>
    public void AddSigned(OptionType type, float value)
    {
        if (CheckOptionValue(type))
            values[(int)type] = OrWhole(values[(int)type]) * (1 - value);
        else
            Add(type, value);
    }

    /// <summary>Takes in all options of one item or one source, and empties it for the next.</summary>
    public void Take(OptionTotals source)
    {
        for (var i = 0; i < values.Length; i++)
            if (!multiplies[i])
                values[i] += source.values[i];
            else if (source.values[i] > 0)
                values[i] = OrWhole(values[i]) * source.values[i];
        Array.Clear(source.values);
    }

    public float this[OptionType type] => CheckOptionValue(type) ? 1 - OrWhole(values[(int)type]) : values[(int)type];

    /// <summary>Nothing has taken a share as long as the value is 0.</summary>
    static float OrWhole(float left) => left == 0 ? 1 : left;
}
