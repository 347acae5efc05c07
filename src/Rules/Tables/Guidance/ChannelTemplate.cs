namespace Rules.Tables;

/// <summary>A band of chat channels for a language.</summary>
public sealed class ChannelInfo : BaseStandardContext
{
    public string m_szLanguageCode = "";
    public float m_fValue;
    /// <summary>How many channels the band has. The last has the number <see cref="m_iChannelSum"/>.</summary>
    public int m_iChannelValue;
    public int m_iChannelSum;
    public int m_iMaxCount;
}

public sealed class ChannelTemplate : BaseStandardTemplate<ChannelInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eChannel;
}
