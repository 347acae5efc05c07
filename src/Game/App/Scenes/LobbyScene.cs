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

/// <summary>The lobby, to which every content returns. It opens what that content, the tutorial or the day has in store.</summary>
public sealed partial class LobbyScene : BaseScene
{
    const uint DrawnRewards = 208000028;

    // One of each folder brings the pages that all of it share.
    static readonly string[] icons = ["UI/ItemIcon/All_Deco_Set1", "UI/SkillIcon/Passive_Attack"];

    // The same for the hero's page, which nobody has open yet.
    static readonly string[] companions = ["UI/Character/Spirit_1_B", "UI/Character/Follower_1_B"];

    // What a player opens most.
    static readonly PopupUIType[] screens =
    [
        PopupUIType.LobbyHeroInventory, PopupUIType.LobbyHeroCostume, PopupUIType.LobbySkillUI, PopupUIType.LobbyRuneInventory, PopupUIType.LobbyWorldUI,
        PopupUIType.LobbyGuildPopupUI, PopupUIType.LobbyAttendanceDayPopupUI, PopupUIType.LobbyPromotionResultPopupUI,
    ];

    bool isSeen;

    /// <summary>The player has yet to confirm what the last battle has brought: new skills, new places.</summary>
    public bool IsTellingGains =>
        isSeen ? VezUIManager.Instance.HasMessages(PopupUIType.MsgOpenGet) : VezUIManager.Instance.HasReservedMessages(PopupUIType.MsgOpenGet);

    public override SceneType GetSceneType() => SceneType.LobbyScene;

    public override void InitSessionCheck() => VezSessionManager.Instance.StartSessionCheck();

    public override IEnumerator PrepareSceneResource() => Preloading.InTurn(
    [
        VezPlayerManager.Instance.PreloadPCResources((uint)VezDataManager.Hero.hero_id, isLobby: true),
        VezPlayerManager.Instance.PreloadPCResources(VezDataManager.Hero.CreatureId, isLobby: true),
        .. icons.Select(path => Preloading.Of<Sprite>(path)),
        .. screens.Select(UtilPopupUI.GetResourcesName)
            .Concat([FsmLobbyGacha.Template, UtilPopupUI.GetResourcesName(PopupUIType.GachaResultPopupUI), VezSoundManager.GetAdditionalPrefabNname(GetSceneType())])
            .Select(path => Preloading.Of<GameObject>(path)),
    ]);

