namespace Engine.Graphics;

/// <summary>What a camera does with what was drawn before.</summary>
public enum ClearMode
{
    /// <summary>Covers it with the sky, or with the background's colour if the scene has neither sky nor fog.</summary>
    Sky,
    /// <summary>Covers it with the background's colour.</summary>
    Color,
    /// <summary>Draws over it, whatever was nearer.</summary>
    Depth,
    /// <summary>Draws into it.</summary>
    Nothing,
}
