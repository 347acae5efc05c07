using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Outlines the ground that an attack reaches, for a while.</summary>
public sealed class AngleGuide : Component
{
    const float Width = 0.15f;

    static readonly Vector3 offGround = new(0, 0.25f, 0);

    /// <summary>Radians from point to point of an arc.</summary>
    public float m_fRadInterval = 0.1f;

    /// <summary>The radius of a fan or circle.</summary>
    public float m_fRadius = 1;

    /// <summary>How long an outline stays.</summary>
    public float m_fLineRemoveTime = 2;

    readonly List<Vector3> points = [];
    LineRenderer m_cLintRenderer = null!;
    float m_fCurLineRemoveTime;

    protected override void OnCreate()
    {
        if (TryGet<LineRenderer>(out var own))
            m_cLintRenderer = own;
        else
            (m_cLintRenderer = GameObject.Add<LineRenderer>()).Width = m_cLintRenderer.EndWidth = Width;
        m_cLintRenderer.IsClosed = true;
        m_cLintRenderer.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (m_fCurLineRemoveTime > 0 && (m_fCurLineRemoveTime -= Time.Delta) <= 0)
            m_cLintRenderer.Enabled = false;
    }

    /// <summary>A rectangle ahead of somebody, so wide and so deep.</summary>
    /// <param name="v3AddHitPos">How far ahead and to the right of the owner it begins.</param>
    /// <param name="fAddHitAngle">Degrees by which it is turned from the owner's way.</param>
    public void ShowSquareGuide(float fHDist, float fVDist, GameObject goOwner, Vector3 v3AddHitPos = default, float fAddHitAngle = 0)
    {
        var owner = goOwner.Transform;
        var ahead = Turn(owner.Forward, fAddHitAngle);
        var left = -Turn(owner.Right, fAddHitAngle);
        SetSquareGuide(ahead, left, Start(owner, v3AddHitPos), fHDist, fVDist);
    }

    /// <summary>A fan of so many degrees round somebody's way.</summary>
    public void ShowAngleGuide(float fRadius, float fDeg, GameObject goOwner, Vector3 v3AddHitPos = default, float fAddHitAngle = 0)
    {
        m_fRadius = fRadius;
        SetAngleGuide(Turn(goOwner.Transform.Forward, fAddHitAngle), Start(goOwner.Transform, v3AddHitPos), fDeg);
    }

    /// <param name="v3OwnerPos">The middle of its near edge, in the world.</param>
    public void SetSquareGuide(Vector3 v3Forward, Vector3 v3Left, Vector3 v3OwnerPos, float fHDist, float fVDist)
    {
        var near = v3OwnerPos + offGround;
        var side = v3Left * fHDist / 2;
        var ahead = v3Forward * fVDist;
        points.AddRange([near + side, near + side + ahead, near - side + ahead, near - side]);
        Show(isLocal: false);
    }

    /// <param name="v3OwnerPos">Its tip, in the world. With 360 degrees it has none.</param>
    public void SetAngleGuide(Vector3 v3Forward, Vector3 v3OwnerPos, float fRotDeg)
    {
        if (fRotDeg < 360)
            points.Add(v3OwnerPos + offGround);
        var yaw = float.RadiansToDegrees(MathF.Atan2(v3Forward.X, v3Forward.Z));
        AddArc(v3OwnerPos + offGround, Angles.Yaw((fRotDeg - 180) / 2 + yaw), fRotDeg);
        Show(isLocal: false);
    }

    /// <summary>A circle round its own object, which it follows.</summary>
    public void SetCircleGuide()
    {
        AddArc(offGround, Quaternion.Identity, 360);
        Show(isLocal: true);
    }

    /// <param name="fTheta">Radians from the right towards the front.</param>
    public Vector3 GetCirclePos(float fTheta, Quaternion qRot) =>
        Vector3.Transform(new Vector3(MathF.Cos(fTheta), 0, MathF.Sin(fTheta)) * m_fRadius, qRot);

    void AddArc(Vector3 middle, Quaternion turn, float degrees)
    {
        const float finest = 0.01f;
        var whole = float.DegreesToRadians(Math.Min(degrees, 360));
        var steps = Math.Max((int)MathF.Ceiling(whole / Math.Max(m_fRadInterval, finest)), 1);
        for (var i = 0; i < (degrees < 360 ? steps + 1 : steps); i++)
            points.Add(middle + GetCirclePos(whole * i / steps, turn));
    }

    void Show(bool isLocal)
    {
        m_fCurLineRemoveTime = m_fLineRemoveTime;
        m_cLintRenderer.Follows = isLocal;
        m_cLintRenderer.Enabled = true;
        m_cLintRenderer.SetPoints(CollectionsMarshal.AsSpan(points));
        points.Clear();
    }

    static Vector3 Start(Transform owner, Vector3 offset) =>
        owner.Position + owner.Forward * offset.Z + owner.Right * offset.X;

    static Vector3 Turn(Vector3 way, float degrees) => Vector3.Transform(way, Angles.Yaw(degrees));
}
