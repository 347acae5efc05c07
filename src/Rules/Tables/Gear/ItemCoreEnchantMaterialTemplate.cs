namespace Rules.Tables;

/// <summary>A stone that strengthens cores.</summary>
public sealed class ItemCoreEnchantMaterialInfo : BaseStandardContext
{
    public int m_iCarryMax;
    public bool m_bisCombine;
    [To(eTemplateType.eStorage)] public uint m_uCombineID;
    public int m_iCombineValue;
    public int m_iCombineGold;
    // What comes of a try, out of 100,000: one of the three does.
    public int m_iSuccessChance;
    public int m_iNoChance;
    public int m_iBreakChance;
}

public sealed class ItemCoreEnchantMaterialTemplate : BaseStandardTemplate<ItemCoreEnchantMaterialInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCoreEnchantMaterial;
}
