namespace Rules.Tables;

/// <summary>One of the talks that a hero may begin in the lobby.</summary>
public sealed class IngameTalkInfo : BaseStandardContext
{
    public uint m_uGroupID;
    /// <summary>How often it is drawn, beside the others of its group.</summary>
    public int m_iChance;
    // The conversation of each hero, which its partner shares.
    [ToGroup(eTemplateType.eScript)] public uint m_uResiakScriptTGIDRef;
    [ToGroup(eTemplateType.eScript)] public uint m_uSinaScriptTGIDRef;
    [ToGroup(eTemplateType.eScript)] public uint m_uRaiScriptTGIDRef;
}

public sealed class IngameTalkTemplate : BaseStandardTemplate<IngameTalkInfo>
{
    readonly List<IngameTalkInfo> m_listConllection = [];

    public List<IngameTalkInfo> IngameTalkInfoCollection => m_listConllection;

    public override eTemplateType GetTemplateType() => eTemplateType.eIngameTalk;

    public override void Clear()
    {
        base.Clear();
        m_listConllection.Clear();
    }

    public override void AddToCollection(IngameTalkInfo context)
    {
        m_listConllection.Add(context);
        base.AddToCollection(context);
    }

    public List<IngameTalkInfo> FindAllContext(uint uGroupID) =>
        m_listConllection.FindAll(talk => talk.m_uGroupID == uGroupID);
}
