namespace Game.UI.Framework;

/// <summary>The pages of the help.</summary>
public enum HelpSub
{
    NONE = 0,
}
