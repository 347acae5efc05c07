namespace Rules.Model;

/// <summary>The grade whose colours a costume wears.</summary>
public enum CostumeColor
{
    /// <summary>The colours that the costume comes in.</summary>
    NONE = 0,
    UNDER_RARE = 1,
    HERO = 2,
    LEGENDARY = 3,
    ANCIENT = 4,
}
