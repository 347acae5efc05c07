using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>A party against Erenos. The server plays him, and says when it begins and how it ends.</summary>
public sealed class WorldBossScene : BattleScene
{
    const float ShadowDistance = 120, StartSceneDelay = 1.3f, SecondsToLookOver = 0.6f;

    /// <summary>The camera stands so much further off than in the stages for which the lands' air was made.</summary>
    const float FurtherOff = 24;

    /// <summary>
    /// Where the others stand in the picture of a victory: so far to the right of the hero, and behind.
    /// </summary>
    static readonly (float Aside, float Behind)[] places = [(2, 1.6f), (-1.6f, 2), (4, 2.6f)];

    Routine? watching;
    NetMonsterFsmLifeObject? boss;

    static WorldBossData Boss => VezDataManager.worldBossData;

    /// <summary>The others of the party who are on their feet.</summary>
    static IEnumerable<NetPlayerFsmLifeObject> Comrades => Boss.Members
        .SelectMany(one => new[] { one.HeroIdx, one.CreatureIdx })
        .Select(one => Actors.GetPlayer(one).Actor<NetPlayerFsmLifeObject>()).OfType<NetPlayerFsmLifeObject>()
        .Where(one => one.GameObject.ActiveInHierarchy && !one.IsDying());

    public override SceneType GetSceneType() => SceneType.WorldBossScene;

    public override IEnumerator PrepareSceneResource() => LiveMatch.Preload(Boss);

    public override void InitScene()
    {
        var own = MyHero.hero_idx;
        var isAlone = VezGameSystem.Instance.IsReserveRestartGame;
        VezSceneManager.Instance.bIsPVPSceneChange = false;
        BuildStage(new WorldBossFunction());
        ClearTheAir();
        CreateUserPlayer("StartPoint" + Math.Max(WorldBossData.Captain, Boss.GetStartPositionIndex(own)));
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.WORLDBOSS, true);
        ReadyBattle();
        VezControllerManager.Instance.GamePauseFlag = true;
        var comrades = Boss.Members.Where(one => one.HeroIdx != own && !Boss.Leavers.Contains(one.HeroIdx));
        foreach (var other in isAlone ? [] : comrades)
        {
            GetStartPoint("StartPoint" + Math.Max(WorldBossData.Captain, other.PosIndex), out var place, out var turn);
            LiveMatch.CreateReplicas(other, place, turn, ActorTag.PcBot, hasBars: true);
        }
        CreateBoss();
        Boss.InitWorldBossDamageData();
        Actors.SetPlayerTeamDecalEffect();
        GraphicOptionSetting.SetShadowDistance(ShadowDistance, false);
        Bus?.OnShowLoadingProgress(1);
        if (isAlone)
            OpenCurtain();
        else
            StartRoutine(LiveMatch.WaitingSceneChange(Begin));
    }

    static void ClearTheAir()
    {
        if (GameObject.FindFirst<GraphicOptionSetting>() is not { } world)
            return;
        foreach (var level in (ReadOnlySpan<GraphicOptionInfo>)[world.LowGraphicOption, world.HighGraphicOption])
        {
            level.fogStart = level.fogStart + FurtherOff;
            level.fogEnd = level.fogEnd + FurtherOff;
        }
        VezRendererManager.Instance.RefreshEnvironment();
    }

    void CreateBoss()
    {
        if (Boss is not { currentSelectedBossInfo: { } row, WorldBossMonsterInfo: { } info })
            return;
        GetStartPoint("StartPointWB", out _, out var turn);
        boss = Actors.CreateMonster((long)info.MonsterCharacter, row.m_uMonsterResourceTIDRef,
            BaseTemplate.ConvertStringToVector3(row.m_szBOSSpawnCoordinates), turn, eSpawnType.None, bNetMonster: true)
            .Actor<NetMonsterFsmLifeObject>();
        if (boss)
            boss.SetStatus(info.Fhp);
    }

    void Begin()
    {
        OpenCurtain();
        VezControllerManager.Instance.GamePauseFlag = false;
        Bus?.OnInitWorldBossScene();
        foreach (var leaver in Boss.Leavers)
            Bus?.OnDisableWorldBossParty(leaver, false);
        var name = Boss.currentSelectedBossInfo?.m_szStartEventScene;
        if (VezEventSceneManager.Instance.FindEventScene(name) is not { } opening)
            return;
        opening.StartTime = StartSceneDelay;
        opening.PlayScene(false);
    }

    public override void OnDisableWorldBossParty(long heroIdx, bool bDead)
    {
        if (bDead && heroIdx == MyHero.hero_idx)
            watching ??= StartRoutine(WatchTheOthers());
    }

    /// <summary>Who has fallen sees how it goes on, at the side of somebody who still fights.</summary>
    static IEnumerator WatchTheOthers()
    {
        NetPlayerFsmLifeObject? watched = null;
        while (true)
        {
            if ((!watched || !watched.GameObject.ActiveInHierarchy || watched.IsDying())
                && Comrades.FirstOrDefault() is { } next)
            {
                watched = next;
                VezCameraManager.Instance.InstantLerp(SecondsToLookOver);
                VezCameraManager.Instance.ChangeTarget(next.GameObject);
            }
            yield return Wait.Frame;
        }
    }

    // Nobody can stop the others' time.
    public override bool IsLive => true;
    public override void OnGamePause() { }
    public override void OnGameResume() { }

    protected override void OnResult(bool bClear)
    {
        StopBattle();
        watching?.Stop();
        Actors.IsTargetsWithTag = false;
        if (!bClear)
            Actors.RemoveMonsterTargeting();
        Bus?.OnRefreshMoney();
        VezSoundManager.Instance.PlaySound(bClear ? "common_ui_StageClear_01" : "common_ui_GameOver_01", GameObject);
        StartRoutine(ShowResult(bClear));
    }

    IEnumerator ShowResult(bool bClear)
    {
        HideBattleScreen();
        if (bClear)
        {
            LineUp();
            yield return Celebrate();
        }
        Bus?.ShowPopupUI(PopupUIType.WorldBossResult);
        Bus?.OnResPvPMatchResult();
    }

    /// <summary>
    /// Those who have struck from the same spot don't stand inside each other in the picture, and nobody behind or in
    /// the fallen.
    /// </summary>
    void LineUp()
    {
        if (Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is not { } hero || Camera.Main is not { } camera)
            return;
        if (boss)
            hero.StepBefore(boss, boss.GetRange() + places.Max(static place => place.Behind) + 1);
        var away = camera.Transform.Forward.Flat();
        foreach (var (one, (aside, behind)) in Comrades.Zip(places).ToList())
            one.Pose(hero.Transform.Position + away.Turned(90) * aside + away * behind, -away);
    }

    public override void ClearScene()
    {
        base.ClearScene();
        GraphicOptionSetting.SetShadowDistance(0, true);
    }
}
