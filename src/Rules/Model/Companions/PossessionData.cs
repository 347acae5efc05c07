using Rules.Tables;

namespace Rules.Model;

/// <summary>One possession spirit of the game, with the hero's own once it is summoned.</summary>
public sealed class PossessionData : BaseEntity
{
    public const int LastAwakeStep = 5;
    const GradeType LastGrade = GradeType.GRADE_ANCIENT;

    readonly HeroData hero;

    Possession? m_possession;

    /// <summary>One that nobody has summoned yet.</summary>
    public PossessionData(PossessionInfo row, HeroData hero)
    {
        PossessionInfo = row;
        this.hero = hero;
    }

    /// <summary>One that is summoned; null when no table knows it.</summary>
    public static PossessionData? Of(Possession possession, HeroData hero) =>
        FindRow((uint)possession.iPCId, possession) is { } row ? new(row, hero) { m_possession = possession } : null;

    /// <summary>The row of its grade. The rows of one spirit share a PC id.</summary>
    public PossessionInfo PossessionInfo { get; private set; }

    /// <summary>The server's index; 0 until it is summoned.</summary>
    public override long IDX => m_possession?.lPossessionIdx ?? 0;

    public override uint TID => PossessionInfo.m_uID;

    public int Grade => m_possession?.iGrade ?? (int)GradeType.GRADE_NORMAL;

    public bool IsSommon => m_possession != null;

    public bool IsEquipped
    {
        get => m_possession is { bEquipped: true };
        set
        {
            if (m_possession != null)
                m_possession.bEquipped = value;
        }
    }

    public IReadOnlyDictionary<PossessionMonsterEquipSlot, ItemData>? GetEquipItem => m_possession?.Equipped_Item;

    public Possession? GetPossessionData => m_possession;

    /// <summary>What the spirit's last awakening gave; none before the first.</summary>
    public PossessionAwakeInfo? AwakeInfo =>
        m_possession is { iAwakeStep: > 0 and var step } ? FindAwakening(step) : null;

    /// <summary>What the next awakening costs and gives; none after the last.</summary>
    public PossessionAwakeInfo? NextAwakeInfo => AwakeStep < LastAwakeStep ? FindAwakening(AwakeStep + 1) : null;

    public int AwakeStep => m_possession?.iAwakeStep ?? 0;

    /// <summary>The row of the spirit's character, which all its grades share.</summary>
    public uint PcId => PossessionInfo.m_uPCTIDRef;

    public string BigIcon => AwakeInfo?.m_szAwakeIconImagePopup ?? PossessionInfo.m_szIconImagePopup;

    /// <summary>What calling a spirit takes; a place without a material has the id 0.</summary>
    public static (uint Material, int Count)[] GetSummonMaterials(PossessionInfo row) =>
    [
        (row.m_uSummonStorageTIDRef1, row.m_iSummonValue1), (row.m_uSummonStorageTIDRef2, row.m_iSummonValue2),
        (row.m_uSummonStorageTIDRef3, row.m_iSummonValue3), (row.m_uSummonStorageTIDRef4, row.m_iSummonValue4),
    ];

    /// <summary>Takes what a reply told. Another spirit's is passed over.</summary>
    public void SetPossessionData(OvrinCommon.PossessionMonster possession)
    {
        if ((uint)possession.MonsterPcid == PossessionInfo.m_uPCTIDRef)
            SetPossession(Possession.Create(possession, hero.item_inventory));
    }

    public void SetPossession(Possession possession)
    {
        m_possession = possession;
        PossessionInfo = FindRow(PcId, possession) ?? PossessionInfo;
    }

    static PossessionInfo? FindRow(uint character, Possession possession) =>
        VezTemplateManager.PossessionBase.GetPossessionInfoThroughPCID(character, (GradeType)possession.iGrade);

    // ---- Whether there are enough materials; gold is another matter

    public bool GetIsSummonable() =>
        !IsSommon && GetSummonMaterials(PossessionInfo).All(need => Takes(need.Material, need.Count));

    public bool GetIsPromotable() => IsSommon && Grade < (int)LastGrade
        && Has(PossessionInfo.m_uPromotionStorageTIDRef, PossessionInfo.m_iPromotionValue);

    public bool GetAwakable() => IsSommon && PossessionInfo.m_bIsAwake
        && NextAwakeInfo is { } next && Has(next.m_uAwakeStorageTIDRef, next.m_iAwakeValue);

    bool Has(uint material, int needed) => hero.GetMaterialCount(material) >= needed;

    /// <summary>One of four materials. A hero has to know it, even where none of it is used up.</summary>
    bool Takes(uint material, int needed) =>
        material == 0 || (hero.GetMaterial(material) != null && Has(material, needed));

    PossessionAwakeInfo? FindAwakening(int step) =>
        VezTemplateManager.PossessionAwake.GetPossessionAwakeInfo(PossessionInfo.m_uPossessionAwakeTIDRef, step);
}
