namespace Game.Model;

/// <summary>What clearing a stage brought.</summary>
public abstract class BaseContentsResult
{
}
