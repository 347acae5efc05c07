using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>Draws what the cameras see. Without a window it only works out what there is to draw.</summary>
public sealed class Drawing : WorldService
{
    // Pictures come before whoever may show them.
    static readonly Comparison<Camera> byOrder = static (a, b) => (a.Order, !a.Target).CompareTo((b.Order, !b.Target));

    /// <summary>All lights that are switched on, the last one at the end.</summary>
    public readonly List<Light> Lights = [];

    internal readonly List<Camera> Cameras = [];
    internal readonly List<Fog> Fogs = [];
    internal readonly List<Renderer> Renderers = [];
    internal readonly List<Cover> Covers = [];

    /// <summary>For questions about what a camera would see.</summary>
    internal readonly View Probe = new();

    /// <summary>What one camera draws in this frame.</summary>
    sealed class Shot(Rows rows)
    {
        public readonly View View = new();
        public readonly DrawList List = new(rows);
        public readonly ShadowMap Shadows = new(rows);
        public bool HasShadows;
    }

    readonly Rows rows = new();
    readonly List<Shot> shots = [];
    readonly PicturePool pool = new();
    readonly List<PictureFilter> filters = [];
    readonly Material sky = new("Sky"), copy = new("Post/Copy"), smooth = new("Post/Smooth");
    readonly View flat = new();
    readonly Mesh triangle = new([default, default, default], [0, 1, 2]);
    RenderTexture? world, worldBefore, shadows;
    ShaderWarmUp? warmUp;
    bool isHidden;
    int turns;

    public override Phase Phase => Phase.Draw;

    /// <summary>What drawing may cost.</summary>
    public Quality Quality { get; } = new();

    /// <summary>What stands behind everything; with none, what the scene's <see cref="Fog"/> says.</summary>
    public Material? Sky { get; set; }

    /// <summary>How often the graphics card was told to draw in the last frame.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>
    /// The next picture takes longer, so that none after it has to wait for a shader of the scene
    /// or of a loaded template.
    /// </summary>
    /// <param name="passingLooks">Shaders that bodies may take on for a while.</param>
    public void WarmUp(params Shader[] passingLooks) => warmUp = new(passingLooks);

    internal void Add(Camera camera) => Cameras.Add(camera);

    internal void Add(Renderer renderer)
    {
        renderer.Place = Renderers.Count;
        renderer.Turn = turns++;
        Renderers.Add(renderer);
    }

    /// <summary>Takes a renderer off the list, where the last one then stands in its place.</summary>
    internal void Remove(Renderer renderer)
    {
        if (renderer.Place < 0)
            return;
        var last = Renderers[^1];
        Renderers[renderer.Place] = last;
        last.Place = renderer.Place;
        Renderers.RemoveAt(Renderers.Count - 1);
        renderer.Place = -1;
    }

    internal Camera? FindMain()
    {
        Camera? main = null;
        foreach (var camera in Cameras)
            if (!camera.Target && (main is null || camera.Order >= main.Order))
                main = camera;
        return main;
    }

    protected override void Step()
    {
        DrawCalls = 0;
        if (!Window.IsShown || Cameras.Count == 0)
            return;
        pool.Tidy(Time.Frame);
        rows.Clear();
        (world, worldBefore) = (worldBefore, world); // shaders may read the last one while the next is drawn
        Sort();
        // Behind a screen that covers the window is the best time for shaders to warm up.
        isHidden = warmUp == null && Covers.Exists(static cover => cover.HidesAll);
        var last = FindMain();
        for (var i = 0; i < Cameras.Count; i++)
            Cameras[i].Drawing.Raise();
        for (var i = 0; i < Cameras.Count; i++)
            if (!IsCovered(i))
                Prepare(Cameras[i], ShotOf(i));
        rows.Upload();
        for (var i = 0; i < Cameras.Count; i++)
            if (!IsCovered(i))
                Draw(Cameras[i], ShotOf(i), isLast: Cameras[i] == last);
        Restore();
    }

    /// <summary>Cameras by their order; equals keep theirs.</summary>
    void Sort()
    {
        for (var i = 1; i < Cameras.Count; i++)
            for (var j = i; j > 0 && byOrder(Cameras[j - 1], Cameras[j]) > 0; j--)
                (Cameras[j - 1], Cameras[j]) = (Cameras[j], Cameras[j - 1]);
    }

    /// <summary>
    /// Whether nobody would see what a camera draws, since a later one or a screen of the UI covers the whole window.
    /// </summary>
    bool IsCovered(int index)
    {
        if (Cameras[index].Target)
            return false;
        for (var later = index + 1; later < Cameras.Count; later++)
            if (!Cameras[later].Target && Cameras[later].Clear is ClearMode.Sky or ClearMode.Color)
                return true;
        return isHidden;
    }

    Shot ShotOf(int index)
    {
        while (index >= shots.Count) // those before it may be covered, and never had one
            shots.Add(new(rows));
        return shots[index];
    }

    // ---- What the cameras see

