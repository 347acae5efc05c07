using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Game.Stage;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>An arrow at the hero that shows the way through the stage while there is nobody to fight.</summary>
public sealed class DirectionGuideHUD : IndicatorBaseHUD
{
    const int m_iLookForward = 3;
    const float TurnsPerSecond = 3, SecondsBetweenLooks = 0.15f, NextStep = 1, Touch = 0.05f;

    static DirectionGuideHUD? m_instance;

    readonly List<GameObject> targets = new(128);
    readonly List<Vector3> corners = new(64);
    Vector3 corner;
    double looksAgainAt;
    BaseLifeObject? m_cScript;
    PathPoint?[] m_autoPath = [];
    int m_iLastPathNum;
    float m_fLerp;
    Vector2 m_vLastDir;

    /// <summary>The one of this battle; none elsewhere.</summary>
    public static DirectionGuideHUD? Instance =>
        IsInstance ? m_instance : m_instance = VezHUDManager.Instance.Find(EHUDType.Direction) as DirectionGuideHUD;

    public static bool IsInstance => m_instance;

    public override EHUDType HUDType => EHUDType.Direction;

    public void Show(Transform? trPlayer)
    {
        m_cScript = trPlayer ? trPlayer.Get<BaseLifeObject>() : null;
        m_autoPath = m_cScript ? GetPathList(m_cScript.GetAutoModePathRoot()) : [];
        if (Array.Find(m_autoPath, static p => p) is not { } first)
        {
            Hide();
            return;
        }
        m_trBasis = trPlayer;
        m_vBasisOffset = new(0, m_cScript!.GetHeight(false) / 2, 0);
        Begin(first.Transform);
        GameObject.SetActive(true);
    }

    /// <summary>The points below a root by their numbers, which begin with 1.</summary>
    public static PathPoint?[] GetPathList(GameObject? goRoot)
    {
        if (!goRoot)
            return [];
        var points = goRoot.GetAllBelow<PathPoint>();
        var path = new PathPoint?[points.Count];
        foreach (var point in points)
            if (int.TryParse(point.Name.Replace(nameof(PathPoint), ""), out var number)
                && number >= 1
                && number <= path.Length)
            {
                path[number - 1] = point;
                point.m_pathIndex = number;
            }
        return path;
    }

    protected override void OnLateUpdate()
    {
        if (!IsCameraReady || !m_cScript || !m_trBasis || !m_tfTarget)
            InitCamera();
        else if (SetDraw(CheckScreenFlag && !IsBattleOrAutomode()))
            Turn();
    }

    void Turn()
    {
        var here = BasisOffsetPos;
        Transform.Position = WorldToUIPoint(here);
        if (GetNearPathPoint(here) is not { } aim)
            return;
        m_tfTarget = aim.Transform;
        var toCorner = FirstCorner(aim.Transform.Position) + m_vBasisOffset - here;
        var ahead = WorldToUIPoint(here + Vector3.Normalize(toCorner)) - Transform.Position;
        var way = Vector2.Lerp(m_vLastDir, new(ahead.X, ahead.Y), m_fLerp);
        if (way != default)
        {
            m_vLastDir = Vector2.Normalize(way);
            PointTo(m_vLastDir);
        }
        m_fLerp = Math.Min(1, m_fLerp + Time.Delta * TurnsPerSecond);
    }

    /// <summary>What one has to run towards to get there: the way may lead round a wall.</summary>
    Vector3 FirstCorner(Vector3 goal)
    {
        if (Time.Now < looksAgainAt)
            return corner;
        looksAgainAt = Time.Now + SecondsBetweenLooks;
        var last = corner;
        var here = m_trBasis!.Position;
        corner = goal;
        if (!NavMesh.Current.IsEmpty && NavMesh.Current.FindPath(here, goal, ~0, corners) != PathState.None)
            for (var i = 0; i < corners.Count; i++)
            {
                corner = corners[i];
                var away = Vector3.Distance(corner, here);
                if (away > NextStep)
                    break;
                if (away < Touch || i + 1 == corners.Count)
                    continue;
                // Between the way to a near bend and the way on, or who stands at a wall would be told to run into it.
                corner += Vector3.Normalize(corners[i + 1] - corner) * away;
                break;
            }
        if (corner != last)
            m_fLerp = Math.Min(m_fLerp, 0.5f);
        return corner;
    }

    /// <summary>Finds the point to head for, which is some points further than the nearest one.</summary>
    PathPoint? GetNearPathPoint(Vector3 v3PlayerPos)
    {
        var near = -1;
        var least = float.MaxValue;
        for (var i = 0; i < m_autoPath.Length; i++)
            if (m_autoPath[i] is var point
                && point
                && Vector3.DistanceSquared(point.Transform.Position, v3PlayerPos) is var away
                && away < least)
            {
                near = i;
                least = away;
            }
        var aim = Math.Min(near + m_iLookForward, m_autoPath.Length - 1);
        while (aim > near && !m_autoPath[aim])
            aim--;
        if (near < 0)
            return null;
        if (aim != m_iLastPathNum)
        {
            m_iLastPathNum = aim;
            m_fLerp = 0;
        }
        return m_autoPath[aim];
    }

    bool IsBattleOrAutomode()
    {
        if (VezControllerManager.Instance.IsAutoMoveMode
            || !Actors.IsTargetsWithTag) // while one takes over from the other
            return true;
        targets.Clear();
        Actors.GetTargetsWithTag(m_cScript!.GameObject, targets);
        foreach (var target in targets)
            if (target.Get<MonsterLifeObject>() is { MobType: not MonsterType.BROKEN_MONSTER })
                return true;
        return false;
    }
}
