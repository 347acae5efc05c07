using System.Numerics;
using Engine.Graphics;
using SharpGLTF.Schema2;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;
using Texture = Engine.Graphics.Texture;

namespace Engine.Assets.Models;

/// <summary>The triangles of a model that share a material.</summary>
sealed class Surface
{
    const string UsualShader = "TavolenMOK/Character/Body";

    readonly MeshPrimitive primitive;
    readonly Func<Texture>? picture;

    /// <summary>Unpacks what any thread can.</summary>
    public Surface(MeshPrimitive primitive, string path)
    {
        this.primitive = primitive;
        var places = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var pictures = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var vertices = new Vertex[places.Count];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new(
                Mirror.Of(places[i]),
                normals == null ? Vector3.UnitY : Mirror.Of(normals[i]),
                pictures == null ? default : new(pictures[i].X, 1 - pictures[i].Y),
                colors == null ? Color.White : new(colors[i]));
        var triangles = new List<ushort>();
        foreach (var (a, b, c) in primitive.GetTriangleIndices())
            triangles.AddRange((ushort)a, (ushort)c, (ushort)b);
        Mesh = new(vertices, triangles.ToArray()) { Name = primitive.LogicalParent.Name ?? "" };
        if (primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array() is { } bones)
        {
            var weights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
            Mesh.SetWeights([.. bones.Zip(weights, (b, w) => new BoneWeights(b, w))]);
        }
        if (primitive.Material?.FindChannel("BaseColor")?.Texture?.PrimaryImage?.Content is { IsPng: true } image)
            picture = Texture.Unpack(image.Content.Span, path + ".glb");
    }

    public Mesh Mesh { get; }

    public Material MakeMaterial()
    {
        var source = primitive.Material;
        var made = new Material((string?)source?.Extras?["shader"] ?? UsualShader) { Name = source?.Name ?? "" };
        if (source?.FindChannel("BaseColor") is { } channel)
            made.Color = new(channel.Color);
        if (picture != null)
            made.Texture = picture();
        return made;
    }
}
