using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Failures;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// What all scenes do in which the hero fights. Each puts its <see cref="BaseScene.InitScene"/> together from the steps
/// here.
/// </summary>
public abstract class BattleScene : BaseScene
{
    /// <summary>A hero who wins with no more than this share of its health has something to say about it.</summary>
    const float NarrowWin = 0.25f;

    const float LongestBossBar = 5, SecondsBeforeResult = 1, SecondsOfTriumph = 1.2f;

    // They open in the midst of a fight.
    static readonly PopupUIType[] panels =
    [
        PopupUIType.InGameStartUI, PopupUIType.InGameBossEventUI, PopupUIType.InGameBossNameUI, PopupUIType.TalkScriptPopupUI,
        PopupUIType.MsgPrice,
    ];

    /// <summary>Holds those panels: when the fight begins, all is let go that nobody holds.</summary>
    readonly List<GameObject?> ready = [];

    bool m_hasResult;

    /// <summary>It has been won or lost, and only the result is still to come. Or the player has left it.</summary>
    public bool IsOver => m_hasResult || VezStageManager.Instance.EndStage || IsLeft;

    /// <summary>
    /// The next scene is on its way, be it the same battle from its beginning: whoever still falls in this one decides
    /// nothing.
    /// </summary>
    bool IsLeft => !IsLive && VezSceneManager.Instance.IsLoading;

    /// <summary>What is played between the last blow and the result. Of most wins the server hears only then.</summary>
    protected Routine? Ending { get; set; }

    /// <summary>The blow that decides it has been struck, and the server has still to hear of it.</summary>
    public bool IsUntold => !IsLive && (m_hasResult
        ? Ending is { IsDone: false } || Web?.IsExchanging == true
        : !IsLeft && (VezStageManager.Instance.EndStage || VezSpawnManager.Instance.IsLastFalling));

    /// <summary>
    /// Asks players who do nothing whether they are still there, but not those who let the hero play by itself.
    /// </summary>
    public override void InitSessionCheck()
    {
        if (VezControllerManager.Instance.IsAutoMoveMode || Now.IsConsecutivePlaying)
            VezSessionManager.Instance.StopSessionCheck();
        else
            VezSessionManager.Instance.StartSessionCheck(EndSession);
    }

    public void EndSession() => m_cContentFunction?.OnExit();

    public override IEnumerator PrepareSceneResource() => Preloading.InTurn(
    [
        Actors.PreloadPCResources((uint)MyHero.hero_id, isLobby: false),
        Actors.PreloadPCResources(MyHero.CreatureId, isLobby: false),
        Preloading.Of<GameObject>(VezSoundManager.GetAdditionalPrefabNname(SceneType.GameScene)),
        Preloading.Of<Sprite>(Tables.Money.GetMoneyIconPath(MoneyType.CASH)), // the price of rising again
    ]);

    // ---- Steps of the beginning, in their order

    /// <summary>Puts up camera, world and stage.</summary>
    /// <exception cref="ClientException.StageInitializeFailed">The scene manager then takes the player back to the
    /// lobby.</exception>
    protected void BuildStage(BaseContentFunction rules)
    {
        m_cContentFunction = rules;
        VezCameraManager.Instance.CreateGameMainCamera();
        if (!VezObjectManager.Instance.CreateWorld())
            VezLogManager.Error("Failed to create world");
        VezRendererManager.Instance.RefreshEnvironment();
        if (!rules.CheckContentSetting())
            throw new ClientException.StageInitializeFailed(Now.GamePlayType, Now.CurrentStageID);
        GroundMap.Draw();
    }

    /// <summary>Makes hero, partner, spirit and follower, at the stage's start point.</summary>
    /// <param name="uLentSpirit">A body that the stage has in store, in place of the hero's own spirit; 0 for none.</param>
    protected void CreateParty(uint uLentSpirit = 0, bool withOwnSpirit = true)
    {
        var start = VezStageManager.Instance.GetStartPointName();
        if (!GameObject.Find(start) || CreateUserPlayer(start) is not { } hero)
            throw new ClientException.StageInitializeFailed(Now.GamePlayType, Now.CurrentStageID);
        DirectionGuideHUD.Instance?.Show(hero.Transform);
        var own = uLentSpirit == 0 && withOwnSpirit ? MyHero.GetEquipPossession() : null;
        CreateSpiritMob(own == null ? uLentSpirit : own.PossessionInfo.m_uPCTIDRef, own != null);
        CreateFollower(hero);
    }

    /// <summary>
    /// Begins the fight, once everybody is there: fences open, the camera follows, and foes can be found.
    /// </summary>
    /// <param name="huds">How many bars, numbers and arrows are made beforehand.</param>
    protected void ReadyBattle(int huds = 10)
    {
        Actors.IsTargetsWithTag = true;
        VezControllerManager.Instance.GamePauseFlag = false;
        VezFenceManager.Instance.ResetFenceLayer();
        VezCameraManager.Instance.StartGameScene();
        VezEventSceneManager.Instance.OnStartGameScene();
        VezHUDManager.Instance.PrepareHudsPool(huds);
        World.Current.Service<Drawing>().WarmUp(CRTRendererSetting.BurnShader is { } burn ? [burn] : []);
        foreach (var panel in panels)
            ready.Add(VezAssetBundleManager.ResourcesLoad<GameObject>(UtilPopupUI.GetResourcesName(panel)));
    }

    /// <summary>Begins sounds, music and the fade, after which <see cref="OnGameStart"/> follows.</summary>
    protected void OpenCurtain()
    {
        VezSoundManager.Instance.OnInitScene(GetSceneType());
        ChangeBGM();
        Screens.ClearPreviousUI(OnGameStart);
    }

