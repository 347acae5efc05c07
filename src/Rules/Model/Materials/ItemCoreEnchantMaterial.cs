using Rules.Tables;

namespace Rules.Model;

/// <summary>A stone that strengthens cores. Chances are 1 for certain.</summary>
public sealed class ItemCoreEnchantMaterial(OvrinCommon.Material netData) : BaseMaterial(netData)
{
    const float PartsOfWhole = 0.00001f;
    const uint EnchantStone = 207050005;

    readonly ItemCoreEnchantMaterialInfo row =
        VezTemplateManager.ItemCoreEnchantMaterial.FindContext((uint)netData.MaterialId, true)!;

    public float SuccessChance => row.m_iSuccessChance * PartsOfWhole;

    /// <summary>How likely the core stays as it is.</summary>
    public float KeepChance => row.m_iNoChance * PartsOfWhole;

    public float BreakChance => row.m_iBreakChance * PartsOfWhole;

    public string EnchantMaterialTypeName => GetEnchantMaterialTypeName(SubType);

    public static string GetEnchantMaterialTypeName(MaterialSubType subType) =>
        subType == MaterialSubType.ENCHANT ? TemplateExtension.GetText(EnchantStone) : "";
}
