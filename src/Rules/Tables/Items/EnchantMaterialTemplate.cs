/*
 * Describes what a material adds, in which kind of experience and at what gold, and ties its table
 * to eEnchantMaterial.
 */
namespace Rules.Tables;

/// <summary>A material that strengthens gear.</summary>
public sealed class EnchantMaterialInfo : BaseStandardContext
{
    public ExpType m_eExpType;
    public int m_iExpValue;
    public int m_iEnchantGoldDefault;
}

public sealed class EnchantMaterialTemplate : BaseStandardTemplate<EnchantMaterialInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eEnchantMaterial;
}
