using Rules.Tables;

namespace Rules.Model;

/// <summary>The hero's stats.</summary>
partial class HeroData
{
    StatusInfo? m_statusInfo;

    /// <summary>Counted when somebody asks first, and again with <see cref="RefreshStatusInfo"/>.</summary>
    public StatusInfo GetStatusInfo() => m_statusInfo ??= new(this);

    /// <summary>0 as long as nobody has asked for the stats.</summary>
    public int GetHeroWarPoint => m_statusInfo?.GetHeroWarPoint() ?? 0;

    /// <summary>After every change that moves the stats.</summary>
    public void RefreshStatusInfo() => m_statusInfo = new(this);

    /// <summary>
    /// The server's numbers for a stage or a duel, in place of ours until the next refresh. Where nobody has asked for
    /// ours yet, they will do.
    /// </summary>
    public void ApplyStatusInfoUpdate(OvrinCommon.StatusInfo? info)
    {
        if (info != null && m_statusInfo != null)
            m_statusInfo = new(info);
    }

    /// <param name="tried">In place of what is worn; the spirit is left out then.</param>
    internal HeroStatInput GetStatInput(List<ItemData>? tried = null) => new()
    {
        Hero = VezTemplateManager.PC.GetPCInfo(hero_id) ?? new(),
        Level = LevelInfo,
        Items = tried ?? GetEquipItemData(),
        Runes = GetAllEquipRune(),
        PassiveSkills = PassiveSkillList,
        MasterPassiveSkills = MasterPassiveSkillList,
        Master2PassiveSkills = Master2PassiveSkillList,
        Follower = GetEquipFollower(),
        Guardian = new(CreatureId, core_Equipped.Values),
        Costumes = costume_equipped.Values,
        Possession = tried == null ? GetEquipPossession() : null,
    };
}
