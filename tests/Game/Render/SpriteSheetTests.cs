/*
 * Steps a SpriteSheet by hand and writes down each tile it shows as a letter, A to H, row by row
 * from the top, with an exclamation mark when it reports its end.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Render;

namespace Game.Tests;

public class SpriteSheetTests
{
    /// <summary>Four tiles across, two down, each for two frames.</summary>
    [Theory]
    [InlineData(0, 0, false, "ABCDEFGH!")]
    [InlineData(2, 0, false, "CDEFGH!")]
    [InlineData(0, 0, true, "HGFEDCBA!")]
    [InlineData(4, 1, false, "EFGHEFGH!")]
    public void Tiles_follow_each_other(int jump, int rounds, bool reverse, string expected)
    {
        using var world = new World();
        var renderer = new GameObject("Flame").Add<Shape>();
        renderer.SharedMaterial = new Material("Shape");
        var seen = "";
        var sheet = new SpriteSheet(0, new()
        {
            playTime = 0.8f,
            uvTileX = 4,
            uvTileY = 2,
            jumpTile = jump,
            addCount = rounds,
            reverse = reverse,
        }, renderer, _ => seen += "!");

        // Eight tiles in 0.8 seconds give 0.1 each, or two steps. Half a step of pause keeps the
        // readings away from the moments of change.
        sheet.SetPause(0.025f);
        for (Read(); seen.Length < expected.Length; Read())
        {
            world.Step(0.05f);
            sheet.OnUpdate();
        }
        Assert.Equal(expected, seen);

        void Read()
        {
            // Dividing by the tile size gives column and row, with rows counted from below: offset
            // (0.5, 0) is column 2 of the lower row, so G.
            var place = renderer.Material!.GetOffset("_MainTex") / new Vector2(0.25f, 0.5f);
            var tile = (char)('A' + place.X + 4 * (1 - place.Y));
            // A tile read twice counts once, and nothing is added after the end.
            if (!seen.EndsWith('!') && !seen.EndsWith(tile))
                seen += tile;
        }
    }
}
