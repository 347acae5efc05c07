using Engine.Graphics;

namespace Engine.Animation;

/// <summary>What shows a sprite that a clip can change.</summary>
public interface IPictured
{
    Sprite? Sprite { get; set; }
}
