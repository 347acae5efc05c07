using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// A rich hero opens the screens of the lobby one after the other, in both languages, so that the <see cref="Critic"/>
/// reads all their words. "./test Tour --shots DIR" leaves a picture of each, to be laid side by side.
/// </summary>
public sealed class TourTests : Journey
{
    // From the lobby on. A step is the name of something to click, or the number of its words. "Tabs" opens every tab
    // that is there, "Tile" the first thing of a bag, "Row" the first of another list; "<" goes back; "TeaBreak" joins
    // that guild.
    static readonly string[] routes =
    [
        "HeroInfo LobbyHeroInventory Power < Sort STAT Size Size 207010009 Tile Button_Enchant < Tile Button_Options < Button_SellMany < Expand",
        "HeroInfo LobbyRuneInventory Button_Effects Close Tile Button_Compose < Tile Button_Promotion < Button_SellMany",
        "HeroInfo LobbyCoreInventory Tile Button_Enchant < Tabs Material Tile < Button_Compose < WEAPON Button_SellMany",
        "HeroInfo LobbyHeroCostume COS_ARMOR Tile Button_Promotion < Button_SellMany < Lock LockMany",
        "HeroInfo LobbyStorageBox Row < Tabs",
        "HeroInfo LobbySkillUI Tabs",
        "HeroInfo LobbyPossessionPopupUI Row Button_Summon",
        "HeroInfo LobbyFollowerPopupUI Row",
        "More Errands Place0 Button_Choose",
        "More Workshop Info < Row Where0 Button_Back ETC Info",
        "More Collection Button_Rewards < SET Costumes Gear Tile Button_Opinions Button_Back Button_Root",
        "More Missions Tabs",
        "More Friends Tabs Look",
        "More Gacha Tabs",
        "More Guild Tabs",
        "More Guild TeaBreak Donate < Tabs",
        "WorldMap Story",
        "WorldMap Reverse Chapter_1 Missions < Stage_1",
        "WorldMap Zarn Illusions AllRewards CloseRewards Boxes < Stage_1 Preset",
        "Challenges Raids Enter Missions",
        "Challenges Rifts",
        "Challenges Towers Silrum",
        "Arena Duel Ranks",
        "Arena Team",
        "WorldBoss Ranking",
        "Shops Shop_Nomal Tabs",
        "Shops Shop_Special Tabs",
        "Mail",
        "Events Tabs",
        "Gifts",
        "News",
        "Chat ChatOptions",
        "Menu Attendance",
        "Menu ChangeHero",
        "Menu Options Tabs",
    ];

    static readonly string[] wealth =
    [
        "setlevel 50", "setstory 15", "setzarn 50", "wear 5", "learnskills",
        "addgold 123456789", "addcash 12345", "addmaterials 1234", "addsouls 25", "addmail 6", "addboxes 3", "fillbag 70",
        "addrune 1101", "addrune 1203", "addrune 1305", "addcore 2301", "addcore 2202", "addcore 2103",
        .. Enumerable.Range(1, 4)
            .SelectMany(family => (string[])[$"addcostume {221025000 + family}", $"addcostume {221034000 + family}"]),
    ];

    readonly HashSet<string> shown = [];

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void All_words_of_the_lobby_fit_and_every_help_button_has_its_article(SystemLanguage language)
    {
        var player = Begin(language.ToString(), CharacterConstant.SINA, language, wealth);
        player.Shoot("lobby");
        foreach (var route in routes)
        {
            var way = "";
            foreach (var step in route.Split(' '))
            {
                Take(player, step);
                if (step is "<" or "Tabs")
                    continue;
                way += step;
                if (shown.Add(way)) // other routes begin the same
                    Look(player, step);
            }
            VezUIManager.Instance.HideAllPopupUI();
            player.Watch(1);
        }
    }

    static void Take(Person player, string step)
    {
        switch (step)
        {
            case "<": player.Press(Key.Escape); break;
            case "More" when Person.CanClick("Missions"): break;
            case "Tile" or "Row": player.Click($"the first {step}", () => FirstOf(step)); break;
            case "TeaBreak": player.DoFor(step, "Join"); player.Do(Confirm); break;
            case "WorldBoss": player.Click(step); player.WaitForLink(); break;
            case "Tabs": OpenTabs(player); break;
            case [>= '0' and <= '9', ..]: player.Click(uint.Parse(step)); break;
            default: player.Click(step); break;
        }
        player.WaitForServer();
        player.Watch(0.6f);
        player.WaitFor("the way to the next screen", () => !AutoFade.isFade);
        player.WaitForServer();
    }

    static RectTransform? FirstOf(string kind) => Person.Seen<BaseScrollItem>()
        .Where(row => (kind == "Row" || row is ThingTile) && row.GetAbove<ScrollView>() != null)
        .Select(row => (RectTransform)row.Transform)
        .FirstOrDefault(Person.IsWithinReach);

    static void OpenTabs(Person player)
    {
        foreach (var tab in Person.Seen<TabToggle>().Where(tab => !tab.IsOn).ToList())
            if (tab && tab.IsActive && Person.IsWithinReach((RectTransform)tab.Transform))
            {
                player.Click($"the tab {tab.Name}", () => (RectTransform)tab.Transform);
                player.WaitForServer();
                player.Shoot(tab.Name);
            }
    }

    void Look(Person player, string step)
    {
        var screen = Top;
        player.Shoot(step);
        if (screen >= PopupUIType.UIType_Message || !Person.CanClick("Help") || !shown.Add($"the help of {screen}"))
            return;
        player.Click("Help");
        player.WaitFor($"the article about {screen}", () => Top == PopupUIType.GameOptionWebView);
        var frontPage = Content.Load<string>(Community.PageOf(Community.FrontPage))!;
        Assert.False(Person.Sees(frontPage.Split('\n')[0]), $"{screen} has no article");
        player.Press(Key.Escape);
        player.WaitFor("the article to close", () => Top == screen);
    }
}
