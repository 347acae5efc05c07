using Game.Tables;

namespace Game.Model;

/// <summary>One possession spirit of the game, with the hero's own once it is summoned.</summary>
public sealed class PossessionData : BaseEntity
{
    const GradeType LastGrade = GradeType.GRADE_ANCIENT;
    const int LastAwakeStep = 5;

    readonly HeroData hero;

    Possession? m_possession;

    /// <summary>One that nobody has summoned yet.</summary>
    public PossessionData(PossessionInfo row, HeroData hero) => (PossessionInfo, this.hero) = (row, hero);

    /// <summary>One that is summoned; null when no table knows it.</summary>
    public static PossessionData? Of(Possession possession, HeroData hero) =>
        VezTemplateManager.PossessionBase.GetPossessionInfoThroughPCID((uint)possession.iPCId, (GradeType)possession.iGrade) is { } row
            ? new(row, hero) { m_possession = possession }
            : null;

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

    /// <summary>What its last awakening gave; none before the first.</summary>
    public PossessionAwakeInfo? AwakeInfo => m_possession is { iAwakeStep: > 0 and var step } ? FindAwakening(step) : null;

    /// <summary>Takes what a reply told. Another spirit's is passed over.</summary>
    public void SetPossessionData(OvrinCommon.PossessionMonster possession)
    {
        if ((uint)possession.MonsterPcid == PossessionInfo.m_uPCTIDRef)
            SetPossession(Possession.Create(possession, hero.item_inventory));
    }

    public void SetPossession(Possession possession)
    {
        m_possession = possession;
        PossessionInfo = VezTemplateManager.PossessionBase.GetPossessionInfoThroughPCID(
            PossessionInfo.m_uPCTIDRef, (GradeType)possession.iGrade) ?? PossessionInfo;
    }

    // ---- Whether there are enough materials; gold is another matter

    public bool GetIsSummonable() => !IsSommon
        && Takes(PossessionInfo.m_uSummonStorageTIDRef1, PossessionInfo.m_iSummonValue1)
        && Takes(PossessionInfo.m_uSummonStorageTIDRef2, PossessionInfo.m_iSummonValue2)
        && Takes(PossessionInfo.m_uSummonStorageTIDRef3, PossessionInfo.m_iSummonValue3)
        && Takes(PossessionInfo.m_uSummonStorageTIDRef4, PossessionInfo.m_iSummonValue4);

    public bool GetIsPromotable() => IsSommon && Grade < (int)LastGrade
        && Has(PossessionInfo.m_uPromotionStorageTIDRef, PossessionInfo.m_iPromotionValue);

    public bool GetAwakable() => m_possession is { iAwakeStep: < LastAwakeStep and var step }
        && FindAwakening(step + 1) is { } next && Has(next.m_uAwakeStorageTIDRef, next.m_iAwakeValue);

    bool Has(uint material, int needed) => hero.GetMaterialCount(material) >= needed;

    /// <summary>One of four materials. A hero has to know it, even where none of it is used up.</summary>
    bool Takes(uint material, int needed) => material == 0 || (hero.GetMaterial(material) != null && Has(material, needed));

    PossessionAwakeInfo? FindAwakening(int step) =>
        VezTemplateManager.PossessionAwake.GetPossessionAwakeInfo(PossessionInfo.m_uPossessionAwakeTIDRef, step);
}
