namespace Rules.Model;

/// <summary>The soul stones of one kind that a hero has.</summary>
public sealed class Soul : BaseNetData
{
    public int SoulCount;
    public int SoulId;
    public long SoulIdx;

    public static Soul Create(OvrinCommon.Soul soul) =>
        new() { SoulCount = soul.SoulCount, SoulId = soul.SoulId, SoulIdx = soul.SoulIdx };
}
