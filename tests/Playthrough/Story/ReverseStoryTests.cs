using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The story from the other side of the door, with a server that keeps it.</summary>
public sealed class ReverseStoryTests : StoryJourney
{
    static HeroData Hero => VezDataManager.Hero;

    static (int Gold, int Stamina, int First, int Second) Purse(ReverseStoryInfo stage) =>
        (Hero.gold, Hero.stamina, Hero.GetMaterialCount(stage.m_uFixRewardID1), Hero.GetMaterialCount(stage.m_uFixRewardID2));

    static List<string> Progress() => [.. Hero.ReverseStoryDataDic.Select(chapter =>
        $"{chapter.Key}: {string.Join(", ", chapter.Value.Select(won => $"{won.uID} {won.bClear} {won.iCount} {won.bHidden}"))}")];

    static void Enter(Person player, int chapter)
    {
        player.Click("WorldMap");
        player.Click("Reverse");
        player.WaitForServer();
        player.Shoot("map");
        player.Click($"Chapter_{chapter}");
    }

    /// <summary>From the chapter's map, and back to it.</summary>
    static void Win(Person player, uint id, bool withPictures)
    {
        var stage = Tables.ReverseStory.FindContext(id)!;
        player.Click($"Stage_{stage.m_iStageSequence}");
        if (withPictures)
            player.Shoot($"{id}-card");
        var before = Purse(stage);
        player.Click("Start");
        player.WaitForScene(SceneType.ReverseStoryScene);
        player.WaitFor("the talk", () => Person.CanClick("Skip"));
        if (withPictures)
            player.Shoot($"{id}-talk");
        player.Click("Skip");
        player.WaitForPopup(PopupUIType.None);
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
        if (withPictures)
        {
            player.Watch(9);
            player.ShootNow($"{id}-fight");
        }
        FightUntil(player, "the result", () => Person.CanClick("Next") || Person.CanClick("Skip"));
        if (stage.m_uEndScriptTIDRef != 0)
        {
            if (withPictures)
                player.Shoot($"{id}-last-words");
            player.Click("Skip");
            player.WaitFor("the result", () => Person.CanClick("Next"));
        }
        if (withPictures)
            player.Shoot($"{id}-result");
        var after = Purse(stage);
        Assert.True(after.Gold >= before.Gold + stage.m_iGold
            && after.Stamina <= before.Stamina - stage.m_iConsumeStamina + 1
            && after.First >= before.First + stage.m_iFixRewardValue1 && after.Second >= before.Second + stage.m_iFixRewardValue2, $"{id}: {before} became {after}");
        player.Click("Next");
        player.WaitForScene(SceneType.LobbyScene);
        if (stage.m_uClearPopUpStringTIDRef != 0)
        {
            player.Read(stage.m_uClearPopUpStringTIDRef);
            player.Click(Confirm);
        }
        if (stage.m_uHiddenMissionStageID != 0) // so strong a hero finds it at once
        {
            player.WaitForPopup(PopupUIType.MsgOpenGet);
            player.Click(Confirm);
        }
        player.WaitForPopup(PopupUIType.LobbyReverseStoryUI);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void It_pays_what_its_cards_promise_opens_stage_by_stage_and_goes_on_in_its_second_chapter(SystemLanguage language)
    {
        var player = Begin(language == SystemLanguage.Korean ? "Nari" : "Odessa", CharacterConstant.SINA, language, "setstory 7", "setzarn 1", "setlevel 50", "wear 5");
        Enter(player, 1);
        player.Shoot("chapter");
        player.Click("Stage_2");
        player.Click("Start");
        player.Read(145000009); // not yet
        Assert.False(VezNetworkManger.Web!.IsExchanging);
        player.Click("Close");
        Win(player, 101, withPictures: true);
        player.Shoot("second-stage");
        foreach (var id in (uint[])[102, 103, 104, 105])
            Win(player, id, withPictures: id is 103 or 105);
        player.Click("Missions");
        player.Read("3 / 3");
        player.Shoot("missions");
        player.Click("Confirm");
        player.Press(Engine.Input.Key.Escape);
        player.Watch(0.5f);
        Assert.Equal(2, Person.Seen<ReverseStoryMapItem>().Count());
        player.Click("Chapter_2");
        Win(player, 201, withPictures: true);

        var progress = Progress();
        player.CompareWithFreshSignIn();
        Enter(player, 2);
        Assert.Equal(progress, Progress());
    }
}
