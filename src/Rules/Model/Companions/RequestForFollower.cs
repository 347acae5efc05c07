namespace Rules.Model;

/// <summary>One place on the board from which followers are sent out.</summary>
public sealed class RequestForFollower : BaseNetData
{
    readonly double received = Time.RealNow;

    public uint RequestId;

    /// <summary>The server's index of the place.</summary>
    public long FollowerRequestIdx;

    /// <summary>Who is away on it.</summary>
    public List<long> FollowerIdxList;
    public bool Requesting;

    /// <summary>Seconds that were left when it arrived.</summary>
    public double RequestEndTime;
    public int SlotId;
    public bool Opened;

    /// <summary>What tells its end; -1 for none.</summary>
    internal int TimerActionIdx = ModelTimer.None;

    /// <summary>Seconds that are left; below 0 when it should have ended.</summary>
    public double RequestRemainTime => Requesting ? RequestEndTime - (Time.RealNow - received) : 0;

    public static RequestForFollower Create(OvrinCommon.RequestForFollower r) => new()
    {
        RequestId = (uint)r.RequestId,
        FollowerRequestIdx = r.FollowerRequestIdx,
        FollowerIdxList = [.. r.FollowerIdxList],
        Requesting = r.Requesting,
        RequestEndTime = r.RequestEndTime,
        SlotId = r.SlotId,
        Opened = r.Opened,
    };
}
