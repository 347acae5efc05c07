namespace Rules.Tables;

/// <summary>A box in the bag, with what it may hold.</summary>
public sealed class RandomBoxMaterialInfo : BaseStandardContext
{
    [Drawn] public uint m_uRandomRewardTGIDRef;
    public int m_iOpenMax;
}

public sealed class RandomBoxMaterialTemplate : BaseStandardTemplate<RandomBoxMaterialInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRandomBoxMaterial;
}
