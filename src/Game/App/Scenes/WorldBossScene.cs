using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>A party against Erenos. The server plays him, and says when it begins and how it ends.</summary>
public sealed class WorldBossScene : BattleScene
{
    const float ShadowDistance = 120, StartSceneDelay = 1.3f;

    static WorldBossData Party => VezDataManager.worldBossData;

    public override SceneType GetSceneType() => SceneType.WorldBossScene;

    public override IEnumerator PrepareSceneResource() => LiveMatch.Preload(Party);

    public override void InitScene()
    {
        var (own, isAlone) = (VezDataManager.Hero.hero_idx, VezGameSystem.Instance.IsReserveRestartGame);
        VezSceneManager.Instance.bIsPVPSceneChange = false;
        BuildStage(new WorldBossFunction());
        CreateUserPlayer("StartPoint" + Math.Max(WorldBossData.Captain, Party.GetStartPositionIndex(own)));
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.WORLDBOSS, true);
        ReadyBattle();
        VezControllerManager.Instance.GamePauseFlag = true;
        foreach (var other in Party.Members.Where(one => !isAlone && one.HeroIdx != own && !Party.Leavers.Contains(one.HeroIdx)))
        {
            GetStartPoint("StartPoint" + other.PosIndex, out var place, out var turn);
            LiveMatch.CreateReplicas(other, place, turn, ActorTag.PcBot, hasBars: true);
        }
        CreateBoss();
        Party.InitWorldBossDamageData();
        VezPlayerManager.Instance.SetPlayerTeamDecalEffect();
        GraphicOptionSetting.SetShadowDistance(ShadowDistance, false);
        VezProxyManager.GetGameProxy()?.OnShowLoadingProgress(1);
        if (isAlone)
            OpenCurtain();
        else
            StartRoutine(LiveMatch.WaitingSceneChange(Begin));
    }

    static void CreateBoss()
    {
        if (Party is not { currentSelectedBossInfo: { } row, WorldBossMonsterInfo: { } boss })
            return;
        GetStartPoint("StartPointWB", out _, out var turn);
        VezPlayerManager.Instance.CreateMonster((long)boss.MonsterCharacter, row.m_uMonsterResourceTIDRef,
            BaseTemplate.ConvertStringToVector3(row.m_szBOSSpawnCoordinates), turn, eSpawnType.None, bNetMonster: true)
            .Actor<NetMonsterFsmLifeObject>()?.SetStatus(boss.Fhp);
    }

    void Begin()
    {
        var bus = VezProxyManager.GetGameProxy();
        OpenCurtain();
        VezControllerManager.Instance.GamePauseFlag = false;
        bus?.OnInitWorldBossScene();
        foreach (var leaver in Party.Leavers)
            bus?.OnDisableWorldBossParty(leaver, false);
        if (VezEventSceneManager.Instance.FindEventScene(Party.currentSelectedBossInfo?.m_szStartEventScene) is not { } opening)
            return;
        opening.StartTime = StartSceneDelay;
        opening.PlayScene(false);
    }

    // Nobody can stop the others' time.
    public override bool IsLive => true;
    public override void OnGamePause() { }
    public override void OnGameResume() { }

    protected override void OnResult(bool bClear)
    {
        var bus = VezProxyManager.GetGameProxy();
        StopBattle();
        VezPlayerManager.Instance.IsTargetsWithTag = false;
        if (!bClear)
            VezPlayerManager.Instance.RemoveMonsterTargeting();
        bus?.OnRefreshMoney();
        VezSoundManager.Instance.PlaySound(bClear ? "common_ui_StageClear_01" : "common_ui_GameOver_01", GameObject);
        StartRoutine(ShowResult(bClear));
    }

    static IEnumerator ShowResult(bool bClear)
    {
        HideBattleScreen();
        if (bClear)
            yield return Celebrate();
        var bus = VezProxyManager.GetGameProxy();
        bus?.ShowPopupUI(PopupUIType.WorldBossResult);
        bus?.OnResPvPMatchResult();
    }

    public override void ClearScene()
    {
        base.ClearScene();
        GraphicOptionSetting.SetShadowDistance(0, true);
    }
}
