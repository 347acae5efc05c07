namespace Game.Model;

/// <summary>What clearing a Zarn stage brought.</summary>
public sealed class ZarnContentsResult : BaseContentsResult
{
}
