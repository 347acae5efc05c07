/*
 * Describes the entries of the codex, each with eight slots for an id and its icon, and holds them
 * in a table that reports itself as eCodex.
 */
namespace Rules.Tables;

/// <summary>A thing of the collection.</summary>
public sealed class CodexInfo : BaseStandardContext
{
    public CharacterConstant m_eCharacterConstant;
    public CodexType m_eCodexType;
    public GradeType m_eGradeType;
    /// <summary>
    /// What the id refers to depends on m_eCodexType, which the attribute names. The same holds for
    /// the other seven, and each id goes with the icon of the same number.
    /// </summary>
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef1;
    public string m_szIcon1 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef2;
    public string m_szIcon2 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef3;
    public string m_szIcon3 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef4;
    public string m_szIcon4 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef5;
    public string m_szIcon5 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef6;
    public string m_szIcon6 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef7;
    public string m_szIcon7 = "";
    [By(nameof(m_eCodexType))] public uint m_uItemEquipCostumeTIDRef8;
    public string m_szIcon8 = "";
}

public sealed class CodexTemplate : BaseStandardTemplate<CodexInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eCodex;
}
