using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Render;

namespace Game.Tests.Render;

/// <summary>Three boxes beside each other, each with bones and a texture of its own, become one.</summary>
[Trait("needs", "screen")]
public sealed class CombinerTests : IDisposable
{
    readonly Photographer photographer = new();
    readonly GameObject body = new("Body");
    readonly SkinnedMeshRenderer[] parts;

    public CombinerTests() => parts =
    [
        Part("Helmet", -2, bones: 5, side: 32, red: 255, green: 0),
        Part("Armor", 0, bones: 7, side: 64, red: 0, green: 255),
        Part("Shoes", 2, bones: 3, side: 16, red: 255, green: 255),
    ];

    public void Dispose() => photographer.Dispose();

    /// <summary>
    /// Makes a box that follows its last bone. The upper half of its texture has the colour, the lower one is blue.
    /// </summary>
    SkinnedMeshRenderer Part(string name, float x, int bones, int side, byte red, byte green)
    {
        var part = new GameObject(name, body.Transform).Add<SkinnedMeshRenderer>();
        var box = Shape.MeshOf(ShapeKind.Box);
        var corners = Array.ConvertAll(box.Vertices.ToArray(), v => v with { Picture = v.Picture * 0.99f });
        part.Mesh = new(corners, box.Triangles) { BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, bones)] };
        part.Mesh.SetWeights([.. corners.Select(_ => new BoneWeights(bones - 1))]);
        part.Bones = [.. Enumerable.Range(0, bones).Select(_ => new GameObject("Bone", body.Transform).Transform)];
        part.Bones[^1].Position = new(x, 0, 0);
        var pixels = Enumerable.Range(0, side * side)
            .SelectMany(i => i < side * side / 2 ? new byte[] { red, green, 0, 255 } : [0, 0, 255, 255]);
        part.SharedMaterial = new("Shape") { Name = name, Texture = new(side, side, [.. pixels]) };
        return part;
    }

    [Fact]
    public void One_call_draws_what_three_did_and_still_follows_their_bones()
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        var whole = SkinnedMeshCombiner.CombineEX([parts[0], null, parts[1], parts[2]], body)!;
        Array.ForEach(parts, part => part.Enabled = false);
        parts[1].Bones[^1].Position = new(0, 2, 0);

        photographer.Shoot();

        Assert.Equal(parts.SelectMany(p => p.Bones), whole.Bones);
        const int ofThePhotographer = 1;
        var texture = whole.SharedMaterial!.Texture!;
        Assert.Equal(1 + ofThePhotographer, photographer.World.Service<Drawing>().DrawCalls);
        Assert.InRange(Math.Max(texture.Width, texture.Height), 1, 32);
        Assert.Equal(("red", "blue"), Halves(-2, 0));
        Assert.Equal(("green", "blue"), Halves(0, 2));
        Assert.Equal(("yellow", "blue"), Halves(2, 0));

        (string Upper, string Lower) Halves(float x, float y) => (ColorAt(x, y + 0.25f), ColorAt(x, y - 0.25f));

        string ColorAt(float x, float y)
        {
            var color = photographer.At(camera.WorldToScreen(new(x, y, -0.5f)).AsVector2());
            return $"{color.R:0}{color.G:0}{color.B:0}" switch
            {
                "100" => "red",
                "010" => "green",
                "110" => "yellow",
                "001" => "blue",
                var other => other,
            };
        }
    }

    [Fact]
    public void What_is_hidden_and_what_not_all_have_is_left_out()
    {
        parts[0].Enabled = false;
        parts[1].SharedMaterial!.Set("_BumpMap", parts[1].SharedMaterial!.Texture);
        Array.ForEach(parts, part => part.SharedMaterial!.Set("_Mask1Tex", part.SharedMaterial.Texture));

        var whole = SkinnedMeshCombiner.Combine(parts, body, "shoe", true, true, true, false, inverseNormals: true, 256)!;

        var mesh = whole.Mesh!;
        var look = whole.SharedMaterial!;
        var first = parts[1].Mesh!;
        Assert.Equal(("Armor_MeshCombine", "Shoes", 10), (mesh.Name, look.Name, whole.Bones.Length));
        Assert.Null(look.GetTexture("_BumpMap"));
        Assert.Equal(80, look.Texture!.Width);
        Assert.Equal(80, look.GetTexture("_Mask1Tex")!.Width);
        Assert.Equal(-first.Vertices[0].Normal, mesh.Vertices[0].Normal);
        Assert.Equal(first.Triangles[1], mesh.Triangles[0]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_what_was_made_is_released(bool hasMainMaps)
    {
        var whole = SkinnedMeshCombiner.Combine(parts, body, "", hasMainMaps, false, false, false, false, 256)!;
        var mesh = whole.Mesh;
        var texture = whole.SharedMaterial!.Texture;
        SkinnedMeshCombiner.Release(whole);
        SkinnedMeshCombiner.Release(SkinnedMeshCombiner.CombineEX([parts[0]], body));

        Assert.False(mesh);
        Assert.Equal(!hasMainMaps, (bool)texture);
        Assert.True(parts[0].Mesh && parts[0].SharedMaterial && parts[0].SharedMaterial!.Texture);
    }
}
