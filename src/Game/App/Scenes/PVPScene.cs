using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>A duel against another player's hero, which the game leads. Only its result goes to the server.</summary>
public sealed class PVPScene : VersusScene
{
    const uint ReallyLeave = 254010010, NoResult = 250050004;

    bool m_bSendResult;

    public override SceneType GetSceneType() => SceneType.PVPScene;

    public override void InitScene()
    {
        VezGameSystem.Instance.PVPBattleTime = 0;
        MyHero.IsPvPCountDown = false;
        MyHero.IsPvPResign = false;
        BuildStage(new PVPFunction());
        CreateUserPlayer("StartPoint");
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.PVP, true);
        if (Now.PVPOpponentHero is { } rival && GetStartPoint("StartPointBotE0", out m_v3StartPoint, out m_qRot))
            CreateOpponent(rival);
        ReadyBattle();
        HoldFighters(true);
        OpenCurtain();
        Screens.HideCanvasGroup(CanvasGroupType.Static);
    }

    void CreateOpponent(OtherHeroInfo rival)
    {
        Create(rival.HeroIdx, rival.HeroId, rival.CreatureIdx)?.EquipOutfitsAll(rival.GetOutfits()!);
        Create(rival.CreatureIdx, rival.CreatureId, rival.HeroIdx)?.SetVisible(false);

        PlayerFsmLifeObject? Create(long serial, uint unit, long other)
        {
            var made = Actors.CreatePlayer(serial, unit, m_v3StartPoint, m_qRot, ActorTag.PcBotE, other);
            var actor = made.Actor<PlayerFsmLifeObject>();
            actor?.InitAutoPathMode("AutoModePathBotE0");
            actor?.LoadAnimationClips();
            actor?.SetStatus(rival);
            return actor;
        }
    }

    /// <summary>Holds both fighters until the count is through: they neither move nor find anybody to strike.</summary>
    public static void HoldFighters(bool isHeld)
    {
        VezControllerManager.Instance.SetWarp(isHeld);
        Actors.IsTargetsWithTag = !isHeld;
        Actors.SetAutoPathMoveBotPlayer(!isHeld);
    }

    protected override void OnGameStart()
    {
        base.OnGameStart();
        ShowPVPStartUI();
        if (VezEventSceneManager.Instance.LoadEventScene("Event_PVP_Start") is not { } opening)
        {
            BeginCount();
            return;
        }
        opening.AddCallbackToStop(BeginCount);
        opening.PlayScene(false);
    }

    void BeginCount()
    {
        HidePVPStartUI();
        ShowPVPLifeGaugeBar();
        Actors.SetPlayerTeamDecalEffect();
    }

    public void ShowPVPStartUI() => OnShowPopup(PopupUIType.PVPStartUI, 0);

    public static void HidePVPStartUI() => Screens.HidePopupUI(PopupUIType.PVPStartUI);

    public void ShowPVPLifeGaugeBar()
    {
        OnShowPopup(PopupUIType.InGamePvPUI, 0);
        Screens.ShowCanvasGroup(CanvasGroupType.Static);
    }

    protected override void OnResult(bool bClear)
    {
        Web?.ReqQuestRemainSec();
        HoldFighters(true);
        ShowOutcome(bClear);
        StopBattle();
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        SendResult(bClear);
    }

    void SendResult(bool isWon)
    {
        if (!m_bSendResult)
            Web?.ReqEndDuel((int)VezGameSystem.Instance.PVPBattleTime, isWon, MyHero.lDuelPvPIdx);
        m_bSendResult = true;
    }

    /// <summary>Without its reply there is no result, and so no button that leads away.</summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgEndDuel && !VezSceneManager.Instance.IsLoading)
            MessagePopupExtension.ConfirmDlg(NoResult, () => base.OnEndStage(LobbyModeType.MODE_PVP));
    }

    /// <summary>It is given up only if the player says that it is meant.</summary>
    public override void OnEndStage(LobbyModeType toLobbyMode)
    {
        MessagePopupExtension.ConfirmDlg(ReallyLeave, () =>
        {
            MyHero.IsPvPResign = !m_bSendResult;
            SendResult(false);
            base.OnEndStage(toLobbyMode);
        }, null);
    }
}
