using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// The lobby, to which every content returns. It opens what that content, the tutorial or the day has in store.
/// </summary>
public sealed partial class LobbyScene : BaseScene
{
    const uint DrawnRewards = 208000028;

    // One of each folder brings the pages that all of it share.
    static readonly string[] icons = ["UI/ItemIcon/All_Deco_Set1", "UI/SkillIcon/Passive_Attack"];

    // One of each folder of the hero's page, which nobody has open yet.
    static readonly string[] companions = ["UI/Character/Spirit_1_B", "UI/Character/Follower_1_B"];

    // What a player opens most.
    static readonly PopupUIType[] screens =
    [
        PopupUIType.LobbyHeroInventory, PopupUIType.LobbyHeroCostume, PopupUIType.LobbySkillUI, PopupUIType.LobbyRuneInventory,
        PopupUIType.LobbyWorldUI, PopupUIType.LobbyChallengeUI, PopupUIType.LobbyGuildPopupUI,
        PopupUIType.LobbyAttendanceDayPopupUI, PopupUIType.LobbyPromotionResultPopupUI,
    ];

    /// <summary>The kinds of notices that wait for the lobby, in the order in which it shows them.</summary>
    internal static readonly PopupUIType[] Notices =
        [PopupUIType.MsgOpenGet, PopupUIType.MsgConfirm, PopupUIType.MsgSystem];

    bool isSeen;

    /// <summary>The player has yet to confirm what the last battle has brought: new skills, new places.</summary>
    public bool IsTellingGains =>
        isSeen ? Screens.HasMessages(PopupUIType.MsgOpenGet) : Screens.HasReservedMessages(PopupUIType.MsgOpenGet);

    public override SceneType GetSceneType() => SceneType.LobbyScene;

    public override void InitSessionCheck() => VezSessionManager.Instance.StartSessionCheck();

    public override IEnumerator PrepareSceneResource() => Preloading.InTurn(
    [
        Actors.PreloadPCResources((uint)MyHero.hero_id, isLobby: true),
        Actors.PreloadPCResources(MyHero.CreatureId, isLobby: true),
        .. icons.Select(path => Preloading.Of<Sprite>(path)),
        .. screens.Select(UtilPopupUI.GetResourcesName)
            .Append(UtilPopupUI.GetResourcesName(PopupUIType.GachaResultPopupUI))
            .Append(FsmLobbyGacha.Template)
            .Append(VezSoundManager.GetAdditionalPrefabNname(GetSceneType()))
            .Select(path => Preloading.Of<GameObject>(path)),
    ]);

