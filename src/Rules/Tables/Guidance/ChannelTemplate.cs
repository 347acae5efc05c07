namespace Rules.Tables;

public sealed class ChannelInfo : BaseStandardContext
{
    public string m_szLanguageCode = "";
    public float m_fValue;
    public int m_iChannelValue;
    public int m_iChannelSum;
    public int m_iMaxCount;
}

public sealed class ChannelTemplate : BaseStandardTemplate<ChannelInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eChannel;
}
