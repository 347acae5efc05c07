namespace Rules.Model;

/// <summary>A Zarn stage that the hero has cleared.</summary>
public sealed class ZarnStage_Info(OvrinCommon.ZarnStage_Info record) : BaseNetData
{
    public int ZarnId = record.ZarnId;
    public int Star = record.Star;
}