    void Prepare(Camera camera, Shot shot)
    {
        var view = shot.View;
        view.Quality = Quality;
        view.SkyColor = Squared(camera.Background);
        view.Shadows = ShadowKind.None;
        shot.HasShadows = false;
        if (Fogs.Count > 0)
            Fogs[^1].Spread();
        view.Fog = Math.Min(Fogs.Count, 1); // shaders still know that of the scene before
        view.SkySun = Fogs.Count > 0 ? Fogs[^1].Sun : 0;
        if (Lights.Count > 0)
        {
            var light = Lights[^1];
            view.LightWay = light.Transform.Forward;
            view.LightColor = Squared(light.Color) * light.Strength;
            view.AmbientAbove = Squared(light.Ambient);
            view.AmbientBelow = Squared(light.Ground ?? light.Ambient);
            shot.HasShadows = light.Shadows != ShadowKind.None
                && Quality.Shadows != ShadowKind.None
                && light.ShadowStrength > 0;
        }
        else
        {
            view.LightColor = default;
            view.AmbientAbove = Vector4.One;
            view.AmbientBelow = Vector4.One;
        }
        view.Look(camera.Transform.Position, camera.View * camera.Projection, camera.LayerMask, camera.LayerDistances);
        shot.List.Fill(Renderers, view);
        shot.HasShadows &= shot.List.Depth.Farthest > 0;
        if (shot.HasShadows)
            shot.Shadows.Fill(Renderers, camera, view, Lights[^1], Quality, shot.List.Depth);
    }

    static Vector4 Squared(Color color) => color.AsVector * color.AsVector;

    // ---- Their pictures

    /// <param name="isLast">The window shows what comes out.</param>
    void Draw(Camera camera, Shot shot, bool isLast)
    {
        if (shot.HasShadows)
        {
            Fit(ref shadows, Quality.ShadowSize * 2, Quality.ShadowSize);
            MaterialProgram.BindCommon(rows.Texture, 0);
            DrawCalls += shot.Shadows.Draw(shadows!);
        }
        var picture = camera.Target ? camera.Target : FindWorld();
        picture.Begin();
        MaterialProgram.BindCommon(rows.Texture, shot.HasShadows ? shadows!.Depth : Rlgl.GetTextureIdDefault());
        if (warmUp != null && isLast && camera.Clear is ClearMode.Sky or ClearMode.Color)
        {
            warmUp.Run(Renderers, shot.View);
            warmUp = null;
            picture.Begin();
        }
        if (camera.Clear != ClearMode.Nothing)
            Cover(camera.Clear == ClearMode.Depth ? null : camera.Background);
        DrawCalls += shot.List.Draw(shot.View, blended: false);
        var painted = camera.HasPlainSky ? null : Sky;
        if (camera.Clear == ClearMode.Sky && (painted || Fogs.Count > 0))
            Fill(painted ? painted : sky, shot.View);
        DrawCalls += shot.List.Draw(shot.View, blended: true);
        var done = Filter(camera, picture);
        var smooths = Quality.SmoothsEdges && (isLast || camera.Target);
        // Edges are smoothed pixel by pixel, so before the picture is stretched; and none can be painted into itself.
        if (smooths && (isLast ? new Vector2(done.Width, done.Height) != Screen.Size : done == picture))
        {
            var next = Borrow(done.Width, done.Height);
            Paint(done, next, smooth);
            if (done != picture)
                GiveBack(done);
            done = next;
            smooths = false;
        }
        if (isLast || done != picture)
            Paint(done, isLast ? null : picture, smooths ? smooth : copy);
        if (done != picture)
            GiveBack(done);
    }

    /// <summary>The picture of the world, which the window then shows in its own size.</summary>
    RenderTexture FindWorld()
    {
        var lines = Quality.Lines > 0 ? Quality.Lines : (int)Screen.Size.Y;
        return Fit(ref world, (int)MathF.Round(lines * Screen.Size.X / Screen.Size.Y), lines);
    }

    /// <summary>The picture, or a new one if that is of another size or belonged to another window.</summary>
    static RenderTexture Fit(ref RenderTexture? picture, int width, int height)
    {
        if (picture && picture.Handle != 0 && picture.Width == width && picture.Height == height)
            return picture;
        EngineObject.DestroyNow(picture);
        return picture = new(width, height);
    }

    /// <summary>
    /// Lets the camera's filters work, and answers the picture that comes out: the given one, or one to be given back.
    /// </summary>
    RenderTexture Filter(Camera camera, RenderTexture picture)
    {
        filters.Clear();
        camera.GameObject.GetAll(filters);
        var done = picture;
        foreach (var filter in filters)
        {
            if (!filter.IsActive || !filter.WorksAt(Quality))
                continue;
            var next = Borrow(picture.Width, picture.Height);
            filter.Apply(done, next);
            if (done != picture)
                GiveBack(done);
            done = next;
        }
        return done;
    }

    // ---- Whole pictures

    /// <summary>
    /// Draws a picture into another one, or into the window, with a shader that reads it as "_MainTex".
    /// </summary>
    public void Paint(Texture picture, RenderTexture? into, Material? with = null)
    {
        with ??= copy;
        with.Texture = picture;
        if (into)
            into.Begin();
        else
            RenderTexture.End();
        Fill(with, flat);
    }

    /// <summary>A picture to work on, until it is given back.</summary>
    public RenderTexture Borrow(int width, int height) => pool.Borrow(Math.Max(width, 1), Math.Max(height, 1));

    public void GiveBack(RenderTexture picture) => pool.GiveBack(picture, Time.Frame);

    void Fill(Material material, View view)
    {
        if (DrawList.Begin(material.DrawnShader, material, view) == null)
            return;
        triangle.Draw(1);
        DrawCalls++;
    }

    /// <summary>Forgets what was drawn, or only how near it was.</summary>
    internal static void Cover(Color? color)
    {
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(color != null, color != null, color != null, color != null);
        if (color is { } c)
            Rlgl.ClearColor(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);

        static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
    }

    /// <summary>Leaves the graphics card as those who draw flat things expect it.</summary>
    static void Restore()
    {
        RenderTexture.End();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }
}
