namespace Rules.Model;

/// <summary>How strengthening a core ended.</summary>
public enum ResultFlag
{
    NONE = 0,
    SUCCESS = 1,
    ANERGY = 2,
    FAIL = 3,
    MAX = 4,
}