    public override void InitScene()
    {
        m_cContentFunction = new LobbyFunction();
        VezCameraManager.Instance.CreateLobbyMainCamera();
        if (!VezObjectManager.Instance.CreateLobbyWorld())
            VezLogManager.Error("Failed to create world");
        VezRendererManager.Instance.RefreshEnvironment();
        if (VezProxyManager.GetGameProxy() is { } events)
        {
            events.CreateLobbyCharacter();
            VezPlayerManager.Instance.SetVisibleSpirit(GameData.IsGetSpiritInLobby());
            events.ChangeLobbySector(ELobbySectorType.LoopBG);
            events.GotoLobbyUI(VezGameSystem.Instance.LobbyMode);
        }
        VezSoundManager.Instance.OnInitScene(GetSceneType());
        VezSoundManager.Instance.ChangeBGM("Lobby");
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.LOBBY, false);
        World.Current.Service<Drawing>().WarmUp(); // for weather that comes later
        VezUIManager.Instance.ClearPreviousUI(OnGameStart);
        RepairTutorial();
        StartTutorials();
        VezDataManager.GameData.PVPOpponentHero = null;
        if (VezUIManager.Instance.GetPopupTitleInfoUI() is { } titleBar)
        {
            titleBar.SetActiveTopRight(true, false);
            titleBar.SetActiveTopWorldBossUi(false);
        }
        if (VezDataManager.Hero.IsJoinGuild())
            VezNetworkManger.Web?.ReqGetMyGuildInfo(false);
    }

    /// <summary>The lobby is seen.</summary>
    void OnGameStart()
    {
        isSeen = true;
        VezAssetBundleManager.Instance.StartRoutine(Preloading.AtOnce<Sprite>(companions));
        m_cContentFunction!.OnGameStart();
        StartTutorialsInSight();
        var system = VezGameSystem.Instance;
        if (system.LobbyMode == LobbyModeType.NONE)
            ShowNews();
        if (!VezDataManager.GameData.ZarnRewardSummary.IsEmpty() && !VezTutorialManager.Instance.IsTutorialOngoing())
            VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.LobbyZarnRewardSummaryUI);
        if (system.LobbyMode != LobbyModeType.MODE_PVP)
            system.LobbyMode = LobbyModeType.NONE;

        var hero = VezDataManager.Hero;
        if (hero.HaveGachaToTake)
            VezUIManager.Instance.ReserveMessage(new ConfirmMessageDialog
            {
                message = TemplateExtension.GetText(DrawnRewards),
                confirmText = TemplateExtension.GetText(Texts.Ok),
                confirmAction = () => VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.LobbyGachaUI),
            });
        VezDataManager.GameData.isRemainStart_Stamina = VezDataManager.GameData.isRemainStart_DailyTicket = true;
        VezTimeManager.Instance.AddTicketRemainTimer(hero.UpdateStamina);
        VezTimeManager.Instance.AddTicketRemainTimer(hero.UpdateDailyInvasionTicket);
        VezTimeManager.Instance.AddChattingProhibitionTimer(hero.UpdateChattingProhition);
        foreach (var kind in (ReadOnlySpan<PopupUIType>)[PopupUIType.MsgOpenGet, PopupUIType.MsgConfirm, PopupUIType.MsgSystem])
            VezUIManager.Instance.FlushReservedMessages(kind);
    }

    /// <summary>Once the first lessons are over, the offers for newcomers; when those have been seen, the reward of each day.</summary>
    static void ShowNews()
    {
        if (VezTutorialManager.Instance.IsTutorialOngoing())
            return;
        if (VezDataManager.Option.FirstLobby)
        {
            if (VezDataManager.User.GetAttendance_Month() is { EndAttendance: false, AttendanceResetTimeSec: <= 0 } month)
                AttendanceDayPopupUI.Open(month.AttendanceIdx);
        }
        else if (VezTutorialManager.Instance.IsCompleteTutorialGroup((int)eGroupDefine.Force) && VezDataManager.GameData.SetFirstOpenBannerData())
        {
            VezDataManager.GameData.IsNormalShopOpenByBanner = true;
            VezNetworkManger.Web?.ReqEnterPurchaseNormalShop();
        }
    }

    // ---- Those who stand in the lobby

    static LobbyPlayerLifeObject? Hero => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>();
    static LobbyPlayerLifeObject? Spirit => VezPlayerManager.Instance.GetSpiritScript<LobbyPlayerLifeObject>();
    static LobbyPlayerLifeObject? Follower => VezPlayerManager.Instance.GetFollowerScript<LobbyPlayerLifeObject>();

    /// <summary>A touch beside everything: they walk on, or they stop.</summary>
    public override void OnClickNothing()
    {
        if (Hero is not { } hero || Spirit is not { } spirit)
            return;
        if (IsIdle(hero) && IsIdle(spirit))
            SendToAll(eLobbyPlayerFsm.Walk, null);
        else if (hero.GetCurrentStateType() == eLobbyPlayerFsm.Walk && spirit.GetCurrentStateType() == eLobbyPlayerFsm.Walk)
            SendToAll(eLobbyPlayerFsm.WalkEnd, null);

        static bool IsIdle(LobbyPlayerLifeObject one) => one.GetCurrentStateType() is eLobbyPlayerFsm.NIdle or eLobbyPlayerFsm.BIdle;
    }

    public override void OnFsmInputLobbyPlayer(eLobbyPlayerFsm inState, object? oParam)
    {
        if (Hero != null && Spirit != null)
            SendToAll(inState, oParam);
    }

    /// <summary>The same, but not before hero and partner have finished coming in.</summary>
    public IEnumerator CoWaitTagEnd(eLobbyPlayerFsm inState, object? oParam)
    {
        while (Hero?.GetCurrentStateType() == eLobbyPlayerFsm.Tag || Spirit?.GetCurrentStateType() == eLobbyPlayerFsm.Tag)
            yield return null;
        Hero?.SetFsmInputMsg(inState, oParam);
        Spirit?.SetFsmInputMsg(inState, oParam);
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgRefreshGoods)
            VezDataManager.Hero.RetryRefills();
        else if (id == MsgID.MsgEnterPurchaseShop) // the next way there may begin at another button
            (VezDataManager.GameData.IsNormalShopOpenByBanner, VezDataManager.GameData.IsEventOpenByBanner) = (false, false);
    }

    /// <summary>A new day: what guild and friends offer each day is there again.</summary>
    public override void OnResQuestRemainSec() => AskForCompany();

    static void AskForCompany()
    {
        if (VezDataManager.Hero.IsJoinGuild())
            VezNetworkManger.Web?.ReqGetMyGuildInfo(false);
        VezNetworkManger.Web?.CheckFriends();
    }

    /// <summary>Mail, guild and friends are each hero's own.</summary>
    public override void OnChangeActiveHero()
    {
        VezPlayerManager.Instance.RemovePreLoadAnimationClip();
        VezNetworkManger.Web?.ReqGetMailCount();
        AskForCompany();
    }

    static void SendToAll(eLobbyPlayerFsm input, object? oParam)
    {
        Hero?.SetFsmInputMsg(input, oParam);
        Spirit?.SetFsmInputMsg(input, oParam);
        Follower?.SetFsmInputMsg(input, oParam);
    }
}
