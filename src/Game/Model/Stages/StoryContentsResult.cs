namespace Game.Model;

/// <summary>What clearing a story stage brought.</summary>
public sealed class StoryContentsResult : BaseContentsResult
{
}
