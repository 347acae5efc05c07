using Rules.Tables;

namespace Rules.Model;

/// <summary>A stone that enhances equipment.</summary>
public sealed class EnchantMaterial(OvrinCommon.Material netData) : BaseMaterial(netData)
{
    readonly EnchantMaterialInfo row = VezTemplateManager.EnchantMaterial.FindContext((uint)netData.MaterialId, true)!;

    public ExpType ExpType => row.m_eExpType;

    public int ExpValue => row.m_iExpValue;

    public int EnchantGold => row.m_iEnchantGoldDefault;
}
