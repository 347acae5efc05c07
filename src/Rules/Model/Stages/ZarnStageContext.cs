using OvrinCommon;

namespace Rules.Model;

/// <summary>A Zarn stage as the server started it.</summary>
public sealed class ZarnStageContext
{
    public uint uID;
    public uint uMapID;
    public uint uSpawnID;
    public List<SpecialMonsterGroup> SpecialSpawnList = [];

    // What is still to drop, in the order of the reply.
    public List<uint> ItemIdList = [];
    public List<uint> RuneIdList = [];
    public List<uint> MaterialIdList = [];

    /// <summary>One of several stages that are played without a break.</summary>
    public bool IsConsecutivePlay;

    public int TotalDropRemainCount => ItemIdList.Count + RuneIdList.Count + MaterialIdList.Count;

    public bool IsRemainDrop => TotalDropRemainCount > 0;
}
