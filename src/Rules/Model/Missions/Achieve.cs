using Rules.Tables;

namespace Rules.Model;

/// <summary>The tier of a chain of achievements that the hero is at. Throws when no table knows it.</summary>
public sealed class Achieve : BaseMission, INetData<OvrinCommon.Achieve>
{
    public Achieve(OvrinCommon.Achieve serverData)
    {
        GroupId = (uint)serverData.GroupId;
        UpdateData(serverData);
    }

    /// <summary>The first tier of a chain, before the server has told of it.</summary>
    public Achieve(AchieveInfo first)
    {
        ServerIdx = -1;
        GroupId = first.m_uGroupID;
        Division = first.m_eDivision;
        AchieveType = first.m_eAchieveType;
        Take(first);
    }

    /// <summary>The chain that the tier belongs to.</summary>
    public uint GroupId { get; }

    public AchieveInfo AchieveInfo { get; private set; }

    public AchieveDivision Division { get; private set; }

    public AchieveType AchieveType { get; private set; }

    /// <summary>Its name at the platform's own achievements; "" for none.</summary>
    public string PlatformAchieveId => AchieveInfo.m_szAchieveID;

    public override uint TemplateId => AchieveInfo.m_uID;

    public override int MaxValue => AchieveInfo.m_iClearValue;

    public override string Shortcut => AchieveInfo.m_szScene;

    public override MissionData.TabType Tab => MissionData.TabType.Achieve;

    public override bool IsActive => AchieveInfo.m_bIsProgress;

    public override uint NameStringId => AchieveInfo.m_uNameStringTIDRef;

    public override uint DescStringId => AchieveInfo.m_uInfoStringTIDRef;

    public override string IconPath => AchieveInfo.m_szIcon;

    public void UpdateData(OvrinCommon.Achieve data)
    {
        if ((uint)data.GroupId != GroupId)
            return;
        Take(VezTemplateManager.Achieve.FindContext((uint)data.AchieveId, true)!);
        ServerIdx = data.AchieveIdx;
        Division = (AchieveDivision)data.Division;
        AchieveType = (AchieveType)data.AchieveType;
        CurrentValue = data.ProcessValue;
        IsComplete = data.IsComplete;
    }

    void Take(AchieveInfo row)
    {
        RewardInfo = new(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue);
        AchieveInfo = row;
    }
}
