/*
 * Holds the stackable things of the bag as rows that join their texts and icons to their kinds,
 * grades and selling data. StorageTemplate only names the table as eStorage.
 */
namespace Rules.Tables;

/// <summary>A material, box or ticket that lies in the bag in stacks.</summary>
public sealed class StorageInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public string m_szIconRarity = "";
    public uint m_uInfoStringTIDRef;
    /// <summary>
    /// Category and main type number the same kind differently: RANDOM_BOX is 3 in the first and 5
    /// in the second, so neither can be cast to the other.
    /// </summary>
    public StorageCategory m_eStorageCategory;
    public MaterialMainType m_eMaterialMainType;
    public CharacterConstant m_eCharacter;
    public GradeType m_eGrade;
    public MaterialSubType m_eMaterialSubType;
    public int m_iRewardValue;
    public int m_iSellGold;
    public uint m_uToolTipStringTIDRef;
    public uint m_uRewardChance;
    /// <summary>At 1 it can be sold.</summary>
    public bool m_bisSell;
    public bool m_bisCoupon;
    public MaterialGrade m_eMaterialGrade;
    public uint m_uMaterialRootTIDRef;
}

public sealed class StorageTemplate : BaseStandardTemplate<StorageInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eStorage;
}
