/*
 * Builds two lookup tables that tell, for a message number, which class goes out, which comes back
 * and what the client operation for the reply is called. Each row is made by Asked, Told or
 * Pushed, which settle what is null in it, and Table files the rows under their numbers. The
 * number is the only key, as one class can travel under several: TCP_CH_GUILD_INTERACTION does so
 * for the guild events. MsgCheatGame and MsgBattleCondition stand in both tables with different
 * contents, so the connection has to be known before a number is looked up. Both tables are filled
 * when the class is initialized, and nothing here changes them later.
 */
using Ovrin2Protocol;
using OvrinProtocol;
using static OvrinProtocol.MsgID;

namespace Protocol;

/// <summary>
/// Every message that client and servers exchange. A number that is missing here has a name, but
/// nothing travels under it.
/// </summary>
public static class Messages
{
    /// <summary>
    /// Requests to the game server. The client sends one with the operation Req… and takes the reply up with Res…, each
    /// with the name of the number behind it: MsgSellItem has ReqSellItem and ResSellItem.
    /// </summary>
    public static IReadOnlyDictionary<MsgID, Message> Web { get; } = Table(
        // Accounts and heroes
        Asked<CreateAccountRequest, CreateAccountResponse>(MsgCreateAccount),
        Asked<LoginRequest, LoginResponse>(MsgLogin),
        Asked<CreateHeroRequest, CreateHeroResponse>(MsgCreateHero),
        Asked<ChangeActiveHeroRequest, ChangeActiveHeroResponse>(MsgChangeActiveHero),
        Asked<GuestToConvertPlatformRequest, GuestToConvertPlatformResponse>(MsgGuestToConvertPlatform),
        Asked<CommonOtherHeroInfoRequest, CommonOtherHeroInfoResponse>(MsgCommonOtherHeroInfo),
        Asked<LeaveGameRequest, LeaveGameResponse>(MsgLeaveGame),
        Asked<CancelLeaveGameRequest, CancelLeaveGameResponse>(MsgCancelLeaveGame),
        Asked<GetPvpServerDnsRequest, GetPvpServerDnsResponse>(MsgGetPvpServerDns),

        // Items
        Asked<EnchantItemRequest, EnchantItemResponse>(MsgEnchantItem),
        Asked<ItemPromotionRequest, ItemPromotionResponse>(MsgItemPromotion),
        Asked<EquipItemRequest, EquipItemResponse>(MsgEquipItem),
        Asked<SellItemRequest, SellItemResponse>(MsgSellItem),
        Asked<ChangeOptionRequest, ChangeOptionResponse>(MsgChangeOption),
        Asked<DecompositionItemRequest, DecompositionItemResponse>(MsgDecompositionItem),
        Asked<LockItemRequest, LockItemResponse>(MsgLockItem),

        // Story and the Zarn dungeon
        Asked<StartScenarioRequest, StartScenarioResponse>(MsgStartScenario),
        Asked<ClearScenarioRequest, ClearScenarioResponse>(MsgClearScenario),
        Asked<StartZarnRequest, StartZarnResponse>(MsgStartZarn),
        Asked<ClearZarnRequest, ClearZarnResponse>(MsgClearZarn),
        Asked<StarZarnRequest, StarZarnResponse>(MsgStarZarn),
        Asked<OpenOvrinBoxRequest, OpenOvrinBoxResponse>(MsgOpenOvrinBox),

        // Presets, runes, goods
        Asked<SelectItemPresetRequest, SelectItemPresetResponse>(MsgSelectItemPreset),
        Asked<EquipRuneStoneRequest, EquipRuneStoneResponse>(MsgEquipRuneStone),
        Asked<OpenRunePageRequest, OpenRunePageResponse>(MsgOpenRunePage),
        Asked<SellRuneStoneRequest, SellRuneStoneResponse>(MsgSellRuneStone),
        Asked<PromotionRuneStoneRequest, PromotionRuneStoneResponse>(MsgRunePromotion),
        Asked<ComposeRuneStoneRequest, ComposeRuneStoneResponse>(MsgRuneComposition),
        Asked<LockRuneRequest, LockRuneResponse>(MsgLockRune),
        Asked<RefreshGoodsRequest, RefreshGoodsResponse>(MsgRefreshGoods),

        // Combining items, costumes
        Asked<CombineItemRequest, CombineItemResponse>(MsgCombineItem),
        Asked<ComposeItemRequest, ComposeItemResponse>(MsgComposeItem),
        Asked<PromoteCostumeRequest, PromoteCostumeResponse>(MsgPromoteCostume),
        Asked<AwakeCostumeRequest, AwakeCostumeResponse>(MsgAwakeCostume),
        Asked<AwakeShiftCostumeRequest, AwakeShiftCostumeResponse>(MsgAwakeShiftCostume),
        Asked<EquipCostumeRequest, EquipCostumeResponse>(MsgEquipCostume),
        Asked<SellCostumeRequest, SellCostumeResponse>(MsgSellCostume),
        Asked<LockCostumeRequest, LockCostumeResponse>(MsgLockCostume),
        Asked<CustomizeCostumeRequest, CustomizeCostumeResponse>(MsgCustomizeCostume),
        Asked<CostumeColorRequest, CostumeColorResponse>(MsgCostumeColor),

        // Cores
        Asked<EquipCoreRequest, EquipCoreResponse>(MsgEquipCore),
        Asked<EnchantCoreRequest, EnchantCoreResponse>(MsgEnchantCore),
        Asked<SellCoreRequest, SellCoreResponse>(MsgSellCore),
        Asked<LockCoreRequest, LockCoreResponse>(MsgLockCore),
        Asked<ComposeCoreEnchantStoneRequest, ComposeCoreEnchantStoneResponse>(MsgComposeCoreEnchantStone),

        // Rewards, inventories
        Asked<ZarnGetFirstAndRepeadRewardRequest, ZarnGetFirstAndRepeadRewardResponse>(MsgZarnGetFirstAndRepeadReward),
        Asked<ExpandInventoryRequest, ExpandInventoryResponse>(MsgExpandInventory),

        // Raids, tower
        Asked<StartRaidRequest, StartRaidResponse>(MsgStartRaid),
        Asked<ClearRaidRequest, ClearRaidResponse>(MsgClearRaid),
        Asked<RaidRepeatCountRewardRequest, RaidRepeatCountRewardResponse>(MsgRaidRepeatCountReward),
        Asked<RaidMissionRewardRequest, RaidMissionRewardResponse>(MsgRaidMissionReward),
        Asked<RaidMissionListRequest, RaidMissionListResponse>(MsgRaidMissionList),
        Asked<InfiniteTowerInfoRequest, InfiniteTowerInfoResponse>(MsgInfiniteTowerInfo),
        Asked<StartInfiniteTowerRequest, StartInfiniteTowerResponse>(MsgStartInfiniteTower),
        Asked<ClearInfiniteTowerRequest, ClearInfiniteTowerResponse>(MsgClearInfiniteTower),
        Asked<ClearFailInfiniteTowerRequest, ClearFailInfiniteTowerResponse>(MsgClearFailInfiniteTower),
        Asked<OpenInfiniteTowerRequest, OpenInfiniteTowerResponse>(MsgOpenInfiniteTower),

        // The reverse story
        Asked<ReverseStoryInfoRequest, ReverseStoryInfoResponse>(MsgReverseStoryInfo),
        Asked<StartReverseStoryRequest, StartReverseStoryResponse>(MsgStartReverseStory),
        Asked<ClearReverseStoryRequest, ClearReverseStoryResponse>(MsgClearReverseStory),

        // Possession spirits
        Asked<PossessionInfoRequest, PossessionInfoResponse>(MsgPossessionInfo),
        Asked<PossessionHeroSummonMonsterRequest, PossessionHeroSummonMonsterResponse>(MsgPossessionHeroSummonMonster),
        Asked<PossessionHeroEquipMonsterRequest, PossessionHeroEquipMonsterResponse>(MsgPossessionHeroEquipMonster),
        Asked<PossessionMonsterPromotionRequest, PossessionMonsterPromotionResponse>(MsgPossessionMonsterPromotion),
        Asked<PossessionMonsterAwakeRequest, PossessionMonsterAwakeResponse>(MsgPossessionMonsterAwake),
        Asked<PossessionMonsterChangeEquipItemRequest, PossessionMonsterChangeEquipItemResponse>(MsgPossessionMonsterChangeEquipItem),

        // Day-of-week dungeons
        Asked<StartDailyInvasionRequest, StartDailyInvasionResponse>(MsgStartDailyInvasion),
        Asked<ClearDailyInvasionRequest, ClearDailyInvasionResponse>(MsgClearDailyInvasion),
        Asked<BuyDailyInvasionCountRequest, BuyDailyInvasionCountResponse>(MsgBuyDailyInvasionCount),

        // Followers
        Asked<SummonFollowerRequest, SummonFollowerResponse>(MsgSummonFollower),
        Asked<PromotionFollowerRequest, PromotionFollowerResponse>(MsgPromotionFollower),
        Asked<EquipFollowerRequest, EquipFollowerResponse>(MsgEquipFollower),
        Asked<SellSoulRequest, SellSoulResponse>(MsgSellSoul),
        Asked<ExtendRequestForFollowerListRequest, ExtendRequestForFollowerListResponse>(MsgExtendRequestForFollowerList),
        Asked<RenewalRequestForFollowerRequest, RenewalRequestForFollowerResponse>(MsgRenewalRequestForFollower),
        Asked<StartRequestForFollowerRequest, StartRequestForFollowerResponse>(MsgStartRequestForFollower),
        Asked<ClearRequestForFollowerRequest, ClearRequestForFollowerResponse>(MsgClearRequestForFollower),
        Asked<CancelRequestForFollowerRequest, CancelRequestForFollowerResponse>(MsgCancelRequestForFollower),

        // Time spent in the game
        Asked<AccessTimeUpdateRequest, AccessTimeUpdateResponse>(MsgAccessTimeUpdate),
        Asked<AccessTimeGetRewardRequest, AccessTimeGetRewardResponse>(MsgAccessTimeGetReward),

        // Skills
        Asked<SkillUpgradeRequest, SkillUpgradeResponse>(MsgSkillUpgrade),
        Asked<SkillInitializeRequest, SkillInitializeResponse>(MsgSkillInitialize),
        Asked<SkillTranscendRequest, SkillTranscendResponse>(MsgSkillTranscend),
        Asked<SkillEquipRequest, SkillEquipResponse>(MsgSkillEquip),
        Asked<SkillOpenRequest, SkillOpenResponse>(MsgSkillOpen),
        Asked<PatternSkillEnchantRequest, PatternSkillEnchantResponse>(MsgPatternSkillEnchant),
        Asked<PatternSkillEquipRequest, PatternSkillEquipResponse>(MsgPatternSkillEquip),
        Asked<PatternSkillBuyRequest, PatternSkillBuyResponse>(MsgPatternSkillBuy),

        // Quests and achievements
        Asked<CompleteQuestRequest, CompleteQuestResponse>(MsgCompleteQuest),
        Asked<CompleteAchieveRequest, CompleteAchieveResponse>(MsgCompleteAchieve),
        Asked<QuestRemainSecRequest, QuestRemainSecResponse>(MsgQuestRemainSec),

        // Failures, cheats
        Asked<CheatGameRequest, CheatGameResponse>(MsgCheatGame),
        Asked<ContentsClearFailRequest, ContentsClearFailResponse>(MsgContentsClearFail),
        Asked<FirstFailRewardRequest, FirstFailRewardResponse>(MsgFirstFailReward),

        // Mail, attendance
        Asked<MailBoxRequest, MailBoxResponse>(MsgGetMailList),
        Asked<ReceiveMailRequest, ReceiveMailResponse>(MsgReceiveMail),
        Asked<GetMailCountRequest, GetMailCountResponse>(MsgGetMailCount),
        Asked<AttendanceRequest, AttendanceResponse>(MsgAttendance),

        // Gacha
        Asked<GachaStoreRequest, GachaStoreResponse>(MsgGachaStore),
        Asked<GachaBlessRequest, GachaBlessResponse>(MsgGachaBless),
        Asked<GachaRewardGetRequest, GachaRewardGetResponse>(MsgGachaRewardGet),
        Asked<GachaBonusGetRequest, GachaBonusGetResponse>(MsgGachaBonusGet),

        // Shop
        Asked<EnterPurchaseShopRequest, EnterPurchaseShopResponse>(MsgEnterPurchaseShop),
        Asked<PurchaseShopRequest, PurchaseShopResponse>(MsgPurchaseShop),
        Asked<RequireSubscriptionProductReuqest, RequireSubscriptionProductResponse>(MsgRequireSubscriptionProduct),

        // Arena
        Asked<EnterBattleRequest, EnterBattleResponse>(MsgEnterBattle),
        Asked<RequireBattleInfoListRequest, RequireBattleInfoListResponse>(MsgRequireBattleInfoList),
        Asked<RequireDailyRewardRequest, RequireDailyRewardResponse>(MsgRequireDailyReward),
        Asked<RequireLeagueRewardRequest, RequireLeagueRewardResponse>(MsgRequireLeagueReward),
        Asked<PurchaseBattleTicketRequest, PurchaseBattleTicketResponse>(MsgPurchaseBattleTicket),
        Asked<StartDuelRequest, StartDuelResponse>(MsgStartDuel),
        Asked<EndDuelRequest, EndDuelResponse>(MsgEndDuel),

        // Storage and crafting
        Asked<SellStorageItemRequest, SellStorageItemResponse>(MsgSellStorageItem),
        Asked<SellStorageItemListRequest, SellStorageItemListResponse>(MsgSellStorageItemList),
        Asked<UseStorageItemRequest, UseStorageItemResponse>(MsgUseStorageItem),
        Asked<ManufactureLevelUpRequest, ManufactureLevelUpResponse>(MsgManufactureLevelUp),
        Asked<ManufactureItemRequest, ManufactureItemResponse>(MsgManufactureItem),

        // Tutorial
        Asked<TutorialClearListRequest, TutorialClearListResponse>(MsgTutorialClearList),
        Asked<TutorialClearRequest, TutorialClearResponse>(MsgTutorialClear),
        Asked<TutorialCheckMaterialRequest, TutorialCheckMaterialResponse>(MsgTutorialCheckMaterial),

        // Guild
        Asked<RecommendGuildRequest, RecommendGuildResponse>(MsgRecommendGuild),
        Asked<CreateGuildRequest, CreateGuildResponse>(MsgCreateGuild),
        Asked<JoinGuildRequest, JoinGuildResponse>(MsgJoinGuild),
        Asked<SearchGuildRequest, SearchGuildResponse>(MsgSearchGuild),
        Asked<GetMyGuildInfoRequest, GetMyGuildInfoResponse>(MsgGetMyGuildInfo),
        Asked<CancelJoinGuildRequest, CancelJoinGuildResponse>(MsgCancelJoinGuild),
        Asked<GetGuildMemberRequest, GetGuildMemeberResponse>(MsgGetGuildMemberInfo),
        Asked<GuildAttendanceReqeust, GuildAttendanceResponse>(MsgGuildAttendance),
        Asked<GetGuildAttendanceRewardRequest, GetGuildAttendanceRewardResponse>(MsgGetGuildAttendanceReward),
        Asked<GuildDonationRequest, GuildDonationResponse>(MsgGuildDonation),
        Asked<LeaveGuildRequest, LeaveGuildResponse>(MsgLeaveGuild),
        Asked<GuildPositionAssignmentRequest, GuildPositionAssignmentResponse>(MsgGuildPositionAssignment),
        Asked<KickGuildMemberRequest, KickGuildMemberResponse>(MsgKickGuildMember),
        Asked<ManagementJoinWaitingUserRequest, ManagementJoinWaitingUserResponse>(MsgManagementJoinWaitingUser),
        Asked<ModifyGuildSettingRequest, ModifyGuildSettingResponse>(MsgModifyGuildSetting),
        Asked<BreakGuildRequest, BreakGuildResponse>(MsgBreakGuild),
        Asked<GuildShopBuyCountRequest, GuildShopBuyCountResponse>(MsgGuildShopBuyCount),
        Asked<BuyGuildShopItemRequest, BuyGuildShopItemResponse>(MsgBuyGuildShopItem),

        // Codex
        Asked<GetCodexListRequest, GetCodexListResponse>(MsgGetCodexList),
        Asked<GetCodexRewardRequest, GetCodexRewardResponse>(MsgGetCodexReward),
        Asked<ItemEstimationRequest, ItemEstimationResponse>(MsgItemEstimation),
        Asked<GetItemEstimationInfoRequest, GetItemEstimationInfoResponse>(MsgGetItemEstimationInfo),
        Asked<GetCodexRewardInfoRequest, GetCodexRewardInfoResponse>(MsgGetCodexRewardInfo),
        Asked<GetMyItemEstimationInfoRequest, GetMyItemEstimationInfoResponse>(MsgGetMyItemEstimationInfo),

        // Friends
        Asked<FriendListRequest, FriendListResponse>(MsgFriendList),
        Asked<FriendRequestRequest, FriendRequestResponse>(MsgFriendRequest),
        Asked<FriendSendGoldRequest, FriendSendGoldResponse>(MsgFriendSendGold),
        Asked<FriendReceiveGoldRequest, FriendReceiveGoldResponse>(MsgFriendReceiveGold),
        Asked<FriendSearchRequest, FriendSearchResponse>(MsgFriendSearch),
        Asked<FriendUseFriendPointRequest, FriendUseFriendPointResponse>(MsgFriendUseFriendPoint),
        Asked<FriendLimitInfoRequest, FriendLimitInfoResponse>(MsgFriendLimitInfo),

        // Service
        Asked<CustomerCenterEmailRequest, CustomerCenterEmailResponse>(MsgCustomerCenterEmail),
        Told<ClientErrorTxtRequest>(MsgClientErrorTxt),

        // Rebirth, events
        Asked<RebirthRequest, RebirthResponse>(MsgRebirth),
        Asked<CompleteJourneyEventRequest, CompleteJourneyEventResponse>(MsgCompleteJourneyEvent),
        Asked<CompleteMainQuestRequest, CompleteMainQuestResponse>(MsgCompleteMainQuest),
        Asked<CompleteContentPlayEventRequest, CompleteContentPlayEventResponse>(MsgCompleteContentPlayEvent),

        // Linked accounts, coupons
        Asked<FindPlatformIdLinkedPlatformRequest, FindPlatformIdLinkedPlatformResponse>(MsgFindPlatformIdLinkedPlatform),
        Asked<WorldBossInviteOnRequest, WorldBossInviteOnResponse>(MsgWorldBossInviteOn),
        Asked<UseCouponRequest, UseCouponResponse>(MsgUseCoupon),
        Asked<LinkAccountRequest, LinkAccountResponse>(MsgLinkAccount),
        Asked<ChangeAccountRequest, ChangeAccountResponse>(MsgChangeAccount),

        // Comes without being asked for
        Pushed<BattleConditionResponse>(MsgBattleCondition));

