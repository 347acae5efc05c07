using Rules.Tables;

namespace Rules.Model;

/// <summary>One line of the notices in the lobby.</summary>
public sealed class NotificationData(NoticeInfo info)
{
    /// <summary>Lower ones stand higher.</summary>
    public int Order => info.m_iNoticeOrder;

    public NoticeType Type => info.m_eNoticeType;

    public uint TitleId => info.m_uNameStringTIDRef;

    public uint MessageId => info.m_uInfoStringTIDRef;

    public string IconPath => info.m_szIcon;
}
