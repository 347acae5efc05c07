namespace Rules.Tables;

/// <summary>A reminder that the device shows while the game is closed.</summary>
public sealed class LocalPushInfo : BaseStandardContext
{
    public LocalPushType m_eLocalPushType;
    public uint m_uTitleStringTIDRef;
    public uint m_uDescStringTIDRef;
    public int m_iTime;
    public bool m_bIsUse;
}

public sealed class LocalPushTemplate : BaseStandardTemplate<LocalPushInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eLocalPush;
}
