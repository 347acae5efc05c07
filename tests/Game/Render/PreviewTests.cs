/*
 * Checks how the preview camera adapts to the window and to what the lobby shows. Each test calls
 * Refresh with a view, lets the world run where time matters, and reads the camera, the offset or
 * the active children.
 */
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Game.Render;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.Tests.Render;

/// <summary>The camera that paints somebody into a screen.</summary>
public sealed class PreviewTests : IDisposable
{
    readonly GameFixture game = new();
    readonly UIHDROutput output;

    public PreviewTests()
    {
        var camera = Content.Load<GameObject>("Scene/UIHDROutputCamera")!;
        output = EngineObject.Instantiate(camera).Get<UIHDROutput>()!;
    }

    public void Dispose()
    {
        // The size is static and outlives the test, so it is put back for whoever comes next.
        Screen.Size = Screen.FirstSize;
        game.Dispose();
    }

    [Theory]
    [InlineData(1200, eViewType.Info, CharacterConstant.RESIAK, CharacterType.HERO, 31, 0.3f, 0.26f)] // narrower than all
    [InlineData(1600, eViewType.HoroLobby, CharacterConstant.SINA, CharacterType.HERO, 29, 0.3f, -0.07f)]
    [InlineData(2000, eViewType.DetailView, CharacterConstant.RAI, CharacterType.HERO, 24, -0.62f, -0.27f)]
    [InlineData(2400, eViewType.Info, CharacterConstant.RESIAK, CharacterType.SPIRIT, 24, -0.75f, 0)]
    public void The_shape_of_the_window_frames_whoever_is_shown(
        int width, eViewType view, CharacterConstant who, CharacterType kind, float fov, float x, float y)
    {
        output.Refresh(null, ELobbySectorType.CharacterView, view);
        // The size changes only after Refresh, so the output has to notice it by itself while the
        // world plays. With a height of 1000 the widths stand for ratios of 1.2, 1.6, 2 and 2.4.
        Screen.Size = new(width, 1000);
        game.World.Play(0.1f);

        var camera = output.Get<Camera>()!;
        Assert.Equal(fov, camera.FieldOfView);
        Assert.Equal(Screen.Size, camera.PictureSize);
        Assert.Same(camera.Target, output.PostEffectsRenderTexture);
        // Compared by distance, so that small rounding in either coordinate does not fail the
        // test.
        Assert.InRange(Vector2.Distance(new(x, y), output.CalculateOffset(who, kind)), 0, 0.001f);
    }

    [Fact]
    public void Only_the_collection_has_its_effect_unasked()
    {
        output.Refresh(null, ELobbySectorType.CharacterView, eViewType.CollectionView);
        Assert.Equal(["CollectionDetailInfo"], Shown());
        output.Refresh(null, ELobbySectorType.CharacterView, eViewType.Info);
        output.m_cCoreUpgrade!.ShowEffect();
        // The effect asked for is visible at 0.3 seconds and has switched itself off by 2.3.
        game.World.Play(0.3f);
        Assert.Equal(["Core_Upgrade"], Shown());
        game.World.Play(2);
        Assert.Empty(Shown());

        // Names of the direct children that are switched on themselves, in their order.
        string[] Shown() => [.. Enumerable.Range(0, output.Transform.ChildCount)
            .Select(output.Transform.GetChild)
            .Where(c => c.GameObject.ActiveSelf)
            .Select(c => c.Name)];
    }
}
