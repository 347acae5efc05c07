namespace Game.App;

/// <summary>Which of the program's own lines reach the observers. What the engine reports always does.</summary>
public enum LogDistributeLevelType
{
    Disabled = 0,
    /// <summary>All but errors, without places.</summary>
    Simple = 1,
    /// <summary>All but errors, with the place in the code.</summary>
    FullLog = 2,
    /// <summary>Errors alone.</summary>
    CriticalOnly = 3,
    /// <summary>Every line, without places: what the developers' console shows.</summary>
    All = 4,
}
