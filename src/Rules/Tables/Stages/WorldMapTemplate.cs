/*
 * Holds the chapters of the story as rows: what opens them, how they look on the map and what
 * their stars earn. The chapter is given as a ChapterSequence, the type ScenarioInfo also uses, so
 * stages can be matched with their chapter.
 */
namespace Rules.Tables;

/// <summary>A chapter of the story.</summary>
public sealed class WorldMapInfo : BaseStandardContext
{
    public uint m_uOpenTermsStringTIDRef;
    public uint m_uOpenScenarioTIDRef;
    public ChapterSequence m_eChapter;
    public ThemeMapType m_eThemeMap;
    public uint m_uChapterTitleStringTIDRef;
    public string m_szWorldMapPrefab = "";
    public string m_szThemeImage = "";
    public string m_szThemeStagePrefab = "";
    public string m_szLobbySectorPrefab = "";
    /// <summary>
    /// First of three steps, each a number of stars, an item and how many of it; the fields of a
    /// step share their last digit.
    /// </summary>
    public int m_iStarNeedValue1;
    [To(eTemplateType.eStorage)] public uint m_uStarItemBaseTIDRef1;
    public int m_iStarItemNum1;
    public int m_iStarNeedValue2;
    [To(eTemplateType.eStorage)] public uint m_uStarItemBaseTIDRef2;
    public int m_iStarItemNum2;
    public int m_iStarNeedValue3;
    [To(eTemplateType.eStorage)] public uint m_uStarItemBaseTIDRef3;
    public int m_iStarItemNum3;
    public ZarnLevel m_eZarnLevel;
    [Drawn] public uint m_uZarnBonusTIDRef;
}

public sealed class WorldMapTemplate : BaseStandardTemplate<WorldMapInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eWorldMap;
}