    /// <summary>Messages of the chat link and the play link.</summary>
    public static IReadOnlyDictionary<MsgID, Message> Link { get; } = Table(
        // Chat
        Asked<TCPChattingLoginRequest, TCPChattingLoginResponse>(MsgTcpchattingLogin, "TcpChattingLogin"),
        Asked<PublicChatting, PublicChatting>(MsgPublicChatting, "PublicChatting"),
        Asked<PrivateChattingRequest, PrivateChattingResponse>(MsgPrivateChatting, "PrivateChatting"),
        Pushed<ItemDropMsg>(MsgItemDropMsg, "PickedUPItem"),
        Asked<ChattingChannelChange, ChattingChannelChange>(MsgChattingChannelChange, "ChattingChannelChange"),
        Told<ChattingChangeCharacter>(MsgChattingChangeCharacter),
        Pushed<DuplicatedLogin>(MsgTcppvpduplicatedLogin, "TcppvpduplicatedLogin"),
        Asked<GuildChatting, GuildChatting>(MsgGuildChatting, "GuildChatting"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildConnect, "GuildConnect"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildMasterAppointment, "GuildMasterAppointment"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildSubMasterAppointment, "GuildSubMasterAppointment"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildSubMasterDismissed, "GuildSubMasterDismissed"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildMemberExpelled, "GuildMemberExpelled"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildLeave, "GuildLeave"),
        Pushed<TCP_CH_GUILD_INTERACTION>(MsgGuildJoin, "GuildJoin"),
        Pushed<ChattingNotice>(MsgChattingNotice, "NoticeChatting"),
        Pushed<KickUser>(MsgKick, "KickUser"),
        Told<IOSPendingDelayRequest>(MsgIospendingDelay),
        Pushed<RefreshHotTimeBuffEventResponse>(MsgRefreshHotTimeBuffEvent, "RefreshHotTimeBuffEvent"),
        Asked<TCPChattingInviteToPartyRequest, TCPChattingInviteToPartyResponse>(MsgTcpchattingInviteToParty, "ResInviteToParty"),

        // Play: entering and matching
        Asked<PingRequest, PingResponse>(MsgTcpping, "ResTcpping"),
        Asked<TCPPVPLoginRequest, TCPPVPLoginResponse>(MsgTcppvplogin, "ResPvPLogin"),
        Asked<UDPPVPLoginRequest, UDPPVPLoginResponse>(MsgUdppvplogin, "ResUDPLogin"),
        Told<TCPPVPLogOutRequest>(MsgTcppvplogOut),
        Asked<TCPPVPMatchingRequest, TCPPVPMatchingResponse>(MsgTcppvpmatching, "ResPvPMatching"),
        Asked<TCPPVPGameRoomOutRequest, TCPPVPGameRoomOutResponse>(MsgTcppvpgameRoomOut, "ResPvPGameRoomOut"),
        Pushed<TCPPVPInvalidMatchCondition>(MsgTcppvpinvalidMatchCondition, "ResPvPInvaildMatchCondition"),
        Pushed<TCPPVPMatchingCompleteResponse>(MsgTcppvpmatchingComplete, "ResPvPMatchingComplete"),
        Told<TCPPVPMatchingResorceLoadEnd>(MsgTcppvpmatchingResorceLoadEnd),
        Pushed<TCPPVPMatchWaitSecResponse>(MsgTcppvpmatchWaitSec, "ResPvPMatchWaitSec"),
        Pushed<TCPPVPMatchLoadingStartResponse>(MsgTcppvpmatchLoadingStart, "ResPvPMatchLoadingStart"),
        Asked<TCPPVPMatchLoadingRequest, TCPPVPMatchLoadingResponse>(MsgTcppvpmatchLoading, "ResPvPMatchLoading"),
        Pushed<TCPPVPMatchSceneChangeResponse>(MsgTcppvpmatchSceneChange, "ResPvPMatchSceneChange"),
        Pushed<TCPPVPMatchStartResponse>(MsgTcppvpmatchStart, "ResPvPMatchStart"),
        Asked<TCPPVPMatchCancelRequest, TCPPVPMatchCancelResponse>(MsgTcppvpmatchCancel, "ResPvPMatchCancel"),
        Pushed<TCPPVPMatchResultResponse>(MsgTcppvpmatchResult, "ResPvPMatchResult"),
        Pushed<TCPPVPMatchEndResponse>(MsgTcppvpmatchEnd, "ResPvPMatchEnd"),
        Pushed<TCPPVPMatchRemainSecResponse>(MsgTcppvpmatchRemainSec, "ResPvPMatchRemainSec"),
        Pushed<TCPPVPUserRoomOut>(MsgTcppvpuserRoomOut, "ResPvPOtherPlayerRoomOut"),

        // Play: the fight
        Asked<TCPPvpRoomJoinRequest, TCPPvpRoomJoinResponse>(MsgTcppvpRoomJoin, "ResPvPRoomJoin"),
        Pushed<PVPRoomMove>(MsgTcppvproomMove, "ResPvPRoomMove"),
        Asked<PVPRoomMove, PVPRoomMove>(MsgUdppvproomMove, "ResPvPRoomMoveUDP"),
        Pushed<TCPPVPDeathResponse>(MsgTcppvpdeath, "ResPvPDeath"),
        Asked<TCPPVPStatus, TCPPVPStatus>(MsgTcppvpstatus, "ResPvPStatus"),
        Asked<TCPPVPAttackMissile, TCPPVPAttackMissile>(MsgTcppvpattackMissile, "ResPvPAttackMissile"),
        Asked<TCPPVPHitRequest, TCPPVPHitResponse>(MsgTcppvphit, "ResPvPHit"),
        Told<TCPPVPSkillReserve>(MsgTcppvpskillReserve),
        Pushed<TCPPVPCondition>(MsgTcppvpcondition, "ResPvPCondition"),
        Pushed<TCPPVPHeal>(MsgTcppvpheal, "ResPvPHeal"),
        Pushed<TCPPVPRegenBuffResponse>(MsgTcppvpregenBuff, "ResPvPRegenBuff"),
        Asked<TCPPVPGetBuffRequest, TCPPVPGetBuffResponse>(MsgTcppvPgetBuff, "ResPvPGetBuff"),
        Told<TCPPvPResetBlitzPointRequest>(MsgTcppvPresetBlitzPoint),
        Pushed<TCPPvPNotiRagePointResponse>(MsgTcppvPnotiRagePoint, "ResPvPNotiRagePoint"),
        Asked<PVPRoomMoveSub, PVPRoomMove>(MsgTcppvproomMoveSub, "ResPvPRoomMoveSub"),
        Told<CheatGameRequest>(MsgCheatGame),
        Pushed<TCPPvpServerChangeResponse>(MsgTcppvpServerChange, "ResPvpServerChange"),
        Pushed<BattleConditionResponse>(MsgBattleCondition, "ResPvPBattleCondition"),

        // Play: world boss
        Asked<TCPPvpCreatePartyRequest, TCPPvpCreatePartyResponse>(MsgTcppvpCreateParty, "ResPvPCreateParty"),
        Asked<TCPPvpFindPartyRequest, TCPPvpFindPartyResponse>(MsgTcppvpFindParty, "ResPvPFindParty"),
        Asked<TCPPvpJoinPartyRequest, TCPPvpJoinPartyResponse>(MsgTcppvpJoinParty, "ResPvPJoinParty"),
        Asked<TCPPvpLeavePartyRequest, TCPPvpLeavePartyResponse>(MsgTcppvpLeaveParty, "ResPvPLeaveParty"),
        Asked<TCPPvpAllowParticipatePartyRequest, TCPPvpAllowParticipatePartyResponse>(MsgTcppvpAllowParticipateParty, "ResPvPAllowParticipateParty"),
        Asked<PublicChatting, PublicChatting>(MsgTcppvpPartyChatting, "ResWorldBossChatting"),
        Asked<TCPPvpStartWorldBossRequest, TCPPvpStartWorldBossResponse>(MsgTcppvpStartWorldBoss, "ResPvPStartWorldBoss"),
        Pushed<TCPPvpWorldBossPhaseChangeResponse>(MsgTcppvpWorldBossPhaseChange, "ResPvPWorldBossPhaseChange"));

