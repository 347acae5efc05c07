/*
 * Holds the subtitles of films as rows, joined by group, each with a text id and a delay.
 */
namespace Rules.Tables;

/// <summary>A subtitle of a film.</summary>
public sealed class MovieScriptInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uStringTIDRef;
    public float m_fDelay;
}

public sealed class MovieScriptTemplate : BaseStandardTemplate<MovieScriptInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMovieScript;
}
