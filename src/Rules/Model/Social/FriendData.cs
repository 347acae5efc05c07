namespace Rules.Model;

/// <summary>Another player in one of the lists of friends.</summary>
public sealed class FriendData(OvrinCommon.FriendInfo record) : BaseNetData
{
    public long HeroIdx = record.HeroIdx;
    public int HeroDbIdx = record.HeroDbIdx;
    public string NickName = record.Nickname;
    public uint HeroId = (uint)record.HeroId;
    public int HeroLevel = record.HeroLevel;
    public long UserIdx = record.AccountIdx;
    public int FriendMasterLevel = record.FriendMasterLevel;
    public int FriendGrade = record.FriendGrade;
    public double FriendConfirmDateUtc = record.FriendConfirmDateUtc;
    public bool IsLogin = record.IsLogin;
    public double LastLoginUtcDate = record.LastLoginUtcDate;

    /// <summary>A gift can be sent.</summary>
    public bool IsSendable = record.IsSendable;

    /// <summary>A gift can be taken.</summary>
    public bool IsReceiveable = record.IsReceiveable;
    public int warPoint = record.WarPoint;
    public string countryCode = record.CountryCode;

    /// <summary>Names the player in requests.</summary>
    public OvrinCommon.CommonOtherHeroInfoBase GetRequestData() =>
        new() { HeroDbIdx = HeroDbIdx, HeroIdx = HeroIdx, HeroId = (int)HeroId, Nickname = NickName };
}
