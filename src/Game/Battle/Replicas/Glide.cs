using System.Numerics;
using Engine.Core;
using Rules.Fight;
using Rules.Matches;

namespace Game.Battle;

/// <summary>Takes a replica to where it was last reported, at the speed that gets it there when the next report is due.</summary>
public sealed class Glide(BaseLifeObject actor)
{
    /// <summary>Seconds between two reports.</summary>
    public const float Interval = MatchRules.ReportInterval;

    /// <summary>States and clips wait so long, for the body to be where they happened.</summary>
    public const float Delay = MatchRules.ReportDelay;

    /// <summary>Reports that were held up come in a bunch; the way is then made up for over several of them.</summary>
    const float TopSpeed = 40;

    Vector3? m_v3SyncDestPos, m_v3SyncDestLookAt;
    Vector3 m_v3SyncDestLocalPos;
    float m_fSyncPosMoveSpeed, m_fSyncLocalPosMoveSpeed, seconds = Interval, turned;

    public void Aim(Vector3 to, Vector3 lookAt, Vector3 poseOffset, Transform? pose, float intervals)
    {
        m_v3SyncDestPos = to;
        m_v3SyncDestLookAt = lookAt;
        m_v3SyncDestLocalPos = poseOffset;
        seconds = Interval * intervals;
        turned = 0;
        m_fSyncPosMoveSpeed = Math.Min(TopSpeed, Vector3.Distance(actor.Transform.Position, to) / seconds);
        m_fSyncLocalPosMoveSpeed = pose ? Vector3.Distance(pose.LocalPosition, m_v3SyncDestLocalPos) / seconds : 0;
    }

    /// <summary>It stays where it is, and as it stands, until the next report.</summary>
    public void Stop()
    {
        m_v3SyncDestPos = null;
        m_v3SyncDestLookAt = null;
    }

    public void StopTurning() => m_v3SyncDestLookAt = null;

    /// <summary>Moves it on; to be called in each frame.</summary>
    public void Update(Transform? pose)
    {
        var body = actor.Transform;
        if (m_v3SyncDestPos is { } to && to != body.Position)
            body.Position = Towards(body.Position, to, m_fSyncPosMoveSpeed);
        if (pose)
            pose.LocalPosition = Towards(pose.LocalPosition, m_v3SyncDestLocalPos, m_fSyncLocalPosMoveSpeed);
        if ((m_v3SyncDestLookAt - m_v3SyncDestPos)?.Flat() is not { } way || way == default)
            return;
        turned = Math.Min(1, turned + Time.Delta / seconds);
        var ahead = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z));
        body.Rotation = Quaternion.Slerp(body.Rotation, ahead, turned);
    }

    static Vector3 Towards(Vector3 from, Vector3 to, float speed) =>
        Vector3.Distance(from, to) <= speed * Time.Delta ? to : from + (to - from).Unit() * (speed * Time.Delta);
}
