namespace Rules.Model;

/// <summary>Another player's hero as the server has sent it, with the database in which it lives.</summary>
public sealed class OtherInfoData(OvrinCommon.OtherHeroInfo info, long databaseIdx) : BaseNetData
{
    public long IDX_DB => databaseIdx;

    public OvrinCommon.OtherHeroInfo otherInfo => info;
}
