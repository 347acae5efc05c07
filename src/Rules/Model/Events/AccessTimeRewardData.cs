using Rules.Tables;

namespace Rules.Model;

/// <summary>A reward for so many minutes played today.</summary>
public sealed class AccessTimeRewardData(AccessTimeInfo row)
{
    public readonly AccessTimeInfo accessTimeContext = row;
    public ACCESSREWARDSTATE state;
}
