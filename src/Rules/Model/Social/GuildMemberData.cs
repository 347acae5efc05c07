using System.Globalization;

namespace Rules.Model;

/// <summary>A member of a guild, or someone who asks to join it.</summary>
public sealed class GuildMemberData(OvrinCommon.GuildMemberInfo record) : BaseNetData
{
    public int Hero_db_idx = record.HeroDbIdx;

    /// <summary>As the server wrote it.</summary>
    public string LastLoginDataTime = record.LastLoginDateTime;
    public GuildPosition GuildPositionType = (GuildPosition)record.GuildPosition;
    public long HeroIdx = record.HeroIdx;
    public long HeroId = record.HeroId;
    public string HeroNickName = record.Nickname;
    public long UserIdx = record.AccountIdx;
    public int Level = record.Level;
    public int WeeklyContribution = record.WeeklyContribution;
    public int MasterLevel = record.MasterLevel;
    public int WarPoint = record.WarPoint;
    public string CountryCode = record.CountryCode;

    /// <summary>UTC; the beginning of all time when the text says none.</summary>
    public DateTime LastLogin => DateTime.TryParse(LastLoginDataTime, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : default;
}
