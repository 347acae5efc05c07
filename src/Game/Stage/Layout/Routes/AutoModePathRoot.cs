using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>Holds the <see cref="PathPoint"/>s of a route, which is asked for by the object's name.</summary>
public sealed class AutoModePathRoot : Component
{
    /// <summary>The name of the route that the player's heroes follow.</summary>
    public const string OwnName = "AutoModePath";

    /// <summary>Places (x z) that become its points, instead of an object written for each.</summary>
    public List<Vector2> Points = [];

    /// <summary>Who comes to one of the ends turns round.</summary>
    public bool IsToAndFro;

    protected override void OnCreate()
    {
        for (var i = 0; i < Points.Count; i++)
        {
            var point = Add(Transform.TransformPoint(new(Points[i].X, 0, Points[i].Y)));
            point.m_bReverseCheck = IsToAndFro && (i == 0 || i == Points.Count - 1);
        }
    }

    public PathPoint Add(Vector3 place)
    {
        var point = new GameObject(nameof(PathPoint) + (Transform.ChildCount + 1), Transform).Add<PathPoint>();
        point.Transform.Position = place;
        return point;
    }
}
