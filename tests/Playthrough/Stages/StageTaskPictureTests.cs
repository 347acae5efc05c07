using Engine.Core;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.InGame;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>What each stage asks for is said on its card, at its start and in the fight. For the eye: "./test StageTaskPicture --shots DIR".</summary>
public sealed class StageTaskPictureTests : StoryJourney
{
    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void Every_rift_says_what_it_asks_for(SystemLanguage language)
    {
        var player = Begin(language == SystemLanguage.English ? "Rifts" : "Teum", CharacterConstant.RESIAK, language, "setstory 15", "setzarn 10", "setlevel 40");
        player.Click("Challenges");
        player.Click("Rifts");
        foreach (var day in Enum.GetValues<DayOfWeek>())
        {
            player.Click($"{day}");
            player.Read(TaskOf(day));
            player.Shoot($"card-{day}");
        }
        if (language != SystemLanguage.English)
            return;
        foreach (var day in Enum.GetValues<DayOfWeek>().Where(IsWanted))
            Fight(player, day);
    }

    /// <summary>$DAY picks one, for whoever works on it.</summary>
    static bool IsWanted(DayOfWeek day) => Environment.GetEnvironmentVariable("DAY") is not { Length: > 0 } only || only == $"{day}";

    static DailyInvasionInfo RowOf(DayOfWeek day) => VezTemplateManager.DailyInvasion.GetDayDailyDungeonList(day)[1];

    static string TaskOf(DayOfWeek day) => RowOf(day) is var row ? StageTask.Of(row.m_szIngamePrefab, row.m_eModeType, row.m_iLimitTime)!.Words : "";

    static void Fight(Person player, DayOfWeek day)
    {
        var row = RowOf(day);
        Trial.SignIn(CharacterConstant.RESIAK + (int)day % 3, row.m_uMonsterStatusTIDRef, row.m_iOfferPower);
        VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
        DailyInvasionScene.Load(row.m_uID);
        player.WaitForScene(SceneType.DailyInvasionScene);
        player.WaitFor("the banner", () => VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameStartUI));
        player.Watch(0.8f);
        player.ShootNow($"{day}-start");
        Assert.Equal(TaskOf(day), GameMainUI.Current!.Task!.Words);
        foreach (var second in (int[])[12, 26, 40])
        {
            player.WaitFor($"second {second}", () => VezTimeManager.Instance.RealPlayTime > second, seconds: 60);
            player.ShootNow($"{day}-{second}");
        }
    }
}
