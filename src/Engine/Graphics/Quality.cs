namespace Engine.Graphics;

/// <summary>
/// What drawing may cost. The presets go from the least to the best; each value can be changed afterwards.
/// </summary>
public sealed class Quality
{
    public const int Presets = 3;

    internal static readonly Quality Best = new();

    public Quality() => Select(Presets - 1);

    /// <summary>The preset that was selected last.</summary>
    public int Preset { get; private set; }

    /// <summary>The best shadows that lights may throw.</summary>
    public ShadowKind Shadows { get; set; }

    /// <summary>How far away from the camera there are still shadows.</summary>
    public float ShadowDistance { get; set; }

    /// <summary>The height and width of each of the two pictures that hold the shadows.</summary>
    public int ShadowSize { get; set; }

    /// <summary>
    /// Height in pixels of the picture of the world, which is then stretched over the window; 0 for as many as the
    /// window has. Twice as many smooth all edges.
    /// </summary>
    public int Lines { get; set; }

    /// <summary>How often textures are halved.</summary>
    public int TextureLimit { get; set; }

    /// <summary>How sharp textures stay that are seen from the side, from 1 to 16.</summary>
    public int Anisotropy { get; set; }

    /// <summary>Edges of the finished picture are smoothed.</summary>
    public bool SmoothsEdges { get; set; }

    /// <summary>Whether <see cref="PictureFilter"/>s work on the picture.</summary>
    public bool Filters { get; set; }

    public void Select(int preset)
    {
        Preset = Math.Clamp(preset, 0, Presets - 1);
        (Shadows, ShadowDistance, ShadowSize, TextureLimit, Anisotropy, SmoothsEdges, Filters) = Preset switch
        {
            0 => (ShadowKind.None, 40, 512, 1, 1, false, false),
            1 => (ShadowKind.Hard, 60, 1024, 0, 2, true, true),
            _ => (ShadowKind.Soft, 70, 1536, 0, 8, true, true),
        };
    }
}