    /// <summary>
    /// A row for traffic in both directions, request class first. The type parameters are
    /// unconstrained and nothing ties them to the number, so the compiler accepts swapped or
    /// unrelated classes; the pairing rests on the row alone. Both may be the same class, as with
    /// PublicChatting. A handler left out becomes the name from WebHandler, in whichever table the
    /// row stands. The rows of Link spell theirs out because most differ from that rule:
    /// MsgTcppvphit has "ResPvPHit", where the fallback would give "ResTcppvphit". Forgetting the
    /// name there still compiles, but records another operation.
    /// </summary>
    static Message Asked<TRequest, TReply>(MsgID id, string? handler = null) =>
        new(id, typeof(TRequest), typeof(TReply), handler ?? WebHandler(id));

    /// <summary>
    /// A row for what the client sends without a reply. Reply and handler are null together, which
    /// is why there is no handler parameter and no fallback to WebHandler: a derived name would
    /// promise an operation for a reply that has no class. The same number can be Told in one table
    /// and Asked in the other. MsgCheatGame has CheatGameResponse and "ResCheatGame" in Web, while
    /// in Link both are null. If a server begins to answer such a message, its row has to become
    /// Asked, with a handler name if it stands in Link.
    /// </summary>
    static Message Told<TRequest>(MsgID id) => new(id, typeof(TRequest), null, null);

