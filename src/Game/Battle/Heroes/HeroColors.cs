/*
 * Maps each hero or partner to a fixed color, made once when the class is first used.
 */
using Engine.Graphics;
using Rules.Tables;

namespace Game.Battle;

/// <summary>By which color a player tells the heroes and their partners from each other.</summary>
public static class HeroColors
{
    static readonly Color resiak = Of(0xFF, 0x30, 0x18), sina = Of(0xFF, 0xE0, 0x33), rai = Of(0xFF, 0x89, 0xF2),
        tooth = Of(0x18, 0xA9, 0xFF), shadow = Of(0xE9, 0x18, 0xFF), others = Of(0xEA, 0xFF, 0x24);

    /// <summary>
    /// A character without a line of its own gets the shared color, so a new one needs no entry to
    /// be shown.
    /// </summary>
    public static Color Of(CharacterConstant who) => who switch
    {
        CharacterConstant.RESIAK => resiak,
        CharacterConstant.SINA => sina,
        CharacterConstant.RAI => rai,
        CharacterConstant.TOOTH => tooth,
        CharacterConstant.SHADOW => shadow,
        _ => others,
    };

    /// <summary>
    /// Brings bytes into the range from 0 to 1: 0x30 is 48 and becomes about 0.19.
    /// </summary>
    static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
