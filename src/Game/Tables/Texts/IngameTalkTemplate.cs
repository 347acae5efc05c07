/*
 * Describes rows with a group, a chance and three script references, and files their table in the
 * repository under eIngameTalk.
 */
namespace Game.Tables;

public sealed class IngameTalkInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iChance;
    public uint m_uResiakScriptTGIDRef;
    public uint m_uSinaScriptTGIDRef;
    public uint m_uRaiScriptTGIDRef;
}

public sealed class IngameTalkTemplate : BaseStandardTemplate<IngameTalkInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eIngameTalk;
}
