using Rules.Tables;

namespace Rules.Model;

/// <summary>A reward for so many minutes played today.</summary>
public sealed class AccessTimeRewardData(AccessTimeInfo row)
{
    /// <summary>No more of a day counts.</summary>
    public const int MostMinutes = 120;

    public readonly AccessTimeInfo accessTimeContext = row;
    public ACCESSREWARDSTATE state;
}
