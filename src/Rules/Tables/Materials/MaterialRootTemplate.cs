/*
 * Holds, for each row, up to twenty string references that say where something is found. The row
 * keeps them as separate fields, and Places gathers them into one array for callers that want to
 * loop. MaterialRootTemplate only names the table as eMaterialRoot.
 */
namespace Rules.Tables;

/// <summary>Where something is found: what its tooltip leads to.</summary>
public sealed class MaterialRootInfo : BaseStandardContext
{
    /// <summary>
    /// Places lists these fields by hand and in order, so Places[0] is the first and Places[19] the
    /// twentieth. A field added here is missing from it until it is listed there too. Each read of
    /// Places builds a new array, so writing to that array leaves the row as it was.
    /// </summary>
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

    /// <summary>All twenty; 0 where there is none.</summary>
    public uint[] Places =>
    [
        m_uRootStringTIDRef1, m_uRootStringTIDRef2, m_uRootStringTIDRef3, m_uRootStringTIDRef4, m_uRootStringTIDRef5,
        m_uRootStringTIDRef6, m_uRootStringTIDRef7, m_uRootStringTIDRef8, m_uRootStringTIDRef9, m_uRootStringTIDRef10,
        m_uRootStringTIDRef11, m_uRootStringTIDRef12, m_uRootStringTIDRef13, m_uRootStringTIDRef14, m_uRootStringTIDRef15,
        m_uRootStringTIDRef16, m_uRootStringTIDRef17, m_uRootStringTIDRef18, m_uRootStringTIDRef19, m_uRootStringTIDRef20,
    ];
}

public sealed class MaterialRootTemplate : BaseStandardTemplate<MaterialRootInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMaterialRoot;
}
