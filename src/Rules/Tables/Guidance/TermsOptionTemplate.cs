namespace Rules.Tables;

/// <summary>When something comes into effect by itself in a battle: all terms have to hold.</summary>
public sealed class TermsOptionInfo : BaseStandardContext
{
    public TermsType m_e1stTerms;
    public float m_f1stTermsValue;
    public TermsType m_e2ndTerms;
    public float m_f2ndTermsValue;
    public TermsType m_e3rdTerms;
    public float m_f3rdTermsValue;
    public int m_iTermsChance;
    /// <summary>At 1 the first term brings an effect of its own once, in place of the option.</summary>
    public int m_iIsFirstApplyBool;
    /// <summary>At 1 the first term's value is a share, and shown in percent.</summary>
    public int m_iIsPercent;
}

public sealed class TermsOptionTemplate : BaseStandardTemplate<TermsOptionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eTermsOption;
}
