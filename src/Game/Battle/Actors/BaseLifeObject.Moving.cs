using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Stage;
using Rules.Fight;

namespace Game.Battle;

// Where it stands and goes. An actor whose agent is off is somebody else's to move: it ignores all of this but a forced place.
partial class BaseLifeObject
{
    /// <summary>With this mask it neither moves nor is pushed.</summary>
    public const int AnchorMask = 2;

    const int PlainGround = 1, m_iTargetingPosMax = 8;

    /// <summary>With less room than this before the ground ends, a fight is hidden by fences and their posts.</summary>
    protected const float Elbowroom = 2.5f;

    /// <summary>With so much room there is somewhere to go on all sides. Bosses leap to where it is.</summary>
    protected const float RoomToFight = 5;

    static readonly List<Vector3> m_cNavPath = [];

    protected NavAgent? m_cNavMeshAgent;
    protected CapsuleCollider? m_cCharacterController;
    protected eAvoidPriority m_eAvoidPriority = eAvoidPriority.Default;
    protected float m_fNavRadiusOri = 1, m_fCollisionRadiusOri = 1, m_fScale = 1;
    protected float m_fCurRunSpeed = 12.5f, m_fDmgBackDist = 8;
    protected int m_iNavWalkAblePre;

    /// <summary>Where it last chose to face.</summary>
    protected Vector3 m_v3LookDir;

    /// <summary>Where it is turning to.</summary>
    protected Vector3 m_v3LookSlerpDestDir;

    /// <summary>Where a hit pushes it.</summary>
    protected Vector3 m_v3DmgMoveBackDir;

    /// <summary>How far the turn has come; 0 begins it anew.</summary>
    protected float m_fRotT;

    protected AutoModePathManager? m_cAutoModePathManager;

    Vector3[]? m_arrTargetingPosNum;

    public float DmgBackDist => m_fDmgBackDist;
    public Vector3 DmgMoveBackDir { get => m_v3DmgMoveBackDir; set => m_v3DmgMoveBackDir = value.Flat(); }
    public float ObjectScale
    {
        get => m_fScale;
        set
        {
            m_fScale = value;
            Transform.LocalScale = new(value);
        }
    }

    /// <summary>It follows the stage's path by itself.</summary>
    public bool IsAutoPathMove { get; set; }

    /// <summary>Whom it leaves that path for. Never a destroyed one.</summary>
    public GameObject? AutoRunTarget { get => field ? field : null; set; }

    NavAgent? Legs => m_cNavMeshAgent && m_cNavMeshAgent.Enabled ? m_cNavMeshAgent : null;

    /// <summary>Walks there by the shortest way. False for a monster that can't.</summary>
    /// <param name="fSpeed">0 for its own.</param>
    public virtual bool SetMoveToPoint(Vector3 v3TargetPoint, float fSpeed = 0)
    {
        if (fSpeed == 0 && IsNotMoveMonster())
            return false;
        if (Legs is not { } agent)
            return true;
        m_v3LookDir = (v3TargetPoint - Transform.Position).Flat();
        if (agent.Destination != v3TargetPoint)
            agent.Destination = v3TargetPoint;
        agent.Speed = fSpeed == 0 ? m_fCurRunSpeed : fSpeed;
        return true;
    }

    public void StopMoving() => Legs?.Stop();

    /// <summary>Steps there, as far as the ground allows, and faces that way.</summary>
    public virtual bool SetMovePosition(Vector3 v3TargetPoint)
    {
        if (Legs && (v3TargetPoint - Transform.Position).Unit() != default)
        {
            Face(v3TargetPoint);
            Transform.Position = v3TargetPoint;
        }
        return true;
    }

    /// <summary>Steps there, as far as the ground allows, and goes on facing the way that it does.</summary>
    public virtual bool SetPosition(Vector3 v3TargetPoint)
    {
        if (Legs)
            Transform.Position = v3TargetPoint;
        return true;
    }

