using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>
/// What each stage asks for is said on its card, at its start and in the fight. For the eye: "./test StageTaskPicture
/// --shots DIR".
/// </summary>
public sealed class StageTaskPictureTests : StoryJourney
{
    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void Every_rift_says_what_it_asks_for(SystemLanguage language)
    {
        var isEnglish = language == SystemLanguage.English;
        var player = Begin(isEnglish ? "Rifts" : "Teum", CharacterConstant.RESIAK, language, "setstory 15", "setzarn 50", "setlevel 40");
        player.Click("Challenges");
        player.Click("Rifts");
        foreach (var day in Enum.GetValues<DayOfWeek>())
        {
            player.Click($"{day}");
            player.Read(TaskOf(day));
            player.Shoot($"card-{day}");
        }
        if (isEnglish)
            foreach (var day in Enum.GetValues<DayOfWeek>().Where(IsWanted))
                Fight(player, day);
    }

    /// <summary>$DAY picks one, for whoever works on it.</summary>
    static bool IsWanted(DayOfWeek day) =>
        Environment.GetEnvironmentVariable("DAY") is not { Length: > 0 } only || only == $"{day}";

    static DailyInvasionInfo RowOf(DayOfWeek day) => Tables.DailyInvasion.GetDayDailyDungeonList(day)[1];

    static string TaskOf(DayOfWeek day)
    {
        var row = RowOf(day);
        return StageTask.Of(row.m_szIngamePrefab, row.m_eModeType, row.m_iLimitTime)!.Words;
    }

    [Fact]
    public void Every_kind_of_floor_begins_with_its_task()
    {
        var player = Begin("Floors", "setstory 15", "setzarn 50", "setlevel 40");
        player.Click("Challenges");
        player.Click("Towers");
        player.Click("Silrum");
        player.Shoot("card");
        foreach (var row in Tables.InfiniteTower.Collection.Values.Where(row => row.m_iFloor is > 5 and <= 10))
        {
            Trial.SignIn(CharacterConstant.RESIAK + row.m_iFloor % 3, row.m_uMonsterStatusTIDRef, row.m_iOfferPower);
            VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
            VezDataManager.GameData.SetGamePlayInfo(ContentType.INFINITE_TOWER, row.m_uID);
            VezSceneManager.Instance.LoadScene(SceneType.InfiniteTowerScene, row.m_uID);
            player.WaitForScene(SceneType.InfiniteTowerScene);
            WatchFight(player, $"{row.m_uID}", 20);
        }
    }

    [Fact]
    public void The_stages_of_the_story_that_are_about_something_begin_with_it()
    {
        var player = Begin("Tales", "setstory 15", "setlevel 40");
        foreach (var id in (uint[])[5, 6, 7, 9, 12, 13, 14])
        {
            Trial.SignIn(id, CharacterConstant.RESIAK + (int)id % 3);
            Trial.Open(id, eAutoMode.Mode_Skill);
            player.WaitFor("the stage", () => Trial.HasBegun);
            player.WaitFor("the end of the talk", () =>
            {
                Trial.SkipTalk();
                return VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameStartUI);
            });
            WatchFight(player, $"{id}", 10, 24, 38, 52, 66);
        }
    }

    [Fact]
    public void The_stages_of_Zarn_say_their_task_on_their_card_and_at_their_start()
    {
        var player = Begin("Doors", "setstory 15", "setlevel 40");
        var stages = Array.ConvertAll<uint, ZarnInfo>([11001, 11003, 21105, 11008], id => Tables.Zarn.FindContext(id)!);
        foreach (var stage in stages)
        {
            VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyZarnStagePopupUI, stage);
            player.Shoot($"card-{stage.m_uID}");
            VezUIManager.Instance.HidePopupUI(PopupUIType.LobbyZarnStagePopupUI);
        }
        foreach (var (i, stage) in stages.Index())
        {
            var map = Tables.ZarnMap.FindContext((uint)(2 + i))!;
            Trial.SignIn(CharacterConstant.RESIAK + i % 3, stage.m_uMonsterStatusTIDRef, stage.m_iOfferPower);
            VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
            VezDataManager.GameData.SetGamePlayInfo(ContentType.ZARN, new ZarnStageContext
            {
                uID = stage.m_uID,
                uMapID = map.m_uID,
                uSpawnID = stage.WaysToFill(map)[0].m_uID,
            });
            VezSceneManager.Instance.LoadScene(SceneType.GameScene, map.m_uID);
            player.WaitForScene(SceneType.GameScene);
            WatchFight(player, $"{stage.m_uID}", 8, 22, 40, 60);
        }
    }

    static void Fight(Person player, DayOfWeek day)
    {
        var row = RowOf(day);
        Trial.SignIn(CharacterConstant.RESIAK + (int)day % 3, row.m_uMonsterStatusTIDRef, row.m_iOfferPower);
        VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
        DailyInvasionScene.Load(row.m_uID);
        player.WaitForScene(SceneType.DailyInvasionScene);
        WatchFight(player, $"{day}", 12, 26, 40);
        Assert.Equal(TaskOf(day), GameMainUI.Current!.Task!.Words);
    }

    static void WatchFight(Person player, string name, params ReadOnlySpan<int> seconds)
    {
        player.WaitFor("the banner", () => VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameStartUI));
        player.Watch(0.8f);
        player.ShootNow($"{name}-start");
        foreach (var second in seconds)
        {
            player.WaitFor($"second {second}", () => IsOver() || VezTimeManager.Instance.RealPlayTime > second, seconds: 60);
            if (IsOver()) // he was faster
                return;
            player.ShootNow($"{name}-{second}");
        }

        static bool IsOver() => VezStageManager.Instance.EndStage;
    }
}
