/*
 * Maps the screens of the game to the numbers of their help posts, with one column for each screen
 * and a language code on the row. Callers get the table through VezTemplateManager.Help. A new
 * screen therefore needs a new column, and not a new row.
 */
namespace Rules.Tables;

/// <summary>The help articles of a language, by screen.</summary>
public sealed class CafePostInfo : BaseStandardContext
{
    public string m_szLanguageCode = "";
    public int m_iEquipHelpPostID;
    public int m_iCostumeHelpPostID;
    public int m_iFollowerHelpPostID;
    public int m_iCoreHelpPostID;
    public int m_iRunesHelpPostID;
    public int m_iSkillsHelpPostID;
    public int m_iInventoryHelpPostID;
    public int m_iMissionHelpPostID;
    public int m_iCraftHelpPostID;
    public int m_iFriendsHelpPostID;
    public int m_iCollectionsHelpPostID;
    public int m_iStoryHelpPostID;
    public int m_iZarnHelpPostID;
    public int m_iRaidHelpPostID;
    public int m_iDimensionalHelpPostID;
    public int m_iDuePVPlHelpPostID;
    public int m_iSyncDuelPVPHelpPostID;
    public int m_iArenaHelpPostID;
    public int m_iInboxHelpPostID;
    public int m_iChangingHelpPostID;
    public int m_iGuildHelpPostID;
    /// <summary>
    /// Five numbered columns for banners, in the midst of those for screens; the help columns go on
    /// after them.
    /// </summary>
    public int m_iBannerCafePostID1;
    public int m_iBannerCafePostID2;
    public int m_iBannerCafePostID3;
    public int m_iBannerCafePostID4;
    public int m_iBannerCafePostID5;
    public int m_iWorldBossHelpPostID;
    public int m_iInfiniteTowerHelpPostID;
    public int m_iGachaPostID;
    public int m_iPossessionHelpID;
}

public sealed class CafePostTemplate : BaseStandardTemplate<CafePostInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eCafePost;
}
