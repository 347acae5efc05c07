namespace Rules.Model;

/// <summary>A guild as others see it.</summary>
public sealed class GuildData(OvrinCommon.Guild record) : BaseNetData
{
    public long ServerIdx = record.GuildIdx;
    public string GuildName = record.GuildName;
    public string MasterName = record.MasterName;
    public string Introduce = record.Introduce;

    /// <summary>What the guild tells its members.</summary>
    public string Noice = record.Notice;
    public int Level = record.Level;
    public int Exp = record.Exp;
    public int AttendanceCount = record.AttendanceCount;
    public bool IsFreeJoin = record.IsFreeJoin;

    /// <summary>The row of its mark.</summary>
    public int Arms = record.Arms;

    /// <summary>Free places.</summary>
    public int Vacant = record.Vacant;

    /// <summary>The hero has asked to join.</summary>
    public bool IsWaiting;

    public int MemberLimit => GuildRules.MemberLimit(Level);

    public int MemberCount => MemberLimit - Vacant;
}
