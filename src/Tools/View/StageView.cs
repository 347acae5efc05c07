/*
 * Turns a loaded stage into a map: Build switches off its cameras and canvases, lays a coloured,
 * outlined sheet over each polygon of the navigation mesh, and looks down on them with a flat
 * camera. Show gives each sheet a tag made from its area, and Mark later finds the sheets by that
 * tag to recolour them. Build must therefore have run before Mark has anything to colour.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Engine.UI;

namespace Tools.View;

/// <summary>A stage from above, with its ground in the colours of its areas, and somebody to walk in it.</summary>
static class StageView
{
    static readonly Color free = new(0.45f, 0.75f, 1, 0.3f), shut = new(0.9f, 0.2f, 0.25f, 0.75f);

    // For what can be shut.
    static readonly Color[] others = [new(1, 0.78f, 0.3f, 0.5f), new(0.7f, 0.5f, 1, 0.5f), new(0.3f, 0.9f, 0.6f, 0.5f)];

    public static Walker Build()
    {
        // Done before the camera "Above" is made, or that one would be switched off too.
        foreach (var root in World.Current.Roots)
        {
            root.GetAllBelow<Camera>().ForEach(c => c.Enabled = false);
            root.GetAllBelow<Canvas>().ForEach(c => c.Enabled = false);
        }
        var mesh = NavMesh.Current;
        var bounds = Bounds.None;
        for (var i = 0; i < mesh.PolygonCount; i++)
            bounds = Show(mesh, i, bounds);

        var camera = new GameObject("Above").Add<Camera>();
        camera.IsFlat = true;
        camera.Background = new(0.1f, 0.12f, 0.2f);
        camera.Transform.Position = bounds.Center with { Y = bounds.Highest.Y + 50 };
        camera.Transform.LocalAngles = new(90, 0, 0);
        // Half the height of the view, for a 16:9 picture, with a margin of 1.5: ground 32 wide
        // and 10 deep needs a height of 18, so the size is 10.5.
        camera.FlatSize = Math.Max(bounds.Size.Z, bounds.Size.X * 9 / 16) / 2 + 1.5f;
        if (GameObject.FindFirst<Light>() == null)
            new GameObject("Light").Add<Light>().Transform.LocalAngles = new(55, 30, 0);

        var walker = new GameObject("Walker").Add<Walker>();
        walker.Transform.Position = GameObject.Find("StartPoint") is { } start
            ? start.Transform.Position
            : bounds.Center;
        return walker;
    }

    static Bounds Show(NavMesh mesh, int polygon, Bounds bounds)
    {
        var corners = mesh.CornersOf(polygon);
        var vertices = new Vertex[corners.Length];
        var points = new Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            // Raised a little, so that the sheet doesn't lie in the same plane as the ground.
            points[i] = mesh.Lift(polygon, corners[i]) + new Vector3(0, 0.12f, 0);
            vertices[i] = new(points[i], Vector3.UnitY);
            bounds = bounds.With(points[i]);
        }
        var triangles = new List<ushort>();
        // A fan around the first corner, which suits convex polygons: five corners give 0 1 2, 0 2
        // 3 and 0 3 4.
        for (var i = 2; i < corners.Length; i++)
            triangles.AddRange([0, (ushort)(i - 1), (ushort)i]);

        var area = mesh.Polygons[polygon].Area;
        var shown = new GameObject("Area") { Tag = TagOf(area) };
        var ground = shown.Add<MeshRenderer>();
        ground.Mesh = new(vertices, triangles.ToArray());
        ground.SharedMaterial = new("Glass");
        ground.CastsShadow = false;
        ground.Color = ColorOf(area);
        var edge = shown.Add<LineRenderer>();
        edge.Width = 0.05f;
        edge.EndWidth = 0.05f;
        edge.Shine = 0;
        edge.IsClosed = true;
        edge.Color = new(1, 1, 1, 0.6f);
        edge.SetPoints(points);
        return bounds;
    }

    static string TagOf(int area) => $"Area {area}";

    /// <summary>
    /// Area 0 has its own colour; the rest share three in turn, so areas 1 and 4 look alike.
    /// </summary>
    static Color ColorOf(int area) => area == 0 ? free : others[area % others.Length];

    /// <summary>Shows that an area is shut for the walker, or that it is not.</summary>
    public static void Mark(int area, bool isOpen)
    {
        foreach (var shown in GameObject.FindAllTagged(TagOf(area)))
            shown.Get<MeshRenderer>()!.Color = isOpen ? ColorOf(area) : shut;
    }
}
