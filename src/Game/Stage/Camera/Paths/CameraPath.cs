using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>A smooth way through points, for the camera or an actor. Places on it are counted from 0 to 1.</summary>
public sealed class CameraPath : Component
{
    const int StepsPerPoint = 12;

    /// <summary>The points through which the path leads, in the object's own axes.</summary>
    public List<Vector3> Points = [];

    /// <summary>Units a second at equal distances along it, in place of the animator's speed.</summary>
    public List<float> Speeds = [];

    /// <summary>Shares of the animator's speed, at equal distances along it.</summary>
    public List<float> Eases = [];

    /// <summary>Places on the path at which the traveller rests, with the seconds that he does: "0.5 1".</summary>
    public List<Vector2> Delays = [];

    /// <summary>Places go by distance; if not, every stretch between two points has the same share.</summary>
    public bool IsNormalised = true;

    // From the beginning to each step.
    float[] Distances => field ??= Measure();

    public float Length => Distances[^1];

    public float SpeedAt(float place) => Between(Speeds, place);

    public float EaseAt(float place) => Eases.Count > 0 ? Between(Eases, place) : 1;

    public Vector3 PositionAt(float place)
    {
        var steps = Distances.Length - 1;
        var step = Math.Clamp(place, 0, 1) * steps;
        if (IsNormalised && Length > 0)
        {
            var wanted = Math.Clamp(place, 0, 1) * Length;
            var before = 0;
            while (before < steps - 1 && Distances[before + 1] < wanted)
                before++;
            step = before + (wanted - Distances[before]) / Math.Max(Distances[before + 1] - Distances[before], 1e-6f);
        }
        return AtStep(step);
    }

    float[] Measure()
    {
        var distances = new float[Math.Max(1, Points.Count - 1) * StepsPerPoint + 1];
        for (var i = 1; i < distances.Length; i++)
            distances[i] = distances[i - 1] + Vector3.Distance(AtStep(i - 1), AtStep(i));
        return distances;
    }

    Vector3 AtStep(float step)
    {
        var at = (int)(step / StepsPerPoint);
        var t = step / StepsPerPoint - at;
        var a = Point(at - 1);
        var b = Point(at);
        var c = Point(at + 1);
        var d = Point(at + 2);
        return Transform.TransformPoint(b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))));

        Vector3 Point(int i) => Points.Count > 0 ? Points[Math.Clamp(i, 0, Points.Count - 1)] : default;
    }

    static float Between(List<float> values, float place)
    {
        var at = Math.Clamp(place, 0, 1) * (values.Count - 1);
        return float.Lerp(values[(int)at], values[Math.Min((int)at + 1, values.Count - 1)], at - (int)at);
    }

    [ContentRule]
    static void LeadsSomewhere(CameraPath path, ContentReport report)
    {
        if (path.Points.Count == 0)
            report.Add("a path needs Points");
    }
}
