/*
 * Declares the events that go from game code to the screens, each as a virtual method with an
 * empty body. A sender calls the matching operation on the proxy and the arguments reach the
 * overrides of the listeners; an event that a listener does not override does nothing there. So a
 * new event needs no change in existing listeners, while a changed name or parameter list touches
 * overrides and senders alike. Nothing is returned and no state is kept here: an event without
 * arguments only says that something happened, and the listener has to read the new values
 * elsewhere.
 */
using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using CommonOtherHeroInfoBase = OvrinCommon.CommonOtherHeroInfoBase;
using FriendInfo = OvrinCommon.FriendInfo;
using GUILD_JOIN_STATUS = OvrinCommon.GUILD_JOIN_STATUS;
using ItemEstimationInfo = OvrinCommon.ItemEstimationInfo;

namespace Game.App;

/// <summary>
/// Everything that the screens are told. A listener overrides what it cares about (see
/// <see cref="EventMessageHandler"/>). To send an event, call the operation of the same name on
/// <see cref="VezProxyManager.GetGameProxy"/>: the build writes it for each line below. [Sender] stands where the
/// sending one has another name.
/// </summary>
public abstract class EventMessage : Component
{
    // ---- Frame: language, authentication, the input-blocking panel, popups and scene loading

    public virtual void OnChangeLanguage() { }
    /// <summary>
    /// Carries no code, unlike OnRequestFailed, so a listener can react only to the fact itself.
    /// </summary>
    public virtual void OnAuthError() { }

    /// <summary>
    /// A request has ended without its result: refused with that code, or (Unknown) dropped, never answered or not
    /// understood. The player has been told, where there is something to tell. Whoever waits for a reply stops waiting.
    /// </summary>
    public virtual void OnRequestFailed(MsgID id, ErrorCode code) { }

