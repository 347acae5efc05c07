using System.Numerics;

namespace Game.Battle;

/// <summary>An actor that decides nothing: a server tells where it is and what it does.</summary>
public interface IReplica
{
    /// <param name="v3LocalPos">How far the body is off its place.</param>
    /// <param name="fMultiplySyncTime">How many intervals of reports it has for the way.</param>
    void SyncMovePoint(Vector3 v3Pos, Vector3 v3LookAt, Vector3 v3LocalPos, uint uiSequence, float fMultiplySyncTime);

    /// <param name="iStatus">-1 if only its clip changes.</param>
    /// <param name="szMotionName">"" if only its state does.</param>
    void SyncStatus(int iStatus, string szMotionName, bool bExitStatus);

    void SyncForceLookAt(Vector3 v3Forward);
}
