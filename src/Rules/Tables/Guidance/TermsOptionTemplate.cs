namespace Rules.Tables;

public sealed class TermsOptionInfo : BaseStandardContext
{
    public TermsType m_e1stTerms;
    public float m_f1stTermsValue;
    public TermsType m_e2ndTerms;
    public float m_f2ndTermsValue;
    public TermsType m_e3rdTerms;
    public float m_f3rdTermsValue;
    public int m_iTermsChance;
    public int m_iIsFirstApplyBool;
    public int m_iIsPercent;
}

public sealed class TermsOptionTemplate : BaseStandardTemplate<TermsOptionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eTermsOption;
}
