namespace Rules.Model;

/// <summary>A follower that a hero has summoned.</summary>
public sealed class Follower : BaseNetData
{
    public bool Equipped;
    public int FollowerId;
    public long FollowerIdx;
    public int Grade;

    /// <summary>Away on a request.</summary>
    public bool Requesting;

    public static Follower Create(OvrinCommon.Follower follower) => new()
    {
        Equipped = follower.Equipped,
        FollowerId = follower.FollowerId,
        FollowerIdx = follower.FollowerIdx,
        Grade = follower.Grade,
        Requesting = follower.Requesting,
    };
}
