namespace Game.UI.Framework;

/// <summary>A popup that the back key answers.</summary>
public interface IAsks
{
    /// <summary>A no costs something, or can't be taken back.</summary>
    bool NoCommits { get; }
}
