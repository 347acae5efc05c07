/*
 * Holds the guardians as rows, each with what opens it and four numbered changes of form.
 * GuardianTemplate only names the table as eGuardian.
 */
namespace Rules.Tables;

/// <summary>The guardian of a hero's cores, and the forms that their levels bring.</summary>
public sealed class GuardianInfo : BaseStandardContext
{
    [To(eTemplateType.eScenario)] public uint m_uOpenSenarioTIDRef;
    public string m_szEnableEventName = "";
    /// <summary>
    /// Each of the four changes repeats the same six fields: string reference, enchant, model file,
    /// attack, defence and health. They are separate fields, not an array, so code that picks a
    /// form has to choose among them by name.
    /// </summary>
    public uint m_u1stChangeStringTIDRef;
    public int m_i1stChangeEnchant;
    public string m_sz1stChangeModelFile = "";
    public int m_i1stAttack;
    public int m_i1stDefense;
    public int m_i1stHealth;
    public uint m_u2ndChangeStringTIDRef;
    public int m_i2ndChangeEnchant;
    public string m_sz2ndChangeModelFile = "";
    public int m_i2ndAttack;
    public int m_i2ndDefense;
    public int m_i2ndHealth;
    public uint m_u3rdChangeStringTIDRef;
    public int m_i3rdChangeEnchant;
    public string m_sz3rdChangeModelFile = "";
    public int m_i3rdAttack;
    public int m_i3rdDefense;
    public int m_i3rdHealth;
    public uint m_u4thChangeStringTIDRef;
    public int m_i4thChangeEnchant;
    public string m_sz4thChangeModelFile = "";
    public int m_i4thAttack;
    public int m_i4thDefense;
    public int m_i4thHealth;
    /// <summary>
    /// There are five icons for four changes, because the basic form has one too; the tooltip
    /// titles below have no basic entry.
    /// </summary>
    public string m_szBasicBtnIcon = "";
    public string m_sz1stBtnIcon = "";
    public string m_sz2ndBtnIcon = "";
    public string m_sz3rdBtnIcon = "";
    public string m_sz4thBtnIcon = "";
    public uint m_u1stToolTipTitleStringTIDRef;
    public uint m_u2ndToolTipTitleStringTIDRef;
    public uint m_u3rdToolTipTitleStringTIDRef;
    public uint m_u4thToolTipTitleStringTIDRef;
}

public sealed class GuardianTemplate : BaseStandardTemplate<GuardianInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuardian;
}