    /// <summary>
    /// Sent as LockUI, so a search for the handler's name does not find the places that send it.
    /// Four bools stand side by side and the compiler can't notice two that are swapped: the order
    /// is active, view, loading icon, alpha.
    /// </summary>
    [Sender("LockUI")] public virtual void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha) { }
    /// <summary>
    /// What obj holds depends on the popup type and is checked by no compiler. A listener has to
    /// look at the type first, then test obj with a pattern such as "obj is RewardInfo reward",
    /// which also turns down null.
    /// </summary>
    public virtual void OnShowPopup(PopupUIType type, object? obj) { }
    /// <summary>
    /// An event apart from OnShowPopup, though the arguments are the same. An override of one does
    /// not hear the other, so a listener that has to know of every popup needs both.
    /// </summary>
    public virtual void OnShowHighPopup(PopupUIType type, object? obj) { }
    public virtual void OnStartSceneLoading(SceneType type, uint uContextID) { }
    /// <summary>
    /// Comes with the same two values as OnStartSceneLoading. A listener that began something there
    /// should compare both the type and the context ID before it ends it, since the type alone does
    /// not tell two loads of the same scene type apart.
    /// </summary>
    public virtual void OnSceneLoadComplate(SceneType type, uint uContextID) { }

    // ---- Game flow and start-up

    [Sender("GamePause")] public virtual void OnGamePause() { }
    /// <summary>
    /// The attribute fixes the name on the sending side. This method can be renamed together with
    /// its overrides while callers of GameResume stay as they are; an event without the attribute
    /// takes its senders along when it is renamed.
    /// </summary>
    [Sender("GameResume")] public virtual void OnGameResume() { }
    /// <summary>
    /// That the event arrives does not yet mean success: bClear has to be read, as the signature
    /// allows for false as well.
    /// </summary>
    [Sender("GameClear")] public virtual void OnGameClear(bool bClear) { }
    public virtual void OnRebirthPlayer() { }
    public virtual void OnRebindAttackButtonAnimator() { }
    public virtual void OnResRebirth() { }
    [Sender("ReStage")] public virtual void OnReStage() { }
    public virtual void OnReRaid() { }
    [Sender("NextStage")] public virtual void OnNextStage() { }
    [Sender("EndStage")] public virtual void OnEndStage(LobbyModeType toLobbyMode) { }
    public virtual void OnInputEscape() { }
    /// <summary>
    /// Brings only a serial ID, not the monster. A listener that needs the object has to look it
    /// up, whereas OnMobEnterDeadState and OnMobEnterEscapeState hand over the object itself.
    /// </summary>
    [Sender("CreateMonster")] public virtual void OnCreateMonster(long lSerialID) { }
    public virtual void OnResFirstFailReward() { }
    public virtual void OnShowSplashButton() { }
    /// <summary>
    /// Tells of one moment. A listener that comes to life later has missed it and can ask
    /// VezAssetBundleManager.IsPreloadComplete instead, which is true once the catalogue has been
    /// read and false again after ClearTiskelManagers.
    /// </summary>
    [Sender("AssetBundlePreloadComplate")] public virtual void OnAssetBundlePreloadComplate() { }
    [Sender("HideStaticPanel")] public virtual void OnHideStaticPanel() { }

    // ---- Battle screen: touch, skills and chain skills, HP and rage, tag partner, boss and monsters, PvP life bars,
    // combo, talk, buffs, combo and blitz stacks, arena timers, auto mode

    [Sender("FingerDown")] public virtual void OnFingerDown() { }
    [Sender("FingerUp")] public virtual void OnFingerUp() { }
    /// <summary>
    /// The slot is a plain int here and in the two icon events, but an ActiveSlotType in the lock
    /// events. A listener that keeps one table for all of them has to settle on one kind of key and
    /// convert the other.
    /// </summary>
    [Sender("Cooldown")] public virtual void OnCooldown(int iSlotID, float fCoolTime, bool bSpiritMob) { }
    public virtual void OnShowUnserviceabillitySkillMsg(string szMsg) { }
    public virtual void OnPossessionSkillLock(ActiveSlotType eSlot, bool bLock) { }
    public virtual void OnSkillLock(ActiveSlotType eSkillSlot, bool bLock) { }
    public virtual void OnUnLockTagMob(bool bUnLock) { }
    /// <summary>
    /// Both numbers are floats, the ratio before the time. Swapped, they would still compile, and a
    /// bar that expects a share of the whole would be given a time.
    /// </summary>
    [Sender("ChangeSkillData")] public virtual void OnChangeSkillData(ActiveSlotType eSkillSlot, float fCoolTimeRatio, float fCoolTime) { }
    [Sender("ThrowPlayerInfo")] public virtual void OnThrowPlayerInfo(CharacterAttribute info) { }
    public virtual void OnHeroTagCoolTime() { }
    /// <summary>
    /// Opens the chain skill's time; OnEndChainSkillTime closes it without arguments, so a listener
    /// has to remember which slot and skill it showed. The last two bools are easily confused: the
    /// first is about the player, the second about the changer player.
    /// </summary>
    public virtual void OnStartChainSkillTime(float fTime, bool bIsTag, ActiveSlotType eSkillType, uint uiNextSkillID,
        bool bPlayerLearnNextSkill, bool bChangerPlayerLearnNextSkill) { }
    /// <summary>
    /// Here bLastSkill comes before the skill type, while OnClickChainSkillEffect has it after the
    /// type. Check the order when arguments are carried over from one to the other.
    /// </summary>
    public virtual void OnStartChainSkillEffect(float fDuration, bool bLastSkill, ActiveSlotType eSkillType,
        bool bPlayerLearnNextSkill, bool bChangerPlayerLearnNextSkill) { }
    public virtual void OnClickChainSkillEffect(bool bIsTag, ActiveSlotType eSkillType, bool bLastSkill) { }
    public virtual void OnNextSkillLock(ActiveSlotType eSlotType, uint uNextSkillId, bool bLearnNextSkill) { }
    public virtual void OnEndChainSkillTime() { }
    public virtual void OnUnLockChaninSkill() { }
    public virtual void OnLockRageSkillIcon(bool bLock) { }
    public virtual void OnShowBossSkillUI(string szPanelName) { }
    public virtual void OnChangeSkillIcon(int iSlotID, SkillInfo info) { }
    /// <summary>
    /// Brings a path, not a picture. If the icon is loaded through
    /// VezAssetBundleManager.ResourcesLoad, an empty or unknown path gives null, so the listener
    /// has to decide what the slot shows then.
    /// </summary>
    public virtual void OnChangeSlotIcon(int iSlotID, string szIconPath) { }
    /// <summary>
    /// Both values come along, so that a bar can be set without knowing the former state: 30 of 120
    /// fills 30 / 120 = 0.25. With a maximum of 0 the float division does not throw but gives NaN
    /// or infinity, so a listener should test for that first.
    /// </summary>
    public virtual void OnChangePlayerHP(float value, float maxValue) { }
    public virtual void OnChangePlayerRageGauge(float fValue, float fMaxValue) { }
    /// <summary>
    /// HP comes as ints here but as floats in OnChangePlayerHP. A fill worked out from these two
    /// needs a cast first: 30 / 120 is 0 in whole numbers, and 0.25 only after one side is made a
    /// float.
    /// </summary>
    public virtual void OnInitPlayerUI(int iHp, int iMaxHP, float fRageRate) { }
    [Sender("InitTagUI")] public virtual void OnInitTagUI(CharacterConstant eInPlayerCharacterType) { }
    /// <summary>
    /// Both arguments have the same type, so only their order tells them apart: the previous
    /// character first, the incoming one second.
    /// </summary>
    public virtual void OnTagButtonIconChange(CharacterConstant ePrePlayerCharacterType, CharacterConstant eInPlayerCharacterType) { }
    [Sender("InitBossUI")] public virtual void OnInitBossUI(float maxHP) { }
    [Sender("ChangeBossHP")] public virtual void OnChangeBossHP(float value, float maxValue) { }
    [Sender("MobEnterDeadState")] public virtual void OnMobEnterDeadState(MonsterFsmLifeObject mob) { }
    [Sender("MobEnterEscapeState")] public virtual void OnMobEnterEscapeState(MonsterFsmLifeObject mob) { }
    public virtual void OnInitMobAliveTimeUI(float fAliveTime, float fAccumAliveTime) { }
    public virtual void OnInitRageModeTimeUI(float fRageTime, float fAccumRageTime) { }
    public virtual void OnHidePVPStartUI() { }
    public virtual void OnHidePVPLifeGaugeBar() { }
    public virtual void OnChangePVPPlayerHP(float value, float maxValue) { }
    public virtual void OnChangePVPBotEHP(float value, float maxValue) { }
    public virtual void OnChangeCombo() { }
    /// <summary>
    /// Has the number with it, while OnChangeCombo has none. A listener that overrides only
    /// OnChangeCombo has to get the count from somewhere else.
    /// </summary>
    [Sender("ShowCombo")] public virtual void OnShowCombo(int iCombo) { }
    [Sender("ShowMpRecovery")] public virtual void OnShowMpRecovery(int iMP) { }
    public virtual void OnComboEnd() { }
    public virtual void OnTransPlayer(uint uiPCID) { }
    [Sender("StartBossUIEvent")] public virtual void OnStartBossUIEvent() { }
    [Sender("StartBossUIName")] public virtual void OnStartBossUIName() { }
    [Sender("StartTalkUIEvent")] public virtual void OnStartTalkUIEvent() { }
    [Sender("EndTalkUIEvent")] public virtual void OnEndTalkUIEvent() { }
    public virtual void OnShowBuffMessage(string szMessage) { }
    public virtual void OnStartPlayerBuff(ConditionInfo info) { }
    /// <summary>
    /// The start brings a whole ConditionInfo, the end only a type. A listener therefore has to be
    /// able to find what it shows by ConditionType, and can't learn from this event which of two
    /// buffs of the same type has ended.
    /// </summary>
    public virtual void OnEndPlayerBuff(ConditionType buffType) { }
    /// <summary>
    /// Names no buff, so it concerns the whole display of the player's buffs. The three boss events
    /// below follow the same pattern, and a listener for one side does not hear the other.
    /// </summary>
    public virtual void OnResetPlayerBuff() { }
    public virtual void OnStartBossBuff(ConditionInfo info) { }
    public virtual void OnEndBossBuff(ConditionType buffType) { }
    public virtual void OnResetBossBuff() { }
    public virtual void OnClearComboStack(uint uiUnitID, int iComboStack) { }
    public virtual void OnChangeComboStack(int iComboStack) { }
    public virtual void OnShowComboStackString(uint uiCondition) { }
    public virtual void OnClearBlitzStack(int iBlitzStackMax, bool bClick) { }
    /// <summary>
    /// Carries an amount to add, not a total, so the listener has to keep its own count. With 2
    /// stacks shown and an argument of 1, it should show 3.
    /// </summary>
    public virtual void OnChangeBlitzStack(int iAddBlitzStack) { }
    /// <summary>
    /// The overload with the full state: from 2 of 5, one more stack is told here as 3 and 5, where
    /// the overload above would say 1. They are two separate events, and a listener that overrides
    /// just one misses what is sent through the other.
    /// </summary>
    public virtual void OnChangeBlitzStack(int iCurBlitzStack, int iBlitzStackMax) { }
    public virtual void OnSkillLockBlitzAttack(bool bLock) { }
    public virtual void UpdateArenaInGameRemainTime(int remainSec) { }
    /// <summary>
    /// The argument has the same name as in UpdateArenaInGameRemainTime, so tell the two clocks
    /// apart by the event and not by the argument. As whole seconds, 125 is shown as 2:05, from 125
    /// / 60 and 125 % 60.
    /// </summary>
    public virtual void UpdateArenaGamePlayingTime(int remainSec) { }
    [Sender("ShowMission")] public virtual void OnShowMission() { }
    public virtual void OnClickAutoMode(int iClickMode) { }
    public virtual void OnChangeAttackUIPanel(bool bSpiritMob) { }

    // ---- World-boss battle and further battle panels

    public virtual void OnInitWorldBossScene() { }
    /// <summary>
    /// The hero index says whose bar to change. OnChangeWordlBosPlayerHP has no index, so a
    /// listener that draws all bars needs a way of its own to know which one that event means.
    /// </summary>
    public virtual void OnChangeWorldBossPartyHP(long heroIdx, float value, float maxValue) { }
    public virtual void OnDisableWorldBossParty(long heroIdx, bool bDead) { }
    public virtual void OnChangeWordlBosPlayerHP(float value, float maxValue) { }
    /// <summary>
    /// A value type sent as object is boxed and can be taken out only as exactly the type that went
    /// in: a boxed int 3 cast to long throws. A pattern such as "oParam is int state" avoids the
    /// exception and also covers null.
    /// </summary>
    public virtual void OnButtonStateChange(object? oParam) { }
    public virtual void OnWorldBossTargetPlayer(long heroIdx) { }
    public virtual void OnSpawnGimmick(string szMsg) { }
    public virtual void OnTimeAttackUI(int _iTime) { }
    public virtual void OnDebuffPanelUI(object? _obj) { }

    // ---- Currency bar

    public virtual void OnSetActiveMoneyType(MoneyType moneyType) { }
    /// <summary>
    /// For two currencies at once. This is not the same as sending the overload with one type
    /// twice, as a listener may treat each call as the whole new choice.
    /// </summary>
    public virtual void OnSetActiveMoneyType(MoneyType moneyType_01, MoneyType moneyType_02) { }
    public virtual void OnSetActiveShopMoneyType(MoneyType moneyType, bool active) { }
    /// <summary>
    /// Takes no type, so it can't switch off one currency among several; for the shop,
    /// OnSetActiveShopMoneyType names the type together with an on or off flag.
    /// </summary>
    public virtual void OnSetInactiveMoneyType() { }

    // ---- Lobby: lobby mode, lobby characters, screen effects, title bar, cameras, sectors

    [Sender("GotoLobbyUI")] public virtual void OnGotoLobbyUI(LobbyModeType lobbyMode) { }
    [Sender("CreateLobbyCharacter")] public virtual void OnCreateLobbyCharacter() { }
    [Sender("LoadLobbyPlayer")] public virtual void OnLoadLobbyPlayer(uint uID, eLobbyPlayerFsm initState) { }
    /// <summary>
    /// The same arguments as OnLoadLobbyPlayer. The name promises no more than a start, so a sender
    /// should not count on the player being there when the call returns.
    /// </summary>
    [Sender("LoadLobbyPlayerAsync")] public virtual void OnLoadLobbyPlayerAsync(uint uID, eLobbyPlayerFsm initState) { }
    [Sender("ChangeLobbyCreature")] public virtual void OnChangeLobbyCreature() { }
    /// <summary>
    /// The two callbacks are not nullable, so a sender with nothing to do has to pass an empty
    /// action and not null. A listener has to call both, or whatever the sender put into the last
    /// one does not happen; if two listeners ran them, they would run twice.
    /// </summary>
    [Sender("ScreenEffect")] public virtual void OnScreenEffect(float duration, Action firstCall, Action lastCall) { }
    [Sender("ShowUITitle")] public virtual void OnShowUITitle(PopupUIType type, string stringTID) { }
    /// <summary>
    /// The sending name, InventoryCamTarget, differs by more than the missing "On". Search for both
    /// names before changing the event.
    /// </summary>
    [Sender("InventoryCamTarget")] public virtual void OnCamInvenTarget(ItemType type) { }
    [Sender("CamFreeTarget")] public virtual void OnCamFreeTarget() { }
    public virtual void OnPreSelectCharacter() { }
    public virtual void OnLobbyCharacterTag() { }
    public virtual void OnLobbyMainQuestBtnSet() { }
    public virtual void OnSetMultiSelectFilter() { }
    /// <summary>
    /// An IEnumerable may be a query that runs anew each time it is gone through. A listener that
    /// needs both the count and the items should call ToList once and work on that.
    /// </summary>
    public virtual void OnShowAddRewardItems(IEnumerable<RewardInfo> rewards) { }
    public virtual void OnChangeLobbySector(ELobbySectorType type, object? oParam) { }

    // ---- Chat

    public virtual void OnChatting_Reflash() { }
    public virtual void OnChattingChangePerantMenu(Transform transform) { }
    public virtual void OnChattingOnSetNickName(string nickName) { }
    public virtual void OnChattingOnDelNickName(string nickName) { }
    public virtual void OnChattingOnCheckNickName(string nickName) { }
    public virtual void OnChattingOnAddPrivateTalk(ChattingBase chatBase) { }
    public virtual void OnChattingOnAddSystemNotice(string notice) { }
    public virtual void OnChattingOnChangeChannel(int channel) { }
    public virtual void OnChattingBlockListRefresh() { }
    public virtual void OnChattingOnError(string errorText) { }
    public virtual void OnRefreshChannelLanguege() { }

    // ---- Help button, followers and possession spirits

    public virtual void OnActiveHelpButton(PopupUIType type) { }
    /// <summary>
    /// The events of this group take a FollowerData, while the result events further down take a
    /// Follower. The two are different types, so a handler written for one can't be reused for the
    /// other as it stands.
    /// </summary>
    public virtual void OnFollowerPromotion(FollowerData data) { }
    public virtual void OnFollowerPreview(FollowerData data) { }
    public virtual void OnFollowerSoulStoneSell(FollowerData data) { }
    public virtual void OnFollowerSoulStoneSellRefresh() { }
    public virtual void OnPossessionInitInfo() { }
    public virtual void OnPossessionInfoSetting(PossessionData data) { }
    public virtual void OnPossessionSummon(PossessionData data) { }
    public virtual void OnPossessionAwake(PossessionData data) { }
    public virtual void OnPossessionInventory(PossessionData data) { }
    public virtual void OnPossessionPromotion(PossessionData data) { }
    public virtual void OnPossessionAwakeSetTexture(PossessionData data, bool bSet) { }
    public virtual void OnHideFollowerInfo() { }
    public virtual void OnHidePossessionInfo() { }

    // ---- World map, tutorial prompts, loading progress, quests and achievements

    public virtual void OnRefreshWorldMap() { }
    public virtual void OnTutoForceShowStoryMode() { }
    public virtual void OnTutoForceShowLobbyHeroInfo() { }
    /// <summary>
    /// The signature does not say whether the share runs to 1 or to 100, so look at the sender
    /// before filling a bar with it. The end is told by OnHideLoadingProgress, not by a certain
    /// value here.
    /// </summary>
    public virtual void OnShowLoadingProgress(float fPer) { }
    public virtual void OnHideLoadingProgress() { }
    [Sender("QuestAccomplished")] public virtual void OnQuestAccomplished(Quest quest, bool bShowDialogImmediately) { }
    [Sender("AchieveAccomplished")] public virtual void OnAchieveAccomplished(Achieve achieve, bool bShowDialogImmediately) { }

    // ---- Shop, battle-hub rewards and goods

    public virtual void OnChangeShopToggle(ShopTapType shopType) { }
    /// <summary>
    /// Chosen by the type of the argument alone: a uint ends up here, a ShopTapType in the overload
    /// above. A cast at the sending side therefore changes which event is sent, and with it who
    /// hears it.
    /// </summary>
    public virtual void OnChangeShopToggle(uint shopId) { }
    public virtual void OnResPurchaseShop(ShopType shopType) { }
    public virtual void OnResEnterPurchaseShop(ShopType shopType) { }
    public virtual void OnResRequireSubscriptionProduct(uint shopProductTid) { }
    public virtual void OnShowDailyRewardMessage() { }
    public virtual void OnShowLeagueRewardMessage(BattleType type) { }
    public virtual void OnBattleEnter(BattleType type) { }
    public virtual void OnMatchComplate() { }
    public virtual void OnChangeCompletePopup() { }
    public virtual void OnReFreshBuyCountGoods(int SelectGoodsIdx, int BuyCount) { }
    public virtual void OnResNormalShopLimitInfo() { }

    // ---- Arena matching, loading and real-time matches

    public virtual void OnShowMatchingCount(int Sec) { }
    public virtual void OnChangeMatchingState() { }
    public virtual void SetArenaPvPMatchRemainSce(int sec) { }
    /// <summary>
    /// Completion has a flag of its own. Listeners should go by that and not compare the float with
    /// a final value, which rounding may keep it from reaching exactly.
    /// </summary>
    public virtual void OnArenaLoadingPercent(long heroIdx, float loadingPer, bool LoadingComplete) { }
    public virtual void CreateMatchingPlayer(object? oParam) { }
    public virtual void OnMatchingSectorFadeChange() { }
    public virtual void OnChangeUpdateRankerList(bool isDraging, int page) { }
    public virtual void OnActiveDeadPanel(bool isActive) { }
    /// <summary>
    /// Both are longs, the killer first. Swapped arguments compile and would turn the entry round.
    /// </summary>
    public virtual void OnAddKillLog(long iKillerIDX, long iDeaderIDX) { }
    public virtual void OnAddBuffLog(long iUserIdx, uint BuffTemplateIdx) { }
    public virtual void OnChangeDailyRewardSlider() { }
    public virtual void OnRefreshMatchButton() { }
    public virtual void OnResignPlayer(long resignPlayerIdx, int Team) { }
    public virtual void OnResignStage() { }
    public virtual void OnWaitForCreateCharacter() { }

    // ---- Lobby bottom menu and access rewards

    public virtual void OnOpenLobbyBottomMenu() { }
    public virtual void OnRefreshAccessReward(bool bIdle) { }
    public virtual void OnResetAccessReward() { }
    public virtual void OnActiveLobbyBottomGroupAnimator(bool bActive) { }

    // ---- Guild

    public virtual void OnResShowGuildUI() { }
    /// <summary>
    /// The sending operation takes its name from this spelling, letter by letter. To change it
    /// means changing the overrides and the calls in the same step.
    /// </summary>
    public virtual void OnSerachGuild(GuildData data) { }
    public virtual void OnRefreshGuild() { }
    /// <summary>
    /// Some events, such as this one and the next, do not begin with "On". Without [Sender] the
    /// operation has exactly the method's name, so no prefix may be added when calling it.
    /// </summary>
    public virtual void ExchangeGuildPopup() { }
    public virtual void ClearGuildList() { }
    public virtual void OnRequestJoinGuild(GUILD_JOIN_STATUS joinType, long lGuildIdx) { }
    public virtual void OnReceiveGuildMember() { }
    public virtual void OnLeaveGuild() { }
    public virtual void OnGuildAttendance(int iAttendanceState) { }
    public virtual void OnResGetMyGuildInfo() { }
    public virtual void RefreshDonation() { }
    public virtual void OnGuildWarLobby() { }
    public virtual void OnGuildMarkSetting(GuildMarkInfo markInfo) { }

    // ---- Rage-pattern skills and lobby information

    public virtual void OnEquipPatternSkill(RageSkill _skillData) { }
    public virtual void OnSetEquipPatternSkill(RageSkill _skillData) { }
    public virtual void OnUpgradePatternSkill(RageSkill _skillData) { }
    public virtual void OnPreviewPatternSkill(RageSkill _skillData) { }
    /// <summary>
    /// Sent with a flag in addition to the skill, so that one event serves a refresh after buying
    /// as well as any other; a listener that reacts only to a purchase has to test it.
    /// </summary>
    public virtual void OnRefreshPatternSkill(RageSkill _skillData, bool _bBuy) { }
    public virtual void OnLobbyInfoRefresh() { }

    // ---- Crafting

    public virtual void OnSelectManufactureItem(ProductionData data) { }
    public virtual void OnSelectManufactureEquipItemPreview(SelectItemData selectData) { }
    public virtual void OnUpdateManufactureLevel() { }
    public virtual void OnUpdateManufacture() { }
    public virtual void OnCloseItemMakeInfo() { }
    public virtual void OnShowManufacturEquipItemScroll(uint itemID) { }

    // ---- Item selection, enhancement, equipment and inventory

    public virtual void OnSelectItemPreview(SelectItemData selectData) { }
    [Sender("PreviewEquipItem")] public virtual void OnPreviewEquipItem(long itemID, InventoryType eInvenType) { }
    /// <summary>
    /// The selection events mostly carry the same SelectItemData, so the event chosen by the sender
    /// is what says which purpose the item was picked for. A screen that serves two purposes
    /// overrides both and can send them on to one method.
    /// </summary>
    public virtual void OnSelectStrengthenItem(SelectItemData selectData) { }
    public virtual void OnSelectUpgradeEquipMaterial(SelectItemData selectData) { }
    public virtual void OnSelectPromotionItem(SelectItemData selectData) { }
    /// <summary>
    /// Handler and sender have the same words in a different order, and both begin with "On". The
    /// sending one is OnSelectOptionChangeItem.
    /// </summary>
    [Sender("OnSelectOptionChangeItem")] public virtual void OnSelectChangeOptionItem(SelectItemData selectData) { }
    public virtual void OnSelectCombineItem(SelectItemData selectData) { }
    public virtual void OnSelectCombineEquipMaterial(SelectItemData _selectData) { }
    public virtual void OnSelectAwake(SelectItemData selectData) { }
    public virtual void OnSelectAwakeShift(SelectItemData selectData) { }
    public virtual void OnSelectCustomize(SelectItemData selectData) { }
    public virtual void OnSelectChangeColor(SelectItemData selectData) { }
    /// <summary>
    /// Takes the scroll item itself, unlike OnMultiSelectLock and the other selections, which take
    /// SelectItemData.
    /// </summary>
    public virtual void OnMultiSelect(BaseScrollItem selectItem) { }
    public virtual void OnMultiSelectLock(SelectItemData selectData) { }
    public virtual void OnUpdateStrengthen(bool isLevelUp) { }
    public virtual void OnResultStrengthen(long idx) { }
    public virtual void OnSelectComposeStone() { }
    public virtual void OnUpdatePromotion() { }
    public virtual void OnUpdateAwake() { }
    public virtual void OnUpdateAwakeShift() { }
    public virtual void OnUpdateCustomize() { }
    public virtual void OnUpdateChangeColor() { }
    /// <summary>
    /// Not to be confused with OnPromotionResult further down, which also has a count. Overriding
    /// the wrong one compiles and then simply stays silent.
    /// </summary>
    public virtual void OnResultPromotion(long idx) { }
    public virtual void OnResCombineItem(long idx, int count) { }
    public virtual void OnUpdateOptionChange() { }
    public virtual void OnRefreshLobbyHeroInfo() { }
    /// <summary>
    /// The type lets a listener alter the list. One that wants to sort or remove should do so on a
    /// copy, as others may be reading the same list.
    /// </summary>
    public virtual void OnEquipUpdate(List<long> itemList) { }
    public virtual void OnEquipUpgrade(bool isLevelUp) { }
    public virtual void OnPresetChange() { }
    public virtual void OnShowSellCount(long idx) { }
    public virtual void OnShowUseCount(long idx) { }
    public virtual void OnSellUpdate() { }
    public virtual void OnDisassembleUpdate() { }
    public virtual void OnMultiLockUpdate() { }
    public virtual void OnResExpandInventory() { }

    // ---- Cores, the lobby hero and follower dispatch

    public virtual void OnCoreEnchantResult(Core data, ResultFlag resultFlag) { }
    public virtual void OnCoreStoneComposeResult(int stoneID, int stoneCount) { }
    public virtual void OnClickNothing() { }
    /// <summary>
    /// The state says how to read oParam, which may be null. As with every object argument, sender
    /// and listener have to agree on the type by themselves.
    /// </summary>
    [Sender("FsmInputLobbyPlayer")] public virtual void OnFsmInputLobbyPlayer(eLobbyPlayerFsm inState, object? oParam) { }
    public virtual void OnRefreshRequestFollower() { }
    public virtual void OnRequestFollowerRefreshUpdate() { }
    public virtual void OnSelectFollowerRequest(SelectItemData selectData) { }
    public virtual void OnClearRequestFollower() { }
    public virtual void OnTimesUpRequstForFollower(long requestForFollowerIdx) { }
    public virtual void OnFollowerRootInfo(ProductionEntityBase entity) { }
    public virtual void OnMultiLockHide() { }

    // ---- Daily popup, help pages, storage, item estimation, missions, content events and main quest

    public virtual void OnRefreshPopupDaily() { }
    public virtual void OnShowHelpPage(HelpSub subType) { }
    public virtual void OnResUseStorageItem() { }
    public virtual void OnRefreshEstimationInfo(ItemEstimationInfo estimationInfo) { }
    public virtual void OnRefreshUIEffect() { }
    public virtual void OnRefreshLobbyDailyMission() { }
    public virtual void OnResCompleteContentPlayEvent(uint id) { }
    public virtual void OnResCompleteJourneyEvent() { }
    public virtual void OnResCompleteMainQuest() { }
    public virtual void OnTargetStoryInfo(uint id) { }
    public virtual void OnTargetZarnInfo(MainQuestData _data) { }
    public virtual void OnResAccessTimeGetReward() { }

    // ---- World-boss lobby and parties, infinite tower, PvP link

    public virtual void CreateWorldBossPlayer(object? oParam) { }
    public virtual void OnUpdateWorldBossTime() { }
    public virtual void OnCloseWorldBossTime() { }
    public virtual void OnShowWorldBossRewardMessage(List<RewardInfo> rewardList) { }
    public virtual void OnJoinWorldBossParty() { }
    public virtual void OnResStartGame(object? _obj) { }
    public virtual void OnRefreshInfiniteTower(object? _obj) { }
    public virtual void OnRequestFindParty(bool IsFindFail) { }
    public virtual void OnResPvpLogin() { }
    public virtual void ResStartWorldBoss() { }
    public virtual void OnLeaveWorldBossParty() { }
    public virtual void OnOpenWorldBoss() { }

    // ---- Runes and inventory pages

    public virtual void OnSelectRuneSlot(int slotIndex) { }
    public virtual void OnUpdateRunePage() { }
    public virtual void OnShowRunePage(uint uRunePage) { }
    public virtual void OnShowRuneEquipEnabe(long lRuneIdx) { }
    /// <summary>
    /// Vector3 is the one from System.Numerics, which is what the first using is for. It is a
    /// struct, so the listener gets the position as it was when sent and does not follow anything
    /// that moves later.
    /// </summary>
    public virtual void OnRuneEquipEffect(Vector3 vPos) { }
    public virtual void OnInvenBtnsSetActive(bool isActive) { }
    public virtual void OnResultRune_Compose(long lRuneIdx) { }
    public virtual void OnResultRune_promotion(long lRuneIdx) { }
    public virtual void OnRuneUpgrade(bool bUpgrade) { }
    public virtual void OnCorePageLock(bool bLock) { }
    public virtual void OnPossessionPageLock(bool bLock) { }

    // ---- Mail and friends

    public virtual void OnResGetMailCount(int count) { }
    public virtual void OnReceivePost(List<RewardInfo> postList) { }
    /// <summary>
    /// Brings no mail, in contrast to OnReceivePost with its list and OnResGetMailCount with its
    /// number. The listener has to fetch the list from where it is kept.
    /// </summary>
    public virtual void OnResGetMailList() { }
    public virtual void OnFriendRefresh() { }
    /// <summary>
    /// The overload for a single category. A screen that shows friends has to override both, since
    /// the one without arguments does not lead here by itself.
    /// </summary>
    public virtual void OnFriendRefresh(int categoryNum) { }
    public virtual void OnResFriendSearch(FriendSearchRequest req, FriendSearchResponse res) { }
    public virtual void OnFriendScrollSort(FriendSortType sortType) { }
    /// <summary>
    /// One reply can hold both outcomes: of 5 requests, 3 may be in the first list and 2 in the
    /// second. So a listener should go through both and not take a filled success list as a sign
    /// that nothing failed.
    /// </summary>
    public virtual void OnResResultFriend(List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType) { }
    public virtual void OnFriendSend(List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList, int friendPoint) { }
    public virtual void OnFriendTake(List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList,
        int reqListCount, int receiveGold) { }
    public virtual void OnFriendPoint(int value) { }
    public virtual void OnFriendSendAll() { }
    public virtual void OnFriendTakeAll() { }
    public virtual void OnFriendRejectionAll() { }
    public virtual void OnFriendAcceptAll() { }
    public virtual void OnFriendCancelAll() { }
    public virtual void OnFriendRequestAll() { }
    /// <summary>
    /// A double, while other times here are floats or ints. Keep it as one: in a float, a value
    /// around 1.7 billion could be held only in steps of 128.
    /// </summary>
    public virtual void OnResFriendLimitInfo(double receiveTime) { }

    // ---- Notifications, badges and hot time

    [Sender("NotificationAdd")] public virtual void OnNotificationAdd(NotificationData noti) { }
    /// <summary>
    /// Adding brings the whole NotificationData, removing only its type. A listener that holds
    /// several of one type can't tell from this which of them is meant.
    /// </summary>
    [Sender("NotificationRemove")] public virtual void OnNotificationRemove(NoticeType type) { }
    public virtual void OnRefreshBadge() { }
    public virtual void OnRefreshBadgeAddress(string address) { }
    [Sender("HotTimeStart")] public virtual void OnHotTimeStart(HotTimeEvent ev) { }
    [Sender("HotTimeEnd")] public virtual void OnHotTimeEnd(HotTimeEvent ev) { }

    // ---- Summon and promotion results, gacha

    public virtual void OnResultFollowPromotion(Follower data) { }
    /// <summary>
    /// Takes the Follower itself and shares its signature with the promotion event above. A common
    /// method for both has to be told by its caller which of the two it was.
    /// </summary>
    public virtual void OnResultFollowSummon(Follower data) { }
    public virtual void OnResultPossessionPromotion(Possession data) { }
    public virtual void OnResultPossessionSummon(Possession data) { }
    public virtual void OnResultPossessionAwake(Possession data) { }
    public virtual void OnResGachaStore() { }
    public virtual void OnResGachaBless() { }
    public virtual void OnResGachaRewardGet() { }
    public virtual void OnResultGachaGradeData(List<int> gradeList) { }
    public virtual void OnResultGachaBonusRewardData() { }
    public virtual void OnRefreshGachaTime() { }
    public virtual void OnCloseGachResult() { }

    // ---- Toasts, accounts, item results, currency and heroes

    [Sender("ShowToast")] public virtual void OnShowToast(string szToastText) { }
    [Sender("NextPanel")] public virtual void OnNextPanel() { }
    public virtual void OnResLinkAccount(LinkAccountData data) { }
    public virtual void OnResChangeAccount(LinkAccountData data) { }
    public virtual void OnSeletAccountData(bool bCurrentAccountData) { }
    /// <summary>
    /// The sender is OnResSellItem, so the "Res" is found only on the sending side; OnChangeOption,
    /// OnCreateHero and OnChangeActiveHero are built the same way.
    /// </summary>
    [Sender("OnResSellItem")] public virtual void OnSellItem() { }
    public virtual void OnDecompositionItem() { }
    public virtual void OnPromotionResult(long lItemIDX, int count) { }
    public virtual void OnCombineResult(long itemIDX, int count) { }
    [Sender("OnResChangeOption")] public virtual void OnChangeOption() { }
    public virtual void OnRefreshMoney() { }
    [Sender("OnResCreateHero")] public virtual void OnCreateHero() { }
    [Sender("OnResChangeActiveHero")] public virtual void OnChangeActiveHero() { }
    public virtual void DuplicatedNickname() { }

    // ---- Content play replies: story, Zarn, raids, day-of-week dungeons, attendance

    public virtual void OnResStartScenario(uint uStageID) { }
    public virtual void OnResClearScenario(StoryContentsResult resultData) { }
    public virtual void OnRefreshReverseStory() { }
    public virtual void OnResStartReverseStory(uint uStageID) { }
    public virtual void OnTalkEscape() { }
    public virtual void OnResStartZarn(ZarnStageContext context) { }
    public virtual void OnResClearZarn(ZarnContentsResult resultData) { }
    public virtual void OnResOpenOvrinBox(OvrinBox ovrinBox) { }
    /// <summary>
    /// Three different types, so here the compiler does catch arguments in the wrong order. All
    /// three are needed to find the reward's place on a screen that shows more than one category,
    /// level or mode.
    /// </summary>
    public virtual void OnResZarnStarReward(ZarnCategory category, ZarnLevel level, ModeType mode) { }
    public virtual void OnClickRaidStage(uint uGroupID) { }
    public virtual void OnRetryRaidStage() { }
    public virtual void OnResClearRaid(RaidContentsResult resultInfo) { }
    public virtual void OnPlayRaid(uint uRaidID) { }
    public virtual void OnShowRaidList() { }
    public virtual void OnRefrashRaid() { }
    public virtual void OnShowRaidMissionReward(uint uRaidGroupId) { }
    public virtual void OnResRaidMissionReward(uint raidId, uint missionId) { }
    public virtual void OnResRaidRepeatCountReward(uint raidId) { }
    public virtual void OnPlayDaily(uint uDailyID) { }
    public virtual void OnResStartDaily(uint uDailyID) { }
    public virtual void OnResClearDaily(List<RewardInfo> rewardList) { }
    public virtual void OnResAttendance(long attendaceIDX) { }
    /// <summary>
    /// Failure has an event of its own here, without a reason. A listener that waits for
    /// OnResAttendance has to end its waiting on this one too.
    /// </summary>
    public virtual void OnResAttendanceFaild() { }

    // ---- Notices, war points, skills, achievements, quests and codex

    public virtual void OnShowSystemNotice(string text) { }
    /// <summary>
    /// The argument is called text but is a whole ChattingBase, not a string as in
    /// OnShowSystemNotice, so the listener has to take from it what it wants to show.
    /// </summary>
    public virtual void OnShowPickUpNotice(ChattingBase text) { }
    public virtual void OnRememverWarPoint(int warPoint) { }
    public virtual void OnShowChangeWarPoint() { }
    /// <summary>
    /// Character type and passive subtype are both plain ints next to each other, in that order.
    /// The upgrade, transcend and open events share this signature; OnResSkillEquip brings a list
    /// instead, as one change can concern several skills.
    /// </summary>
    public virtual void OnResSkillUpgrade(int chrType, int passiveSubType, ISkillEntity skillData) { }
    public virtual void OnResSkillInitialize() { }
    public virtual void OnResSkillTranscend(int chrType, int passiveSubType, ISkillEntity skillData) { }
    public virtual void OnResSkillEquip(List<ISkillEntity> updateskillList) { }
    public virtual void OnResSkillOpen(int chrType, int passiveSubType, ISkillEntity skillData) { }
    public virtual void OnResCompleteAchieve(List<RewardInfo> rewards) { }
    /// <summary>
    /// The quest may be null while the rewards still arrive. A listener has to test it before
    /// reading from it, and should show the rewards either way.
    /// </summary>
    public virtual void OnResCompleteQuest(Quest? quest, List<RewardInfo> rewards) { }
    public virtual void OnResQuestRemainSec() { }
    public virtual void OnResGetCodexRewardInfo() { }
    public virtual void OnResGetCodexReward(CodexType eCodex, GradeType eGrade, int order) { }

    // ---- What the model and the tables have to tell the player

    public virtual void OnAnnounce(string text, string iconPath) { }
    /// <summary>
    /// Takes the ID of a text, which the listener has to look up, and the seconds it is meant for.
    /// OnAnnounce and OnObjection bring the finished text and must not be looked up again.
    /// </summary>
    public virtual void OnRemark(uint textId, float seconds) { }
    public virtual void OnObjection(string text) { }
    public virtual void OnTablesFailed() { }

    // ---- Other replies, movies and timers

    public virtual void OnResCheatGame() { }
    public virtual void UpdateDailyReward() { }
    public virtual void OnPlayTutorialEndMovie() { }
    /// <summary>
    /// Brings a file name, which VezAssetBundleManager.GetVideoUrl can turn into what a MoviePlayer
    /// takes: "intro.mp4" becomes the movie folder followed by "intro". It gives "" if the movie is
    /// not here, so test for that before playing.
    /// </summary>
    public virtual void OnPlayMovie(string szFileName) { }
    public virtual void OnResEndDuel() { }
    public virtual void OnResPvPMatchResult() { }
    public virtual void OnResRequireDailyReward(BattleType type) { }
    /// <summary>
    /// Names the product whose time is up, so a listener that shows several can update just that
    /// one.
    /// </summary>
    public virtual void OnTimesUpSubscriptionProductAcquisition(uint shopProductId) { }
}
