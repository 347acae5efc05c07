using Engine.Core;

namespace Game.UI.Lobby;

/// <summary>
/// A land without an end: blocks of equal width side by side along their x axis, of which the last becomes the first again.
/// What is far away may have blocks of its own.
/// </summary>
public sealed class LoopBG : Component
{
    [Content] List<Transform> m_listBlocks = [];
    [Content] float m_fBlockWidth = 54;
    /// <summary>It moves by itself, and not as fast as the hero walks.</summary>
    [Content] bool m_bUseBGSpeed;
    [Content] float m_fSpeedPerSec = 7;

    public IReadOnlyList<Transform> Blocks => m_listBlocks;
    public float BlockWidth => m_fBlockWidth;
    public bool UseBGSpeed => m_bUseBGSpeed;
    public float Speed => m_fSpeedPerSec;

    public void Move(float step)
    {
        var around = m_fBlockWidth * m_listBlocks.Count;
        for (var i = 0; i < m_listBlocks.Count; i++)
        {
            var block = m_listBlocks[i];
            var place = block.LocalPosition;
            place.X += step;
            if (place.X > around - m_fBlockWidth)
                place.X -= around;
            block.LocalPosition = place;
        }
    }
}
