/*
 * Holds the Ovrin boxes as rows: name, icon and grade, the stored material and amount needed, and
 * the reward group. OvrinBoxTemplate only names the table as eOvrinBox.
 */
namespace Rules.Tables;

/// <summary>An Ovrin box, and what opens it.</summary>
public sealed class OvrinBoxInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public OvrinBoxGrade m_eGrade;
    public RewardType m_eRewardType;
    [To(eTemplateType.eStorage)] public uint m_uCommonMateriallTIDRef;
    public int m_iNeedValue;
    [Drawn] public uint m_uRandomRewardTGIDRef;
    public uint m_uRewardChance;
}

public sealed class OvrinBoxTemplate : BaseStandardTemplate<OvrinBoxInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eOvrinBox;
}
