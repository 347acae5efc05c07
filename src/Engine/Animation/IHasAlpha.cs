namespace Engine.Animation;

/// <summary>What a tween or a clip can fade: graphics of the UI and groups of them.</summary>
public interface IHasAlpha
{
    /// <summary>0 is not to be seen, 1 as opaque as its colours are.</summary>
    float Alpha { get; set; }
}
