using Rules.Tables;

namespace Game.Render;

/// <summary>How somebody is framed on screens from a certain shape on.</summary>
/// <param name="ratio">Width by height, from which on it holds.</param>
/// <param name="fov">Degrees from the lower to the upper edge.</param>
/// <param name="xoffset">How far to the side everybody stands.</param>
/// <param name="xDetailViewOffset">How much further where details are shown.</param>
/// <param name="yOffsetHero">How far up each hero stands.</param>
/// <param name="yOffsetDetail">The same where details are shown.</param>
public sealed record ScreenRatioFov(float ratio, float fov, float xoffset, float xDetailViewOffset, ScreenRatioFov.ByHero yOffsetHero, ScreenRatioFov.ByHero yOffsetDetail)
{
    public readonly record struct ByHero(float Resiak, float Sina, float Rai)
    {
        public float this[CharacterConstant hero] =>
            hero switch { CharacterConstant.RESIAK => Resiak, CharacterConstant.SINA => Sina, CharacterConstant.RAI => Rai, _ => 0 };
    }

    static readonly ScreenRatioFov[] fovList =
    [
        new(1.3f, 31, 0.3f, -0.1f, new(0.26f, 0, 0), new(0.05f, -0.2f, -0.06f)),
        new(1.48f, 29, 0.3f, -0.22f, new(0.13f, -0.11f, -0.03f), new(-0.06f, -0.3f, -0.34f)),
        new(1.59f, 27, 0.3f, -0.2f, new(0.2f, -0.07f, 0), new(-0.03f, -0.3f, -0.3f)),
        new(1.65f, 26, 0.3f, -0.2f, new(0.18f, -0.1f, -0.02f), new(-0.04f, -0.03f, -0.27f)),
        new(1.75f, 24, 0.3f, -0.18f, new(0.18f, -0.05f, 0), new(0, -0.27f, -0.27f)),
        new(1.9f, 24, -0.34f, -0.28f, new(0.18f, -0.06f, 0), new(0, -0.27f, -0.27f)),
        new(2.045f, 24, -0.5f, -0.25f, new(0.18f, -0.06f, 0), new(0, -0.27f, -0.27f)),
        new(2.1f, 24, -0.75f, -0.22f, new(0.18f, -0.06f, 0), new(0, -0.27f, -0.27f)),
    ];

    /// <summary>Screens that are narrower than all of them get the first.</summary>
    public static ScreenRatioFov Find(float ratio)
    {
        var at = fovList.Length - 1;
        while (at > 0 && ratio < fovList[at].ratio)
            at--;
        return fovList[at];
    }
}
