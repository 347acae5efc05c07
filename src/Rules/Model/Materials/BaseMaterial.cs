using Rules.Tables;

namespace Rules.Model;

/// <summary>A stack of one row of the storage table. Throws when no table knows it.</summary>
public abstract class BaseMaterial(OvrinCommon.Material netData) : BaseDrawable, IMaterial
{
    readonly StorageInfo row = VezTemplateManager.Storage.FindContext((uint)netData.MaterialId, true)!;

    public long ServerIdx { get; } = netData.MaterialIdx;

    public int Count { get; private set; } = netData.MaterialEa;

    public MaterialMainType MainType { get; } = (MaterialMainType)netData.MainType;

    public uint TemplateId => row.m_uID;

    public StorageCategory StorageCategory => row.m_eStorageCategory;

    public MaterialSubType SubType => row.m_eMaterialSubType;

    public MaterialGrade MatGrade => row.m_eMaterialGrade;

    public GradeType Grade => row.m_eGrade;

    public CharacterConstant Character => row.m_eCharacter;

    public override uint NameStringId => row.m_uNameStringTIDRef;

    public override uint DescStringId => row.m_uInfoStringTIDRef;

    public override string IconPath => row.m_szIcon;

    public uint RootInfoId => row.m_uMaterialRootTIDRef;

    public bool IsSellable => row.m_bisSell;

    public int SellPrice => row.m_iSellGold;

    public void UpdateData(OvrinCommon.Material data)
    {
        if (data.MaterialIdx == ServerIdx)
            Count = data.MaterialEa;
    }
}
