using System.Numerics;
using Engine.Core;
using Engine.Device;
using Raylib_cs;
using Transform = Engine.Core.Transform;

namespace Engine.Graphics;

/// <summary>Draws the shapes that the camera sees. Without a window it only knows them.</summary>
public sealed class Drawing : WorldService
{
    const int CullFront = 0, CullBack = 1;
    // Of two in the same place, the later one lies over the earlier one.
    static readonly Comparison<Shape> farthestFirst = static (a, b) =>
        a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Id.CompareTo(b.Id);

    internal readonly List<Camera> Cameras = [];
    internal readonly List<Light> Lights = [];
    internal readonly List<Fog> Fogs = [];
    internal readonly List<Shape> Shapes = [];

    readonly List<Shape> glassy = [];
    readonly MeshBuffer[] meshes = new MeshBuffer[Enum.GetValues<ShapeKind>().Length];
    ShaderProgram? shader;
    RenderTexture2D canvas;
    int toWorld, toPicture, color, glow, soft, eye, lightWay, lightColor, ambient, fogColor, above, fogAt;

    public override Phase Phase => Phase.Draw;

    /// <summary>
    /// Height in pixels of the picture of the world, which is then stretched over the window; 0 for as many as the window
    /// has. Twice as many smooth all edges.
    /// </summary>
    public int Lines { get; set; }

    /// <summary>How often the graphics card was told to draw in the last frame.</summary>
    public int DrawCalls { get; private set; }

    protected override void Step()
    {
        DrawCalls = 0;
        if (!Window.IsShown || Cameras.Count == 0)
            return;
        if (shader == null)
            Load();
        if (Lines > 0)
            BeginCanvas();
        DrawWorld(Cameras[^1]);
        if (Lines > 0)
            ShowCanvas();
    }

    void DrawWorld(Camera camera)
    {
        Prepare(camera);
        foreach (var shape in Shapes)
        {
            if ((camera.LayerMask >> shape.GameObject.Layer & 1) == 0)
                continue;
            if (!shape.IsGlassy)
            {
                Draw(shape);
                continue;
            }
            shape.Depth = Vector3.DistanceSquared(shape.Transform.Position, camera.Transform.Position);
            glassy.Add(shape);
        }
        glassy.Sort(farthestFirst);
        Rlgl.DisableDepthMask();
        foreach (var shape in glassy)
            Draw(shape);
        glassy.Clear();
        Restore();
    }

    protected override void OnEnd()
    {
        if (shader == null)
            return;
        shader.Free();
        Raylib.UnloadRenderTexture(canvas);
        foreach (var mesh in meshes)
            mesh.Free();
    }

    void Load()
    {
        shader = new("Flat");
        toWorld = shader["toWorld"];
        toPicture = shader["toPicture"];
        color = shader["color"];
        glow = shader["glow"];
        soft = shader["soft"];
        eye = shader["eye"];
        lightWay = shader["lightWay"];
        lightColor = shader["lightColor"];
        ambient = shader["ambient"];
        fogColor = shader["fogColor"];
        above = shader["above"];
        fogAt = shader["fogAt"];
        for (var i = 0; i < meshes.Length; i++)
            meshes[i] = new(ShapeBuilder.Make((ShapeKind)i));
    }

    void BeginCanvas()
    {
        var width = (int)MathF.Round(Lines * Screen.Size.X / Screen.Size.Y);
        if (canvas.Texture.Width != width || canvas.Texture.Height != Lines)
        {
            Raylib.UnloadRenderTexture(canvas);
            canvas = Raylib.LoadRenderTexture(width, Lines);
            Raylib.SetTextureFilter(canvas.Texture, TextureFilter.Bilinear);
        }
        Raylib.BeginTextureMode(canvas);
        Rlgl.ClearScreenBuffers();
    }

    void ShowCanvas()
    {
        Raylib.EndTextureMode();
        Rlgl.DisableColorBlend(); // what is glassy has left its mark on the alpha of the picture
        Raylib.DrawTexturePro(canvas.Texture, new(0, 0, canvas.Texture.Width, -Lines), new(0, 0, Screen.Size), default, 0, Raylib_cs.Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();
    }

    /// <summary>Sets what holds for the whole picture and draws what is behind everything.</summary>
    void Prepare(Camera camera)
    {
        shader!.Begin();
        shader.Set(toPicture, camera.View * camera.Projection);
        shader.Set(eye, camera.Transform.Position);
        shader.Set(above, camera.Background);

        var (way, shine, dim) = Lights.Count > 0 && Lights[^1] is var light
            ? (light.Transform.Forward, light.Color.AsVector * light.Strength, light.Ambient)
            : (-Vector3.UnitY, Vector4.Zero, Color.White);
        shader.Set(lightWay, way);
        shader.Set(lightColor, shine);
        shader.Set(ambient, dim);

        var (hue, near, far, sun) = Fogs.Count > 0 && Fogs[^1] is var fog
            ? (fog.Color, fog.Near, fog.Far, fog.Sun)
            : (camera.Background, 1e9f, 2e9f, 0);
        shader.Set(fogColor, hue);

        // A box around the eye, seen from inside, that lies in the thickest fog.
        shader.Set(fogAt, new Vector3(-2, -1, sun));
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Draw(ShapeKind.Box, Transform.Compose(camera.Transform.Position, Quaternion.Identity, new(camera.Far)), Color.White, 1, 0, 0);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthTest();
        shader.Set(fogAt, new Vector3(near, far, sun));
    }

    void Draw(Shape shape) =>
        Draw(shape.Kind, shape.Transform.ToWorld, shape.Color, shape.Glow, shape.Soft, shape.Texture ? shape.Texture.Handle : 0);

    void Draw(ShapeKind kind, in Matrix4x4 place, Color hue, float shine, float fade, uint picture)
    {
        shader!.Set(toWorld, place);
        shader.Set(color, hue);
        shader.Set(glow, shine);
        shader.Set(soft, fade);
        Rlgl.EnableTexture(picture == 0 ? Rlgl.GetTextureIdDefault() : picture);
        // A mirrored shape is inside out.
        Rlgl.SetCullFace(place.GetDeterminant() < 0 ? CullFront : CullBack);
        meshes[(int)kind].Draw();
        DrawCalls++;
    }

    /// <summary>Leaves the graphics card as those who draw flat things expect it.</summary>
    static void Restore()
    {
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.SetCullFace(CullBack);
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }
}
