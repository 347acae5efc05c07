using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Shows the tiles of a texture one after the other on the renderer of its object, a tile a frame at 30 frames a second:
/// from left to right, the top row first. It begins anew each time it is switched on.
/// </summary>
public abstract class TileAnimation : Component
{
    protected const float FramesPerSecond = 30;

    public enum AnimationType
    {
        Once,
        /// <summary>It plays once, and its last tile stays.</summary>
        ClampForaver,
        Loop,
    }

    public AnimationType m_AniType;

    /// <summary>Frames before it begins, whatever its speed.</summary>
    public float m_FirstStartFrame;

    /// <summary>How many times as fast as usual it plays.</summary>
    public float m_TimeGap = 1;

    /// <summary>Frames of one round. In those that are left without a tile it is hidden.</summary>
    public int m_LoopAllFrame;

    /// <summary>Frames at the beginning of each round in which it is hidden.</summary>
    public int m_LoopStartFrame;

    /// <summary>Tiles that are left out at the beginning.</summary>
    public int m_JumpStartFrame;

    /// <summary>Tiles across and down.</summary>
    public int m_uvTileX = 1, m_uvTileY = 1;

    Renderer? renderer;
    PropertyId texture;
    float m_fAccumTime;
    int m_iTileIndex;

    protected int TileCount => m_uvTileX * m_uvTileY;

    protected abstract string TextureProperty { get; }

    /// <summary>Frames of a round as it is played.</summary>
    protected abstract int Round { get; }

    /// <summary>Frames that pass in a second, before its speed.</summary>
    protected virtual float Pace => FramesPerSecond;

    /// <summary>Whether it waits before each round as it does before the first.</summary>
    protected virtual bool WaitsAgain => false;

    protected override void OnEnable()
    {
        renderer = Get<Renderer>();
        if (!renderer || !renderer.SharedMaterial || TileCount <= 0)
        {
            Enabled = false;
            return;
        }
        texture = TextureProperty;
        Restart();
    }

    public void Restart()
    {
        m_fAccumTime = 0;
        m_iTileIndex = -1;
        if (renderer)
            renderer.Enabled = false;
    }

    // So late, an effect shows its first tile in the frame in which somebody plays it.
    protected override void OnLateFrame()
    {
        const float rounding = 0.01f; // sums of frame times fall a little short
        var wait = m_FirstStartFrame / FramesPerSecond * m_TimeGap;
        var round = Math.Max(Round, 1);
        if (m_AniType == AnimationType.Loop && (m_fAccumTime - wait) * Pace + rounding >= round)
        {
            m_fAccumTime -= round / Pace;
            if (WaitsAgain)
                m_fAccumTime -= wait;
        }
        var frame = (int)MathF.Floor((m_fAccumTime - wait) * Pace + rounding);
        m_fAccumTime += Time.Delta * m_TimeGap;
        if (m_AniType == AnimationType.ClampForaver)
            frame = Math.Min(frame, Math.Min(round, m_LoopStartFrame + TileCount - m_JumpStartFrame) - 1);
        else if (m_AniType == AnimationType.Loop && frame > 0)
            frame %= round;
        var tile = frame - m_LoopStartFrame + m_JumpStartFrame;
        renderer!.Enabled = frame >= m_LoopStartFrame && frame < round && tile < TileCount;
        if (renderer.Enabled)
            SetSpriteSheet(tile);
    }

    public void SetSpriteSheet(int iIndex)
    {
        if (iIndex == m_iTileIndex || !renderer || !renderer.SharedMaterial)
            return;
        m_iTileIndex = iIndex;
        SpriteSheet.ShowTile(renderer.Material!, texture, iIndex, m_uvTileX, m_uvTileY);
    }

    [ContentRule]
    static void HasTilesToShow(TileAnimation animation, ContentReport report)
    {
        if (animation.m_uvTileX < 1 || animation.m_uvTileY < 1)
            report.Add("needs at least one tile across and down");
        if (animation.Get<Renderer>() is not { SharedMaterial: { } material }
            || !material.Has(animation.TextureProperty))
            report.Add($"needs a renderer on its object whose material has {animation.TextureProperty}");
    }
}
