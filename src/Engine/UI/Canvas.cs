using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>
/// The ground of a UI. The topmost one fills the screen; one unit is a pixel of a screen 1280 wide and 720 high, and a
/// larger screen shows the same, only sharper. Canvases inside it are drawn by themselves, so whatever moves all the
/// time belongs on one of its own.
/// </summary>
[UsesRect]
public sealed class Canvas : Component
{
    // Depths at which something can stand before the UI, or behind it.
    const float Near = -1, Far = 5000;

    [Content] bool overrideSorting;
    [Content] string sortingLayer = "";
    [Content] int sortingOrder;
    Vector2 screen;
    Camera? camera;

    internal readonly CanvasMesh Mesh;

    public Canvas() => Mesh = new(this);

    /// <summary>What the topmost canvas shows at least, whatever the screen.</summary>
    public Vector2 Reference = new(1280, 720);

    /// <summary>
    /// Over how many seconds of real time it appears and goes. What it showed last is seen until it is gone.
    /// </summary>
    public float FadeSeconds;

    /// <summary>How much of it has appeared, from 0 to 1.</summary>
    internal float Presence;

    /// <summary>
    /// Whether its own layer and order decide what it is drawn over, instead of its place in the tree.
    /// </summary>
    public bool OverrideSorting { get => overrideSorting; set => Sort(ref overrideSorting, value); }

    /// <summary>One of <see cref="SortingLayers"/>.</summary>
    public string SortingLayer { get => sortingLayer; set => Sort(ref sortingLayer, value); }

    public int SortingOrder { get => sortingOrder; set => Sort(ref sortingOrder, value); }

    /// <summary>The canvas that fills the screen: this one, or the topmost one around it.</summary>
    public Canvas Root => Above(Transform.Parent) is { } outer ? outer.Root : this;

    public bool IsRoot => Above(Transform.Parent) == null;

    /// <summary>Pixels of the screen for each unit.</summary>
    public float PixelsPerUnit => Math.Min(Screen.Size.X / Reference.X, Screen.Size.Y / Reference.Y);

    /// <summary>
    /// What the UI is seen through. A point of the world comes into the UI by way of the screen:
    /// <c>canvas.Camera.ScreenToWorld(Camera.Main.WorldToScreen(point))</c>. What was behind the world's camera is then
    /// behind this one, too, and nobody sees it.
    /// </summary>
    public Camera Camera
    {
        get
        {
            var root = Root;
            if (!root.camera)
            {
                root.camera = root.GameObject.Add<Camera>();
                root.camera.Enabled = false; // it draws nothing itself: the canvases do
                root.camera.IsFlat = true;
                root.camera.Near = Near;
                root.camera.Far = Far;
            }
            root.camera.FlatSize = Screen.Size.Y / root.PixelsPerUnit / 2;
            return root.camera;
        }
    }

    /// <summary>The pixel at which a point of the UI is seen.</summary>
    public Vector2 WorldToScreen(Vector3 point) => Camera.WorldToScreen(point).AsVector2();

    /// <summary>The point of the UI that is seen at a pixel.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel) => Camera.ScreenToWorld(new(pixel, 0));

    /// <summary>The nearest canvas on an object or above it.</summary>
    public static Canvas? Above(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            foreach (var component in at.GameObject.Components)
                if (component is Canvas canvas)
                    return canvas;
        return null;
    }

    internal void MarkStale() => Mesh.MarkStale();

    /// <summary>Takes the size of the screen, if nothing is around it that has one.</summary>
    internal void FitToScreen()
    {
        if (screen == Screen.Size || !IsRoot)
            return;
        screen = Screen.Size;
        var rect = (RectTransform)Transform;
        rect.Pivot = new(0.5f);
        rect.Size = screen / PixelsPerUnit;
    }

    protected override void OnEnable()
    {
        World.Current.Service<Canvases>().Add(this);
        World.Current.Service<Pointers>(); // from now on there is something to point at
        FitToScreen();
    }

    protected override void OnDisable() => World.Current.Service<Canvases>().Remove(this);

    protected override void OnDestroy() => Mesh.Free();

    void Sort<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        // Now it may be drawn by itself, or no longer.
        Above(Transform.Parent)?.MarkStale();
        World.Current.Service<Canvases>().MarkOrder();
    }
}
