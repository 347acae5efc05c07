namespace Game.Render;

/// <summary>
/// Plays the tiles of any texture of a material. If it leaves none out, it starts all over right after the last one. Without
/// a length, a round lasts as long as its tiles.
/// </summary>
public sealed class EF_SpriteAni : TileAnimation
{
    public string m_TexturePropertyName = "_MainTex";

    /// <summary>Frames until the last tile has been shown.</summary>
    int Whole => m_LoopStartFrame + TileCount - m_JumpStartFrame;

    protected override string TextureProperty => m_TexturePropertyName;

    protected override int Round => m_LoopAllFrame <= 0 || WaitsAgain ? Whole : m_LoopAllFrame;

    protected override bool WaitsAgain => m_JumpStartFrame == 0 && m_LoopAllFrame >= Whole;
}