    /// <summary>
    /// A row for what a server sends unasked; the null request marks that the client has nothing to
    /// send under this number. The handler falls back as in Asked: MsgBattleCondition becomes
    /// "ResBattleCondition" in Web, where no name is given, and stays "ResPvPBattleCondition" in
    /// Link, where one is. Direction belongs to the number and not to the class: PVPRoomMove is
    /// only received under MsgTcppvproomMove, but both sent and received under MsgUdppvproomMove. A
    /// number that the client starts to send needs Asked instead, or its request class stays null.
    /// </summary>
    static Message Pushed<TReply>(MsgID id, string? handler = null) =>
        new(id, null, typeof(TReply), handler ?? WebHandler(id));

    /// <summary>
    /// Swaps the first three characters of the constant's name for "Res": MsgSellItem loses "Msg",
    /// leaves "SellItem" and gives "ResSellItem". The name comes from the number and not from the
    /// classes, so MsgGetMailList gives "ResGetMailList" although its reply is MailBoxResponse. The
    /// prefix is cut by length without being compared, so a constant used here has to begin with
    /// "Msg", or it loses three letters of its real name. The result is plain text: renaming a
    /// constant in MsgID changes the handler's name with it, and the compiler doesn't match that
    /// against any operation.
    /// </summary>
    static string WebHandler(MsgID id) => $"Res{id.ToString()["Msg".Length..]}";

