using Rules.Tables;

namespace Rules.Model;

/// <summary>How far a hero is in one of the towers.</summary>
public sealed class InfiniteTowerInfoData(OvrinCommon.InfiniteTower_Info record) : BaseNetData
{
    public InfiniteTowerMainType eTower_Type = (InfiniteTowerMainType)record.TowerType;
    public bool bTowerOpen = record.IsOpen;
    public int iKeyCount = record.KeyCount;
    public int iLastClearTowerID = record.LastClearStageId;
    public int iFailTowerID = record.FailStageId;
    public int iFailedCount = record.FailCount;
}
