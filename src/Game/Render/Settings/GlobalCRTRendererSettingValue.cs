using System.Numerics;
using Engine.Graphics;

namespace Game.Render;

/// <summary>The rims of light of passing looks: a colour, and how sharp and strong gleam and rim are.</summary>
public static class GlobalCRTRendererSettingValue
{
    public static readonly Color INGAME_MONSTER_SQUASH_RIM_COLOR = new(1, 26 / 255f, 0, 0.6f);
    public static readonly Vector4 INGAME_MONSTER_SQUASH_SPEC_RIM_INFO = new(1, 1.3f, 5, 20);
    public static readonly Color INGAME_MONSTER_BURN_RIM_COLOR = new(1, 140 / 255f, 0, 0.6f);
    public static readonly Vector4 INGAME_MONSTER_BURN_SPEC_RIM_INFO = new(1, 4, 5, 20);
    public static readonly Color INGAME_MOTIONBLUR_RIM_COLOR = new(1, 0, 0, 1);
    public static readonly Vector4 INGAME_MOTIONBLUR_SPEC_RIM_INFO = new(1, 1.3f, 5, 40);
}
