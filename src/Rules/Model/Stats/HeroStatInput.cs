using Rules.Tables;

namespace Rules.Model;

/// <summary>Everything that a hero's stats come from. What is left out adds nothing.</summary>
public sealed class HeroStatInput
{
    public required PCInfo Hero { get; init; }

    /// <summary>None for a hero beyond the last level of an account without a master level.</summary>
    public PCLevelInfo? Level { get; init; }

    /// <summary>Those that are worn, one for a slot.</summary>
    public IReadOnlyList<ItemData> Items { get; init; } = [];

    /// <summary>Those that are set into pages.</summary>
    public IReadOnlyList<RuneData> Runes { get; init; } = [];

    public IReadOnlyList<PassiveSkill> PassiveSkills { get; init; } = [];
    public IReadOnlyList<PassiveSkill> MasterPassiveSkills { get; init; } = [];
    public IReadOnlyList<PassiveSkill> Master2PassiveSkills { get; init; } = [];
    public FollowerData? Follower { get; init; }
    public GuardianStat? Guardian { get; init; }
    public IReadOnlyList<Costume> Costumes { get; init; } = [];
    public PossessionData? Possession { get; init; }
}
