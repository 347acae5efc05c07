namespace Engine.Animation;

/// <summary>
/// What clips and tweens can fade as a whole, with all below it. Where there is none, they fade the colour.
/// </summary>
public interface IFaded
{
    float Alpha { get; set; }
}