    /// <summary>Puts it there at once, whatever lies between.</summary>
    public virtual bool SetForcePosition(Vector3 v3TargetPoint)
    {
        if (Legs is { } agent)
        {
            SetNavWalkAbleLayerPre();
            agent.Warp(v3TargetPoint);
        }
        else
        {
            Transform.Position = v3TargetPoint;
        }
        return true;
    }

    /// <summary>It stays upright, also before somebody on a slope.</summary>
    public virtual bool SetLookAt(Vector3 v3TargetPoint)
    {
        if (Legs)
            Face(v3TargetPoint);
        return true;
    }

    void Face(Vector3 point)
    {
        var way = (point - Transform.Position).Flat();
        if (way == default)
            return;
        m_v3LookDir = way;
        Transform.Rotation = Angles.Towards(way);
    }

    // ---- The ground

    /// <summary>A way leads all the way there, past no fence.</summary>
    public bool CheckValidPath(Vector3 v3DestPos) =>
        !NavMesh.Current.IsEmpty
            && NavMesh.Current.FindPath(Transform.Position, v3DestPos, PlainGround, m_cNavPath) == PathState.Complete;

    /// <summary>Whether there is plain ground that near to a point, and where.</summary>
    public bool CheckValidPosition(Vector3 v3DestPos, out Vector3 cNavHit, float fMaxDist) =>
        NavMesh.Current.Nearest(v3DestPos, fMaxDist, PlainGround, out cNavHit);

    /// <summary>How far it is from there to the end of the plain ground.</summary>
    protected static float RoomAt(Vector3 place) =>
        NavMesh.Current.NearestBorder(place, PlainGround, out var end) ? Vector3.Distance(place, end) : float.MaxValue;

    public void SetNavWalkAbleLayer(int iWalkAbleMask) => m_cNavMeshAgent?.AreaMask = iWalkAbleMask;

    /// <summary>It may walk again where it usually may.</summary>
    public void SetNavWalkAbleLayerPre() => SetNavWalkAbleLayer(m_iNavWalkAblePre);

    /// <summary>Says where it usually may walk.</summary>
    public void SetNavWalkAbleLayerPre(int iArea) => m_iNavWalkAblePre = iArea;

    public int GetNavWalkAbleLayerPre() => m_iNavWalkAblePre;

    // ---- Its size

    /// <summary>Half its width.</summary>
    public float GetRange() => m_cNavMeshAgent ? m_fNavRadiusOri * Transform.LocalScale.X : 0;

    public float GetCollisionRange() => m_cCharacterController ? m_fCollisionRadiusOri * Transform.LocalScale.X : 0;

    /// <param name="bForce">Also while it is not walking by itself.</param>
    public float GetHeight(bool bForce)
    {
        var agent = bForce || this is IReplica ? m_cNavMeshAgent : Legs;
        return agent ? agent.Height * Transform.LocalScale.Y : 0;
    }

    /// <summary>Makes places all round it, so that those who attack it don't come in a row.</summary>
    public void SetTargetingPos()
    {
        m_arrTargetingPosNum = new Vector3[m_iTargetingPosMax];
        for (var i = 0; i < m_iTargetingPosMax; i++)
            m_arrTargetingPosNum[i] = Vector3.UnitX.Turned(i * 360f / m_iTargetingPosMax) * (GetRange() * 0.95f);
    }

    /// <summary>One of those places, or its own if there is no way to that.</summary>
    public Vector3 GetTargetingPos(int iNum)
    {
        var middle = Transform.Position;
        if (m_arrTargetingPosNum == null)
            return middle;
        var place = middle + m_arrTargetingPosNum[iNum % m_iTargetingPosMax];
        return CheckValidPath(place) ? place : middle;
    }

    // ---- The stage's path

    public void InitAutoPathMode(string szAutoPathName)
    {
        if (GameObject.Find(szAutoPathName) is { } root)
            (m_cAutoModePathManager = GameObject.GetOrAdd<AutoModePathManager>()).Init(GameObject, root);
    }

    public void ReSetAutoModePath() => m_cAutoModePathManager?.ResetPathPoint();

    /// <summary>Below it are the points that lead through the stage.</summary>
    public virtual GameObject? GetAutoModePathRoot() => m_cAutoModePathManager?.PathRoot;
}