    public void ChangeBGM() => m_cContentFunction?.OnStartBGM();

    protected virtual void OnGameStart() => m_cContentFunction!.OnGameStart();

    // ---- While it goes on

    public override void OnGamePause()
    {
        VezControllerManager.Instance.GamePauseFlag = true;
        VezTimeManager.Instance.PauseGame();
    }

    public override void OnGameResume()
    {
        VezControllerManager.Instance.GamePauseFlag = m_hasResult;
        VezTimeManager.Instance.ResumeGame();
    }

    /// <summary>Others play along, and nobody can stop their time.</summary>
    public virtual bool IsLive => false;

    /// <summary>It can begin anew from the pause: <see cref="BaseScene.OnReStage"/> does something.</summary>
    public virtual bool CanRestart => false;

    /// <summary>
    /// Something has to be read or answered, by the player or by the server, so the fight and its clock stand still. It
    /// is asked in every frame: nobody has to let them go on.
    /// </summary>
    public bool IsHeld => !IsLive && !IsOver
        && (Tutorials.IsTutorialFocusing() && IsHeroFree || IsAsked || Web is { KeepsPlayerWaiting: true });

    /// <summary>
    /// Whoever is thrown or in the midst of a skill when a lesson comes could never press what it shows, so his time
    /// goes on until he can.
    /// </summary>
    static bool IsHeroFree => Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is not { } hero || hero.CanUseAnything;

    static bool IsAsked
    {
        get
        {
            var open = Screens.ActivePopups;
            for (var i = 0; i < open.Count; i++)
                if (open[i] is TalkScriptPopupUI { IsLesson: true }
                    || open[i].GetPopupUIType() is PopupUIType.MsgConfirm or PopupUIType.MsgPrice or PopupUIType.MsgInput)
                    return true;
            return false;
        }
    }

    public override void OnStartBossUIEvent() => OnShowPopup(PopupUIType.InGameBossEventUI, 0);

    public override void OnStartBossUIName() => OnShowPopup(PopupUIType.InGameBossNameUI, 0);

    // ---- Its end

    /// <summary>The battle is over. Several may say so, even in one frame: the first is right.</summary>
    public sealed override void OnGameClear(bool bClear)
    {
        if (m_hasResult || IsLeft)
            return;
        m_hasResult = true;
        OnResult(bClear);
    }

    /// <summary>Called once, when the battle is won or lost.</summary>
    protected virtual void OnResult(bool bClear) { }

    /// <summary>Clock, hands and music stop, and what would lie over the result goes.</summary>
    protected static void StopBattle()
    {
        VezTimeManager.Instance.OnEndGameScene();
        VezControllerManager.Instance.GamePauseFlag = true;
        VezSoundManager.Instance.StopBGM(0);
        Screens.ResultHidePopup();
    }

    /// <summary>A moment to take it in; a winner first sees the boss's bar run out, if there is one.</summary>
    protected static IEnumerator WaitForResult(bool bClear)
    {
        for (var end = Time.Now + LongestBossBar; bClear && !VezGameSystem.Instance.IsBossHPZero && Time.Now < end;)
            yield return Wait.Frame;
        yield return Wait.Seconds(SecondsBeforeResult);
    }

    /// <summary>
    /// Shows the last words of a won stage, and ends when they have been read; at once if it has none.
    /// </summary>
    protected static IEnumerator ShowLastWords(uint talk, ContentType of)
    {
        if (talk == 0)
            yield break;
        Screens.ShowTalk(PopupUIType.TalkScriptPopupUI, Tables.Script.GetScriptGroupID(talk, of));
        Now.isStoryTalkPause = true;
        yield return Wait.Until(static () => !Now.isStoryTalkPause);
    }

    /// <param name="run">The server's index of a raid or a rift; 0 for other stages.</param>
    protected static void TellDefeat(long run)
    {
        var seconds = VezTimeManager.Instance.RealPlayTimeInSecond;
        Web?.ReqContentsClearFail(Now.GamePlayType, (int)Now.CurrentStageID, run, seconds);
    }

    protected static void HideBattleScreen()
    {
        Screens.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
        VezHUDManager.Instance.HideScreen(EHUDType.All);
        Screens.GetStaticPanel().Show(false);
    }

    /// <summary>The hero who has won turns to the player and takes a pose, and the camera comes to his face.</summary>
    protected static IEnumerator Celebrate()
    {
        if (Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is not { } hero || hero.IsDying())
            yield break;
        VezEventSceneManager.Instance.StopAllPlayingScene(); // none may take the camera back
        hero.Triumph();
        var pose = hero.IsSpiritMob() ? "Event_Victory_Spirit" : "Event_Victory";
        VezEventSceneManager.Instance.LoadEventScene(pose)?.PlayScene(false);
        if (hero.Attr.GetHPRate() >= NarrowWin
            || VezEventSceneManager.Instance.LoadEventScene("Event_NarrowWin") is not { } words)
        {
            yield return Wait.Seconds(SecondsOfTriumph);
            yield break;
        }
        Screens.ShowCanvasGroup(CanvasGroupType.Hud); // all but speech stays hidden by itself
        words.PlayScene(false);
        yield return Wait.Until(() => !words.IsPlaying);
    }

    public override void OnEndStage(LobbyModeType toLobbyMode)
    {
        m_cContentFunction?.OnExit();
        VezGameSystem.Instance.LobbyMode = toLobbyMode;
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }
}
