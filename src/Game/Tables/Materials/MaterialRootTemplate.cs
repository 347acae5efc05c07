/*
 * Describes a row with twenty numbered text ids and the table that holds such rows.
 * GetTemplateType names the slot where VezTemplateManager files the table; the value must belong
 * to this class alone, because a second table with the same type would take its place in the
 * repository.
 */
namespace Game.Tables;

public sealed class MaterialRootInfo : BaseStandardContext
{
    public uint m_uRootStringTIDRef1;
    public uint m_uRootStringTIDRef2;
    public uint m_uRootStringTIDRef3;
    public uint m_uRootStringTIDRef4;
    public uint m_uRootStringTIDRef5;
    public uint m_uRootStringTIDRef6;
    public uint m_uRootStringTIDRef7;
    public uint m_uRootStringTIDRef8;
    public uint m_uRootStringTIDRef9;
    public uint m_uRootStringTIDRef10;
    public uint m_uRootStringTIDRef11;
    public uint m_uRootStringTIDRef12;
    public uint m_uRootStringTIDRef13;
    public uint m_uRootStringTIDRef14;
    public uint m_uRootStringTIDRef15;
    public uint m_uRootStringTIDRef16;
    public uint m_uRootStringTIDRef17;
    public uint m_uRootStringTIDRef18;
    public uint m_uRootStringTIDRef19;
    public uint m_uRootStringTIDRef20;
}

public sealed class MaterialRootTemplate : BaseStandardTemplate<MaterialRootInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMaterialRoot;
}
