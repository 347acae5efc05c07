using Game.App;
using Game.UI.Framework;
using Game.UI.Modes;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The way from the lobby to a stage.</summary>
public sealed class StoryMapTests : Journey
{
    const uint Start = 250030007, OnceMore = 250030008;

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void The_map_shows_the_chapter_in_progress_and_leads_back_but_not_ahead(SystemLanguage language)
    {
        var player = Begin("Odessa", CharacterConstant.SINA, language, "setstory 7");
        player.Click("WorldMap");
        player.Read("7 / 15");
        player.Click("Reverse");
        player.Shoot("world");
        Assert.Equal(PopupUIType.LobbyWorldUI, VezUIManager.Instance.GetActivePopup());

        player.Click("Story");
        player.Read("2-3");
        player.Read(Start);
        player.Shoot("chapter");
        Assert.False(Person.CanClick("Stage_4"));
        Assert.False(Person.CanClick("Next"));

        player.Click("Prev");
        Assert.False(Person.CanClick("Stage_2")); // played out
        Assert.True(Person.Sees("2-3"));
        player.Click("Stage_5");
        player.Read("1-5");
        player.Read(OnceMore);
        player.Shoot("replay");

        player.Cheat("fillbag 1");
        player.Click("Start");
        player.WaitFor("the refusal", () => VezUIManager.Instance.GetActivePopup() >= PopupUIType.UIType_Message);
        Assert.False(VezNetworkManger.Web!.IsExchanging);
    }

    [Fact]
    public void The_reverse_story_opens_with_Zarn()
    {
        var player = Begin("Odessa", "setstory 7", "setzarn 1");
        player.Click("WorldMap");
        player.Click("Reverse");
        player.Shoot("chapters");
        Assert.Single(Person.Seen<ReverseStoryMapItem>());
        player.Click("Chapter_1");
        player.Shoot("stages");
        player.Click("Missions");
        player.Read("0 / 3");
        player.Shoot("missions");
        player.Click("Confirm");
        player.Click("Stage_1");
        player.Shoot("stage");

        player.Click("Close");
        Assert.False(Person.CanClick("Stage_6")); // hidden

        VezDataManager.Hero.UpdateReverseStory(new()
        {
            ChapterStagesMap = { [1] = new() { Stages = { new ReverseStory_Stage { StageId = 103, IsOpen = true, ClearCnt = 1, IsHiddenMissionClear = true } } } },
        });
        VezProxyManager.GetGameProxy()!.OnRefreshReverseStory();
        player.Click("Stage_6");
        player.Shoot("hidden");
        player.Click("Close");
        player.Shoot("found");

        VezDataManager.Hero.ReverseStoryDataDic.Clear();
        VezDataManager.Hero.InitReverseData();
        Assert.Equal(0u, Assert.Single(VezDataManager.Hero.ReverseStoryDataDic[ChapterSequence.CHAPTER1]).uID);
    }
}
