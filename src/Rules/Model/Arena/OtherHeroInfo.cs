using Rules.Tables;

namespace Rules.Model;

/// <summary>Another player's hero, so far as others may see it.</summary>
public sealed class OtherHeroInfo : BaseNetData
{
    readonly FollowerData? m_equipFollowerData;

    StatusInfo? m_statusInfo;

    /// <summary>What no table knows is left out.</summary>
    public OtherHeroInfo(OvrinCommon.OtherHeroInfo otherHeroInfo)
    {
        AccountIdx = otherHeroInfo.AccountIdx;
        HeroIdx = otherHeroInfo.HeroIdx;
        Nickname = otherHeroInfo.Nickname;
        HeroId = (uint)otherHeroInfo.HeroId;
        HeroLevel = otherHeroInfo.HeroLevel;
        MasterLevel = otherHeroInfo.MasterLevel;
        CreatureIdx = otherHeroInfo.CreatureIdx;
        CreatureId = (uint)otherHeroInfo.CreatureId;
        DuelRankPoint = otherHeroInfo.DuelRankPoint;
        DuelRankTemplateId = otherHeroInfo.DuelRankTemplateId;
        DuelRanking = otherHeroInfo.DuelRanking;
        GuildName = otherHeroInfo.GuildName;
        GuildArms = otherHeroInfo.GuildArms;
        CountryCode = otherHeroInfo.CountryCode;
        EquipItemList = Records.Build(otherHeroInfo.EquipItemList, ItemData.Create);
        EquipRuneList = Records.Build(otherHeroInfo.EquipRuneList, RuneData.Create);
        PassiveSkillList = Records.Build(otherHeroInfo.PassiveSkillList, skill => new PassiveSkill(skill));
        MasterPassiveSkillList = Records.Build(otherHeroInfo.MasterPassiveSkillList, skill => new PassiveSkill(skill));
        HeroActiveSkillList = Records.Build(otherHeroInfo.HeroActiveSkillList, skill => new ActiveSkill(skill));
        CreatureActiveSkillList = Records.Build(otherHeroInfo.CreatureActiveSkillList, skill => new ActiveSkill(skill));
        RageSkillList = Records.Build(otherHeroInfo.PatternSkillList, skill => new RageSkill(skill));
        EquipCoreList = Records.Build(otherHeroInfo.EquipCoreList, Core.Create);
        EquipCostumeList = Records.Build(otherHeroInfo.EquipCostumeList, Costume.Create);
        if (otherHeroInfo.EquipFollower is { } follower)
            m_equipFollowerData = Records.Build([follower], record =>
            {
                var data = new FollowerData((uint)record.FollowerId);
                data.SetSummonFollower(Follower.Create(record));
                return data;
            }).FirstOrDefault();
    }

    /// <summary>The database that holds the hero, for who asked by it.</summary>
    public long HeroDbIdx { get; set; }

    public long AccountIdx { get; }
    public long HeroIdx { get; }
    public string Nickname { get; }
    public uint HeroId { get; }
    public int HeroLevel { get; }
    public int MasterLevel { get; }
    public long CreatureIdx { get; }
    public uint CreatureId { get; }
    public int DuelRankPoint { get; }
    public int DuelRankTemplateId { get; }
    public int DuelRanking { get; }
    public string GuildName { get; }
    public int GuildArms { get; }
    public string CountryCode { get; }
    public List<ItemData> EquipItemList { get; }
    public List<RuneData> EquipRuneList { get; }
    public List<PassiveSkill> PassiveSkillList { get; }
    public List<PassiveSkill> MasterPassiveSkillList { get; }
    public List<ActiveSkill> HeroActiveSkillList { get; }
    public List<ActiveSkill> CreatureActiveSkillList { get; }
    public List<RageSkill> RageSkillList { get; }
    public List<Core> EquipCoreList { get; }
    public List<Costume> EquipCostumeList { get; }

    public FollowerData? GetEquipFollower() => m_equipFollowerData;

    public List<Core> GetEquipCoreList() => EquipCoreList;

    public RageSkill? GetEquipPatternSkill(PCSkillSet eSkillType) =>
        RageSkillList.Find(skill => skill.SkillSetType == eSkillType);

    /// <summary>The server's numbers, with which an opponent fights.</summary>
    public void SetStatusInfo(OvrinCommon.StatusInfo status) => m_statusInfo = new(status);

    /// <summary>The server's numbers, or else our own.</summary>
    public StatusInfo GetStatusInfo() => m_statusInfo ??= new(this);

    public CalculateHeroState GetStatCalculator() => new(new HeroStatInput
    {
        Hero = VezTemplateManager.PC.GetPCInfo(HeroId) ?? new(),
        Level = VezTemplateManager.PCLevel.GetPCLevelInfo(HeroLevel, MasterLevel),
        Items = EquipItemList,
        Runes = EquipRuneList,
        PassiveSkills = PassiveSkillList,
        MasterPassiveSkills = MasterPassiveSkillList,
        Follower = m_equipFollowerData,
        Guardian = new(CreatureId, EquipCoreList),
        Costumes = EquipCostumeList,
    });

    /// <summary>What every such hero has, under the items, under the costumes.</summary>
    public OrderedDictionary<OutfitSlot, OutfitData> GetOutfits()
    {
        var outfits = OutfitData.OwnOf((CharacterConstant)HeroId);
        foreach (var item in EquipItemList)
            if (OutfitData.GetOutfitSlotType(item.context.m_eEquipSlot) is var slot and not OutfitSlot.None)
                outfits[slot] = new(item.context);
        foreach (var costume in EquipCostumeList)
            if (OutfitData.GetOutfitSlotType(costume.context.m_eEquipSlot) is var slot and not OutfitSlot.None)
                outfits[slot] = HeroData.GetOutfitData(costume);
        return outfits;
    }
}
