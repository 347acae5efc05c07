using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Tests;

public sealed class MaterialTests : IDisposable
{
    const string Plain = """
        uniform vec4 _Color = vec4(1, 0.5, 0.25, 1);
        uniform sampler2D _MainTex;
        void main() {}
        """;
    const string Burning = """
        #include "Plain"
        #pragma queue 3100
        uniform vec4 _BurnInfo = vec4(1); // how far
        """;

    readonly World world = new();
    readonly ContentFolder content = new(("Shader/Plain.glsl", Plain), ("Shader/Game/Burning.glsl", Burning));

    public void Dispose()
    {
        content.Dispose();
        world.Dispose();
    }

    [Fact]
    public void Values_stay_when_the_shader_is_changed()
    {
        var material = new Material("Plain");
        Assert.Equal(new(1, 0.5f, 0.25f), material.Color);
        Assert.False(material.Has("_BurnInfo"));
        material.Set("_BurnInfo", new Vector4(0, 1, 2, 3));
        material.Color = new(0, 0, 1);

        material.Shader = Shader.Find("Game/Burning");

        Assert.True(material.Has("_BurnInfo"));
        Assert.Equal(new(0, 1, 2, 3), material.GetVector("_BurnInfo"));
        Assert.Equal(new(0, 0, 1), material.Color);
        Assert.Equal(3100, material.Queue);
        Assert.Null(Shader.Find("Game/Nothing"));
    }

    [Fact]
    public void A_change_to_a_renderers_own_material_reaches_nobody_else()
    {
        var shared = new Material("Plain") { Color = new(1, 0, 0) };
        var one = Make();
        var two = Make();

        one.Material!.Color = new(0, 1, 0);
        var copy = EngineObject.Instantiate(one);
        one.Material.Color = new(0, 0, 1);

        Assert.Equal(new(1, 0, 0), two.SharedMaterial!.Color);
        Assert.Equal(new(0, 1, 0), copy.Material!.Color);
        Assert.Equal(new(0, 0, 1), one.SharedMaterial!.Color);

        MeshRenderer Make()
        {
            var made = new GameObject().Add<MeshRenderer>();
            made.SharedMaterial = shared;
            return made;
        }
    }

    [Fact]
    public void A_skinned_mesh_follows_its_bones()
    {
        var mesh = new Mesh([Corner(1), Corner(2), Corner(3)], [0, 1, 2]);
        mesh.SetWeights([new(0), new(new(0, 1, 0, 0), new(0.5f, 0.5f, 0, 0)), new(1)]);
        mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -2, 0)]; // the second bone was 2 up
        var body = new GameObject().Add<SkinnedMeshRenderer>();
        body.Mesh = mesh;
        body.Transform.Position = new(5, 0, 0);
        body.Bones = [new GameObject().Transform, new GameObject().Transform];
        body.Bones[1].Position = new(0, 2, 4);

        var baked = new Mesh();
        body.Bake(baked);

        Vector3[] expected = [new(-5, 1, 0), new(-5, 2, 2), new(-5, 3, 4)];
        for (var i = 0; i < 3; i++)
        {
            var place = baked.Vertices[i].Position;
            Assert.True(Vector3.Distance(expected[i], place) < 1e-4f, $"{i}: {place}");
        }

        static Vertex Corner(float height) => new(new(0, height, 0), Vector3.UnitZ);
    }
}
