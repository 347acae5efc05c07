namespace Rules.Model;

/// <summary>Boxes of one kind, won in the Zarn dungeon.</summary>
public sealed class OvrinBox(OvrinCommon.OvrinBox record) : BaseNetData
{
    public int OvrinBoxID = record.OvrinBoxID;
    public int OvrinBoxCount = record.OvrinBoxCount;
}
