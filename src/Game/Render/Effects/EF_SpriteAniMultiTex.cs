namespace Game.Render;

/// <summary>
/// Plays the tiles of one layer of an effect's material; several can share a renderer. Without a length it shows a tile a
/// second, once.
/// </summary>
public sealed class EF_SpriteAniMultiTex : TileAnimation
{
    public enum SpriteTextureIndexType
    {
        MainTex,
        Layer1Tex,
        Layer2Tex,
        Layer3Tex,
    }

    public SpriteTextureIndexType SpriteTextureIndex;

    protected override string TextureProperty => GetSpriteName((int)SpriteTextureIndex);

    protected override int Round => m_LoopAllFrame > 0 ? m_LoopAllFrame : int.MaxValue;

    protected override float Pace => m_LoopAllFrame > 0 ? FramesPerSecond : 1;

    public static string GetSpriteName(int idx) => idx switch
    {
        1 => "_Layer1Tex",
        2 => "_Layer2Tex",
        3 => "_Layer3Tex",
        _ => "_MainTex",
    };
}