    public override void InitScene()
    {
        m_cContentFunction = new LobbyFunction();
        VezCameraManager.Instance.CreateLobbyMainCamera();
        if (!VezObjectManager.Instance.CreateLobbyWorld())
            VezLogManager.Error("Failed to create world");
        VezRendererManager.Instance.RefreshEnvironment();
        if (Bus is { } events)
        {
            events.CreateLobbyCharacter();
            Actors.SetVisibleSpirit(GameData.IsGetSpiritInLobby());
            events.ChangeLobbySector(ELobbySectorType.LoopBG);
            events.GotoLobbyUI(VezGameSystem.Instance.LobbyMode);
        }
        VezSoundManager.Instance.OnInitScene(GetSceneType());
        VezSoundManager.Instance.ChangeBGM("Lobby");
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.LOBBY, false);
        World.Current.Service<Drawing>().WarmUp(); // for weather that comes later
        Screens.ClearPreviousUI(OnGameStart);
        RepairTutorial();
        StartTutorials();
        Now.PVPOpponentHero = null;
        if (Screens.GetPopupTitleInfoUI() is { } titleBar)
        {
            titleBar.SetActiveTopRight(true, false);
            titleBar.SetActiveTopWorldBossUi(false);
        }
        if (MyHero.IsJoinGuild())
            Web?.ReqGetMyGuildInfo(false);
    }

    /// <summary>Tells and offers what has waited until the lobby is seen.</summary>
    void OnGameStart()
    {
        isSeen = true;
        VezAssetBundleManager.Instance.StartRoutine(Preloading.AtOnce<Sprite>(companions));
        m_cContentFunction!.OnGameStart();
        StartTutorialsInSight();
        var system = VezGameSystem.Instance;
        if (system.LobbyMode == LobbyModeType.NONE)
            ShowNews();
        if (!Now.ZarnRewardSummary.IsEmpty() && !Tutorials.IsTutorialOngoing())
            Bus?.ShowHighPopupUI(PopupUIType.LobbyZarnRewardSummaryUI);
        if (system.LobbyMode != LobbyModeType.MODE_PVP)
            system.LobbyMode = LobbyModeType.NONE;

        if (MyHero.HaveGachaToTake)
            Screens.ReserveMessage(new ConfirmMessageDialog
            {
                message = TemplateExtension.GetText(DrawnRewards),
                confirmText = TemplateExtension.GetText(Texts.Ok),
                confirmAction = () => Bus?.ShowPopupUI(PopupUIType.LobbyGachaUI),
            });
        Now.isRemainStart_Stamina = Now.isRemainStart_DailyTicket = true;
        VezTimeManager.Instance.AddTicketRemainTimer(MyHero.UpdateStamina);
        VezTimeManager.Instance.AddTicketRemainTimer(MyHero.UpdateDailyInvasionTicket);
        VezTimeManager.Instance.AddChattingProhibitionTimer(MyHero.UpdateChattingProhition);
        foreach (var kind in Notices)
            Screens.FlushReservedMessages(kind);
    }

    /// <summary>
    /// Once the first lessons are over, the offers for newcomers; when those have been seen, the reward of each day.
    /// </summary>
    static void ShowNews()
    {
        if (Tutorials.IsTutorialOngoing())
            return;
        if (VezDataManager.Option.FirstLobby)
        {
            if (VezDataManager.User.GetAttendance_Month() is { EndAttendance: false, AttendanceResetTimeSec: <= 0 } month)
                AttendanceDayPopupUI.Open(month.AttendanceIdx);
        }
        else if (Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Force) && Now.SetFirstOpenBannerData())
        {
            Now.IsNormalShopOpenByBanner = true;
            Web?.ReqEnterPurchaseNormalShop();
        }
    }

    // ---- Those who stand in the lobby

    static LobbyPlayerLifeObject? Hero => Actors.GetHeroScript<LobbyPlayerLifeObject>();
    static LobbyPlayerLifeObject? Spirit => Actors.GetSpiritScript<LobbyPlayerLifeObject>();
    static LobbyPlayerLifeObject? Follower => Actors.GetFollowerScript<LobbyPlayerLifeObject>();

    /// <summary>A touch beside everything: they walk on, or they stop.</summary>
    public override void OnClickNothing()
    {
        if (Hero is not { } hero || Spirit is not { } spirit)
            return;
        if (IsIdle(hero) && IsIdle(spirit))
            SendToAll(eLobbyPlayerFsm.Walk, null);
        else if (hero.GetCurrentStateType() == eLobbyPlayerFsm.Walk
            && spirit.GetCurrentStateType() == eLobbyPlayerFsm.Walk)
            SendToAll(eLobbyPlayerFsm.WalkEnd, null);

        static bool IsIdle(LobbyPlayerLifeObject one) =>
            one.GetCurrentStateType() is eLobbyPlayerFsm.NIdle or eLobbyPlayerFsm.BIdle;
    }

    public override void OnFsmInputLobbyPlayer(eLobbyPlayerFsm inState, object? oParam)
    {
        if (Hero != null && Spirit != null)
            SendToAll(inState, oParam);
    }

    /// <summary>Sends hero and spirit an input, but not before they have finished coming in.</summary>
    public IEnumerator CoWaitTagEnd(eLobbyPlayerFsm inState, object? oParam)
    {
        while (Hero?.GetCurrentStateType() == eLobbyPlayerFsm.Tag
            || Spirit?.GetCurrentStateType() == eLobbyPlayerFsm.Tag)
            yield return null;
        Hero?.SetFsmInputMsg(inState, oParam);
        Spirit?.SetFsmInputMsg(inState, oParam);
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgRefreshGoods)
            MyHero.RetryRefills();
        else if (id == MsgID.MsgEnterPurchaseShop) // the next way there may begin at another button
        {
            Now.IsNormalShopOpenByBanner = false;
            Now.IsEventOpenByBanner = false;
            Now.MoveNormalShopTabType = ShopTapType.NONE;
            MyHero.IsSpecialShopNotEnoughMoney = false;
        }
    }

    /// <summary>A new day: what guild and friends offer each day is there again.</summary>
    public override void OnResQuestRemainSec() => AskForCompany();

    static void AskForCompany()
    {
        if (MyHero.IsJoinGuild())
            Web?.ReqGetMyGuildInfo(false);
        Web?.CheckFriends();
    }

    /// <summary>Mail, guild and friends are each hero's own.</summary>
    public override void OnChangeActiveHero()
    {
        Actors.RemovePreLoadAnimationClip();
        Web?.ReqGetMailCount();
        AskForCompany();
    }

    static void SendToAll(eLobbyPlayerFsm input, object? oParam)
    {
        Hero?.SetFsmInputMsg(input, oParam);
        Spirit?.SetFsmInputMsg(input, oParam);
        Follower?.SetFsmInputMsg(input, oParam);
    }

    // ---- What the hero wears. The screen that has asked for a change may be closed when the answer comes.

    public override void OnEquipUpdate(List<long> itemList) => Actors.DressHero();

    public override void OnPresetChange() => Actors.DressHero();

    public override void OnUpdatePromotion() => Actors.DressHero();

    public override void OnUpdateCustomize() => Actors.DressHero();

    public override void OnUpdateChangeColor() => Actors.DressHero();
}
