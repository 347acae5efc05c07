using Engine.Graphics;

namespace Engine.Animation;

/// <summary>What a tween or a clip can colour.</summary>
public interface IHasColor
{
    Color Color { get; set; }
}
