/*
 * Decides for each popup whether the help button is seen, and opens the help article that fits the
 * screens now open. OnActiveHelpButton is told the type of a popup and sets the button;
 * OnClickHelp later walks the open popups and asks ArticleOf for each. The two tables are
 * separate, so a new screen may need an entry in both.
 */
using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Game.UI.Lobby;

// The button that explains the screen on top.
partial class PopupTitleInfoUI
{
    /// <summary>
    /// HideInfo switches it off once no popup is left.
    /// </summary>
    [Content] GameObject m_ButtonHelp;

    /// <summary>
    /// For types without an arm of their own the answer hangs on m_goUserInfo, which ShowInfo
    /// switches off and HideInfo on. The title therefore has to be up to date before this is
    /// called.
    /// </summary>
    public override void OnActiveHelpButton(PopupUIType type)
    {
        // Three answers: true shows the button, false hides it, null leaves it as the screen below
        // had it. Arms are tried from the top, so a confirmation over the gacha hides the button
        // before the arm for messages can be reached.
        bool? isShown = type switch
        {
            MsgConfirm when Screens.GetPrevActivePopup()?.GetPopupUIType() == LobbyGachaUI => false,
            ChattingPopupUI or LobbyNotificationUI or >= UIType_Message => null, // they only lie over a screen
            PopupUIType.LobbyHeroInfoPopupUI or LobbyChallengeUI or LobbyBattleUI or LobbyWorldUI => false,
            LobbyShopNormalPopupUI or LobbyShopSpecialPopupUI or ShopBuyPopupUI or LobbyShopPromotionPopupUI => false,
            LobbyGachaUI or GachaTicketSelectPopupUI or ArenaMatchingUI => false,
            LobbyEventContentUI or LobbyMainQuestUI or LobbyAccessRewardPopupUI => false,
            CharacterInfoPopupUI or CollectionInfoPopupUI => false,
            GameOptionUI or GameOptionWebView or InGamePauseUI => false,
            _ => !m_goUserInfo.ActiveSelf,
        };
        if (isShown is { } shown)
            m_ButtonHelp.SetActive(shown);
    }

    /// <summary>A panel without an article of its own has that of the screen below it.</summary>
    public void OnClickHelp()
    {
        // Nothing to explain without a screen, and nothing to open if there is no help for this
        // channel.
        if (TopScreen == null || GameData.GetHelpInfo(Community.ChannelCode) is not { } articles)
            return;
        // The last popup in the list is the topmost, so the highest one with an article wins. With
        // LobbyBattleUI, ArenaPopupUI and MsgConfirm open, MsgConfirm has none, and the arena's is
        // taken rather than that of the battle screen.
        var number = Screens.ActivePopups.Select(popup => ArticleOf(popup.GetPopupUIType(), articles))
            .LastOrDefault(found => found != null);
        // Null here means that none of the open popups has an article.
        Community.OpenArticle(number ?? Community.FrontPage);
    }

    /// <summary>
    /// Null stands for no article of its own, which lets OnClickHelp look further down. Popups that
    /// belong to one subject share an article. The arena has two, chosen by the hero's battle type:
    /// TEAM gets one, any other type that of the duel.
    /// </summary>
    static int? ArticleOf(PopupUIType screen, CafePostInfo articles) => screen switch
    {
        PopupUIType.LobbyHeroInfoPopupUI or LobbyHeroInventory or LobbyInventoryUI or LobbyHeroInvenPreview
            or LobbyHeroInvenPreview_Equip or LobbyHeroInventorySub or LobbyHeroInventoryCombine
            or LobbyHeroInventoryFilter or LobbyAutoEquipItemPopup => articles.m_iEquipHelpPostID,
        LobbyHeroCostume or LobbyCostumePreview or LobbyCostumePromotion => articles.m_iCostumeHelpPostID,
        LobbyFollowerPopupUI or LobbyFollowerRequestPopupUI or LobbyFollowerSubPopupUI or LobbyFollowerInfo
            or LobbyFollowerRequestInfo or LobbyFollowerRequestSelectFollowerScroll => articles.m_iFollowerHelpPostID,
        LobbyCoreInventory or LobbyCoreSelectPreview or LobbySelectCoreStone or LobbyCoreStrengthen =>
            articles.m_iCoreHelpPostID,
        LobbyRuneInventory or LobbyRuneInventoryFilter or LobbyRuneInvenPreview or LobbyRuneInvenPreview_Equip
            or LobbyRuneCompose => articles.m_iRunesHelpPostID,
        LobbySkillUI => articles.m_iSkillsHelpPostID,
        LobbyStorageBox => articles.m_iInventoryHelpPostID,
        LobbyMissionPopupUI => articles.m_iMissionHelpPostID,
        LobbyProductionPopupUI or LobbyProductionMakeInfo or LobbyMaterialInfoPreview or LobbyEquipInfoPreview =>
            articles.m_iCraftHelpPostID,
        LobbyFriendUI => articles.m_iFriendsHelpPostID,
        LobbyItemCollection => articles.m_iCollectionsHelpPostID,
        LobbyStoryUI or LobbyReverseStoryMapUI => articles.m_iStoryHelpPostID,
        LobbyZarnEntrancePopupUI or LobbyZarnLevelPopupUI or LobbyZarnStagePopupUI => articles.m_iZarnHelpPostID,
        RaidUI or RaidLobby => articles.m_iRaidHelpPostID,
        LobbyDailyDungeonUI => articles.m_iDimensionalHelpPostID,
        LobbyBattleUI or PvPPopupUI => articles.m_iDuePVPlHelpPostID,
        ArenaPopupUI => MyHero.currentBattleType == BattleType.TEAM
            ? articles.m_iArenaHelpPostID
            : articles.m_iSyncDuelPVPHelpPostID,
        LobbyPostPopupUI => articles.m_iInboxHelpPostID,
        LobbyHeroSelectUI => articles.m_iChangingHelpPostID,
        LobbyGuildPopupUI or LobbyGuildMainPopupUI => articles.m_iGuildHelpPostID,
        WorldBossLobby => articles.m_iWorldBossHelpPostID,
        LobbyInfiniteTowerPopupUI or LobbyInfinityEntrancePopupUI => articles.m_iInfiniteTowerHelpPostID,
        LobbyPossessionPopupUI or LobbyPossessionInfo or LobbyPossessionItem => articles.m_iPossessionHelpID,
        _ => null,
    };
}
