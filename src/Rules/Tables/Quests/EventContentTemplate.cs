/*
 * Holds the tabs of the event screen as rows, with their order, texts, banner, end date and reset
 * type. The event id goes with the event type. EventContentTemplate only names the table as
 * eEventContent.
 */
namespace Rules.Tables;

/// <summary>A tab of the screen of events.</summary>
public sealed class EventContentInfo : BaseStandardContext
{
    public int m_iTapOrder;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szBanner = "";
    public uint m_uTopInfoStringTIDRef;
    public int m_iBannerLink;
    public EventType m_eEventType;
    [By(nameof(m_eEventType))] public uint m_uEventTIDRef;
    public bool m_bIsEventView;
    public string m_szEndDate = "";
    public EventResetType m_eEventResetType;
}

public sealed class EventContentTemplate : BaseStandardTemplate<EventContentInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eEventContent;
}
