/*
 * Holds the lands for Zarn stages as rows, each with a chance, a kind of land, a scene and its
 * sound.
 */
namespace Rules.Tables;

/// <summary>A land that a Zarn stage can be drawn in.</summary>
public sealed class ZarnMapInfo : BaseStandardContext
{
    public uint m_uScenarioTIDRef;
    public int m_iSelectChance;
    public ThemeMapType m_eMapType;
    /// <summary>
    /// Names a group of spawn plans by ZarnSpawnInfo.m_uGroupID, so one land can have several
    /// plans.
    /// </summary>
    public uint m_uZarnSpawnTGIDRef;
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

public sealed class ZarnMapTemplate : BaseStandardTemplate<ZarnMapInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnMap;
}
