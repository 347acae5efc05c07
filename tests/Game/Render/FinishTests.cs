/*
 * Photographs a simple flat scene through HDROutput and compares single pixels with the expected
 * colours. The constructor builds the camera, the two squares and the output; each test switches
 * on the passes it needs, shoots, and reads pixels with Photographer.At.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Render;

namespace Game.Tests.Render;

/// <summary>
/// What is done to a finished picture: a grey one with a red square in the middle and one far to the right.
/// </summary>
[Trait("needs", "screen")]
public sealed class FinishTests : IDisposable
{
    static readonly Vector2 middle = new(640, 360);
    static readonly Vector2 besideMiddle = new(690, 360);
    static readonly Vector2 beyondRight = new(1140, 360);

    readonly Photographer photographer = new();
    readonly HDROutput output;

    public FinishTests()
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.IsFlat = true;
        // 360 units reach from the middle to the upper edge, so one unit is one pixel in a picture
        // 720 high. The squares of 80 then end at 680 and 1130, and the two outer probes lie 10
        // pixels beyond those edges.
        camera.FlatSize = 360;
        camera.Background = new(0.4f, 0.4f, 0.4f);
        foreach (var x in (float[])[0, 450])
        {
            var square = new GameObject("Square").Add<Shape>();
            square.Color = new(0.6f, 0, 0);
            square.Glow = 1;
            square.Transform.Position = new(x, 0, 100);
            square.Transform.LocalScale = new(80);
        }
        output = camera.GameObject.Add<HDROutput>();
    }

    public void Dispose() => photographer.Dispose();

    /// <summary>
    /// The distance runs over all four channels together, with alpha expected to be 1; 0.03 leaves
    /// room for rounding.
    /// </summary>
    void AssertColor(float red, float green, float blue, Vector2 pixel)
    {
        var seen = photographer.At(pixel);
        Assert.True(Vector4.Distance(new(red, green, blue, 1), seen.AsVector) < 0.03f, $"{seen} at {pixel}");
    }

    [Fact]
    public void Colours_are_corrected_and_then_looked_up()
    {
        output.IsColorCorrection = true;
        // Brightness lifts red 0.6 to 0.9, which the table then moves to blue. Grey 0.4 becomes
        // 0.6 and has nothing to swap.
        output.CCBrightness = 1.5f;
        output.LookUpTexture = new(256, 16, [.. Enumerable.Range(0, 256 * 16).SelectMany(RedAndBlueSwapped)]);
        photographer.Shoot();
        AssertColor(0, 0, 0.9f, middle);
        AssertColor(0.6f, 0.6f, 0.6f, besideMiddle);

        // Sixteen squares lie beside each other, each for one blue; red grows to the right in them, green upwards.
        static byte[] RedAndBlueSwapped(int pixel)
        {
            // Sixteen steps of 17 cover 0 to 255. Pixel 35 is the fourth column of the third
            // square in the top row: red 51, green 255, blue 34, written as 34, 255, 51.
            var red = pixel % 16 * 17;
            var green = 255 - pixel / 256 * 17;
            var blue = pixel % 256 / 16 * 17;
            return [(byte)blue, (byte)green, (byte)red, 255];
        }
    }

    [Fact]
    public void A_rush_after_the_other_passes_smears_what_is_far_from_its_middle()
    {
        output.IsColorCorrection = true;
        output.CCCoeffs = new(1, 1, 0);
        output.IsFXAA = true;
        output.IsRadialBlur = true;
        output.RaialBlurDensity = 0.3f;
        photographer.Shoot();
        AssertColor(0.4f, 0.4f, 0, besideMiddle);
        // Blue is taken away by the coefficients, so green tells the smear: it drops below the 0.4
        // of the background only because the far square, which has no green, is drawn out over it.
        Assert.InRange(photographer.At(beyondRight).G, 0.1f, 0.3f);
    }

    [Fact]
    public void Behind_a_screen_the_world_is_soft_but_still_there()
    {
        output.IsApplyBlur = true;
        output.BlurSpread = 1;
        output.BloomIntensity = 0.8f;
        photographer.Shoot();
        var far = photographer.At(new(200, 360)).G;
        Assert.InRange(far, 0.15f, 0.4f);
        // Green beside the red square is lower than far away, because the blur carries in red that
        // has no green, yet enough remains to see the background.
        Assert.InRange(photographer.At(besideMiddle).G / far, 0.4f, 0.9f);
    }

    [Fact]
    public void Shaders_can_read_the_last_picture_while_the_next_is_drawn()
    {
        photographer.Shoot();
        // Kept from the first shot and compared after the second, when it must still be alive and
        // differ from the texture now drawn into.
        var last = Material.Shared.GetTexture("_ScreenMap");
        photographer.Shoot();
        Assert.True(last && last != output.ScreenTexture);
        output.Enabled = false;
        Assert.Null(Material.Shared.GetTexture("_ScreenMap"));
    }
}
