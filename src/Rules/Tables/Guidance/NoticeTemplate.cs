/*
 * Describes a notice row and ties its table to eNotice; storing and finding rows is left to
 * BaseStandardTemplate, which is shared with other tables.
 */
namespace Rules.Tables;

/// <summary>An entry of the list behind the bell.</summary>
public sealed class NoticeInfo : BaseStandardContext
{
    public int m_iNoticeOrder;
    public NoticeType m_eNoticeType;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szIcon = "";
}

public sealed class NoticeTemplate : BaseStandardTemplate<NoticeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eNotice;
}
