using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Game.Stage;

// What the states of the camera are told. Cut-scenes hold these, and fill in the times.

[Record]
public abstract class CameraFsmContextBase
{
    /// <summary>Seconds of the move, and of standing still after it.</summary>
    public float length, endWait;
}

public sealed class CameraFsmEventContext : CameraFsmContextBase
{
    public CameraPath? path;

    /// <summary>What carries the camera: the path's own animator, unless another is given.</summary>
    public CameraPathAnimator? animator;

    /// <summary>Seconds until the next path begins.</summary>
    public float interval;

    public CameraPathAnimator? FindAnimator()
    {
        if (!animator)
            animator = path ? path.Get<CameraPathAnimator>() : null;
        return animator;
    }
}

public sealed class CameraFsmPatternContext : CameraFsmContextBase
{
    /// <summary>What an offset is counted from: the world, where the camera is, or the target as it is turned.</summary>
    public enum ePositionType { Position, CurrentCamera, Target }

    /// <summary>Whole turns round the target.</summary>
    public float rotate;

    /// <summary>How late in the move those turns come.</summary>
    public float power = 1;

    public eCameraTargetType targetType;
    public Transform? m_trTarget;
    public ePositionType startType, endType;
    public Vector3 startOffset, endOffset;
    public Ease timeCurve;

    /// <summary>Seconds in which the camera gets to the beginning.</summary>
    public float lerpTime;

    /// <summary>It makes way where hero or target would be cut off.</summary>
    public bool keepsHero;
}

public sealed class CameraFsmPVPContext : CameraFsmContextBase
{
    public Vector3 holdPosition, holdRotaion;

    public void Hold(Transform camera)
    {
        camera.Position = holdPosition;
        camera.LocalAngles = holdRotaion;
    }
}

public sealed class CameraFsmSkillContext : CameraFsmContextBase
{
    /// <summary>How far off the sweep begins, in the camera's axes.</summary>
    public Vector3 startOffset;

    /// <summary>Where the sweep looks, in the camera's axes.</summary>
    public Vector3 lookOffset;

    /// <summary>Where the sweep ends, in the hero's axes.</summary>
    public Vector3 endOffset;

    /// <summary>Seconds that the way back takes.</summary>
    public float m_endLerpTime;
}
