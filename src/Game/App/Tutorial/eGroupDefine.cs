namespace Game.App;

/// <summary>Groups of the tutorial that the game itself asks for.</summary>
public enum eGroupDefine
{
    /// <summary>The battle before the first lobby.</summary>
    Battle = 100,
    /// <summary>The last that a player can't pass by.</summary>
    Force = 500,
}