    /// <summary>
    /// Turns the rows into a dictionary by number. The order of the rows has no effect on lookups,
    /// so the headings in the lists serve the reader only, and a row can move between groups
    /// freely. The params span lets the rows be written as plain arguments; a span can't be kept
    /// beyond the call, so the rows are copied into the dictionary as references here. This runs
    /// inside the static initializers of Web and Link, which go in the order of their declaration:
    /// a static field that this method or the row helpers came to use would have to be declared
    /// above Web to be set in time.
    /// </summary>
    static Dictionary<MsgID, Message> Table(params ReadOnlySpan<Message> messages)
    {
        // Each row adds exactly one entry or throws, so the number of rows is the final size, and
        // the dictionary never has to grow while it is filled.
        var table = new Dictionary<MsgID, Message>(messages.Length);
        // Add throws on a number that is already there, whereas the indexer would let the later
        // row silently replace the earlier one. So a row that was copied and still carries the old
        // number, say a second MsgSellItem, shows up at once. The exception leaves the static
        // initializer, so it reaches whoever first touches Messages as a
        // TypeInitializationException, and from then on neither table can be used, even if only
        // one holds the duplicate. The check covers one table at a time; the same number in Web
        // and Link is allowed.
        foreach (var message in messages)
            table.Add(message.Id, message);
        // The properties hand this out as IReadOnlyDictionary, so callers get lookups and no way
        // to add through that type. As no row is written after this point, several threads can
        // read a table at the same time without a lock. A number without a row isn't stored as an
        // empty message: TryGetValue returns false for it, and the indexer throws
        // KeyNotFoundException. Code that takes numbers from a connection therefore has to choose
        // between the two knowingly.
        return table;
    }
}
