using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Rlgl = Raylib_cs.Rlgl;

namespace Engine.UI.Painting;

/// <summary>
/// Draws particles, trails and models that stand among the canvases: by the same means as in the world, but
/// without its light and fog.
/// </summary>
sealed class GuestPainter
{
    // How far before or behind the UI a body can reach.
    const float Depth = 5000;

    readonly List<Renderer> one = [];
    readonly View view = new();
    readonly Rows rows = new();
    readonly DrawList list;
    int frame;

    public GuestPainter() => list = new(rows);

    /// <summary>Draws a guest, and answers with how many calls.</summary>
    public int Draw(Renderer guest, Canvas root)
    {
        if (frame != Time.Frame)
        {
            frame = Time.Frame;
            rows.Clear();
            Look(root);
            Drawing.Cover(null);
        }
        one.Clear();
        one.Add(guest);
        list.Fill(one, view);
        rows.Upload();
        MaterialProgram.BindCommon(rows.Texture, Rlgl.GetTextureIdDefault());
        return list.Draw(view, blended: false) + list.Draw(view, blended: true);
    }

    void Look(Canvas root)
    {
        var camera = root.Camera;
        var flat = camera.Projection;
        flat.M33 = 1 / Depth;
        flat.M43 = 0;
        view.Look(root.Transform.Position - new Vector3(0, 0, Depth), camera.View * flat, 1u << Layers.UI);
        view.LightWay = Vector3.Normalize(new(0.4f, -0.7f, 0.6f));
        view.LightColor = Vector4.One;
        view.AmbientAbove = new(0.5f);
        view.AmbientBelow = new(0.35f);
        view.Fog = 0;
    }
}
