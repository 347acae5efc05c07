using Engine.Graphics;

namespace Engine.Animation;

/// <summary>What clips and tweens can colour: graphics of the UI, sprites, shapes.</summary>
public interface IColored
{
    Color Color { get; set; }
}
