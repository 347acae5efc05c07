namespace Game.Model;

/// <summary>What winning a raid brought.</summary>
public sealed class RaidContentsResult : BaseContentsResult
{
}
