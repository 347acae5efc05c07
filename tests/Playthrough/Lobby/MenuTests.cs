using System.Text.RegularExpressions;
using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Playthrough.Tests;

/// <summary>Every button of the lobby's menu and of the bar above it.</summary>
public sealed partial class MenuTests : Journey
{
    const uint OpensAfterStage = 209000078;

    Person player = null!;
    Listener heard = null!;

    private protected override bool Draws => true;

    sealed class Listener : EventMessageHandler
    {
        public PopupUIType Asked;

        public override void OnShowPopup(PopupUIType type, object? obj) => Asked = type;
        public override void OnShowHighPopup(PopupUIType type, object? obj) => Asked = type;
    }

    static VezUIManager Screens => VezUIManager.Instance;

    /// <summary>The buttons do the same in each language; a second one is played for its pictures.</summary>
    public static TheoryData<SystemLanguage, string> Players => Person.TakesPictures
        ? new() { { SystemLanguage.English, "Odessa" }, { SystemLanguage.Korean, "새벽별" } }
        : new() { { SystemLanguage.English, "Odessa" } };

    [Theory]
    [MemberData(nameof(Players))]
    public void Every_button_opens_its_screen_or_says_why_not(SystemLanguage language, string heroName)
    {
        EnterLobby(language, heroName);
        player.Shoot("lobby");
        PressTheMenu();
        PressTheBar();
        SeeWhatGoesOn(language, heroName);
        VisitTheHero();
        ComeFurther();
        ChangeTheWindow();
        PressWhatIsSeldomThere();
    }

    [Fact]
    public void Enter_closes_what_only_tells_something()
    {
        EnterLobby(SystemLanguage.English, "Odessa");
        var timer = new TimerPopupContext { titleStringID = 255060001, messageStringID = 255060002, timeValue = 5000 };
        OpenAndPressEnter(PopupUIType.TimerPopupUI, timer);
        OpenAndPressEnter(PopupUIType.BattleRankGradeInfoPopupUI, (int)BattleType.DUEL);

        void OpenAndPressEnter(PopupUIType window, object about)
        {
            VezProxyManager.GetGameProxy()!.ShowHighPopupUI(window, about);
            player.WaitForPopup(window);
            player.Shoot($"{window}");
            player.Press(Key.Enter);
            player.WaitForPopup(None);
        }
    }

    void EnterLobby(SystemLanguage language, string heroName)
    {
        player = Begin(heroName, CharacterConstant.SINA, language, "addcash 1"); // who has nothing sees no offers
        player.Watch(2);
        heard = new GameObject("Listener").Add<Listener>();
    }

    void PressTheMenu()
    {
        Assert.False(Person.CanClick("Friends"));
        Unfold("More");
        player.Shoot("unfolded");
        Opens("Mail", LobbyPostPopupUI);
        Opens("Events", LobbyEventContentUI);
        Opens("Gifts", LobbyAccessRewardPopupUI);
        Opens("Chat", ChattingPopupUI);
        Opens("Gacha", LobbyGachaUI);
        Opens("Missions", LobbyMissionPopupUI);
        Opens("Errands", LobbyFollowerRequestPopupUI);
        Opens("Collection", LobbyItemCollection);
        Opens("Friends", LobbyFriendUI);
        Opens("Arena", LobbyBattleUI);
        Opens("Challenges", LobbyChallengeUI);
        Opens("WorldMap", LobbyWorldUI);
        Refuses("Workshop", Texts.OpensAfterZarnStage);
        Refuses("Guild", OpensAfterStage);
        Refuses("WorldBoss", Texts.FirstClearStoryStage);

        Unfold("HideBottom");
        Assert.False(Person.CanClick("WorldMap"));
        player.Shoot("bottom-hidden");
        Unfold("ShowBottom");
    }

    void PressTheBar()
    {
        player.Hold("CASH", () =>
        {
            player.Read(Tables.Money.FindContextOfType(MoneyType.CASH, true)!.m_uToolTipSubStringTIDRef);
            player.Shoot("tooltip");
        });
        Assert.Equal(None, Screens.GetActivePopup());

        Unfold("Shops");
        player.Shoot("shops");
        Opens("Shop_Nomal", LobbyShopNormalPopupUI);
        Assert.False(Person.CanClick("Shop_Special"));
        Unfold("Shops");
        Opens("Shop_Special", LobbyShopSpecialPopupUI);
        Opens("News", LobbyNotificationUI);

        Unfold("Menu");
        player.Shoot("side-menu");
        player.Touch();
        player.Watch(0.5f);
        Assert.False(Person.CanClick("Options"));
        Unfold("Menu");
        Opens("Attendance", LobbyAttendanceDayPopupUI);
        Unfold("Menu");
        Opens("Options", GameOptionUI);

        Unfold("Menu");
        player.Click("ChangeHero");
        player.Click("Rai");
        player.Watch(2);
        player.Shoot("hero-choice");
        player.Click("Help");
        var article = Base.Content.Load<string>($"Pages/Articles/{Community.ChannelCode}/120")!;
        player.WaitFor("the article about heroes", () => Sees(article));
        player.Watch(0.4f);
        player.Shoot("help");
        player.Click(Texts.OkToClose);
        player.Click("Back");
        player.Watch(0.5f);
        Assert.False(Person.CanClick("Help"));
    }

    void VisitTheHero()
    {
        player.Click("HeroInfo");
        player.Watch(2);
        player.Shoot("hero");
        Assert.False(Person.CanClick("Help"));
        foreach (var screen in (ReadOnlySpan<PopupUIType>)
        [
            LobbyHeroInventory, LobbyHeroCostume, LobbySkillUI, LobbyRuneInventory, LobbyCoreInventory,
            LobbyFollowerPopupUI, LobbyStorageBox,
        ])
            Opens(screen.ToString(), screen);
        Refuses(nameof(LobbyPossessionPopupUI), Texts.OpensAfterZarnStage);
        player.Click("Back");
        Assert.Equal(None, Screens.GetActivePopup());
    }

    /// <summary>Presses on as if the hero had won battles.</summary>
    void ComeFurther()
    {
        var hero = VezDataManager.Hero;
        hero.scenario_state.AddRange(Enumerable.Repeat(3, 15));
        Refuses("Guild", Texts.FromLevel);
        hero.level = 10;
        Opens("Guild", LobbyGuildPopupUI);
        hero.GuildIdx = 7; // the server knows better
        Opens("Guild", LobbyGuildPopupUI);
        Assert.False(hero.IsJoinGuild());

        WaitForTheWorldBoss();

        hero.gold = 12_345_678;
        hero.stamina = 7;
        hero.stamina_remaining_time_sec = 200;
        hero.AccessTimeAccumulatedSec = 3600;
        var events = VezProxyManager.GetGameProxy()!;
        events.OnRefreshMoney();
        events.OnSetActiveMoneyType(MoneyType.HONOR_POINT, MoneyType.STAMINA);
        var gift = GameObject.Find("Gifts")!.Transform.FindDescendant("Icon")!;
        player.WaitFor("the gift to shake", () => gift.LocalScale.X > 1.1f);
        player.Shoot("further");
    }

    /// <summary>It is tomorrow, between his hours by day and those by night.</summary>
    void WaitForTheWorldBoss()
    {
        var night = Tables.WorldBoss.GetWorldBossInfoList(WorldBossType.ERENOS_DARKNESS)![0].m_iOpenTime;
        var boss = VezDataManager.worldBossData;
        var evening = VezDataManager.NetData.ServerTime.Date.AddHours(24 + night);
        VezDataManager.NetData.ServerTime = evening.AddHours(-1.5);
        player.WaitFor("the clock to run", () => Labels.Any(text => text.Value.StartsWith("01:29:5", StringComparison.Ordinal)));
        Refuses("WorldBoss", Texts.ErenosIsAway);
        VezDataManager.NetData.ServerTime = evening.AddSeconds(-2);
        player.WaitFor("the boss to come", () => boss.bossType != WorldBossType.NONE);
        Assert.DoesNotContain(Labels, text => text.Value.AsSpan().Count(':') == 2);
        player.WaitFor("his notice to go", () => Screens.GetActivePopup() == None);
        player.Click("WorldBoss");
        player.WaitForLink();
        player.Press(Key.Escape);
        player.WaitForState(null);
    }

    void ChangeTheWindow()
    {
        foreach (var (shape, width) in (ReadOnlySpan<(string, int)>)[("4x3", 960), ("21x9", 1680)])
        {
            player.ResizeWindow(width, 720);
            player.Watch(0.5f);
            player.Shoot(shape);
            foreach (var button in (ReadOnlySpan<string>)["Mail", "Chat", "More", "Arena", "WorldBoss", "Menu"])
                Assert.True(Person.CanClick(button), $"{button} is out of reach at {shape}");
            player.Click("HeroInfo");
            player.Watch(1);
            player.Shoot($"{shape}-hero");
            player.Click("Back");
        }
    }

    /// <summary>Presses what the lobby of a desktop has, but hides.</summary>
    void PressWhatIsSeldomThere()
    {
        player.ResizeWindow(1280, 720);
        foreach (var button in (ReadOnlySpan<string>)["MainQuest", "Google"])
            Screens.GetStaticPanel()!.FindDescendant(button)!.GameObject.SetActive(true);
        Screens.GetPopupTitleInfoUI()!.SetActiveTopRight(false, false);
        Screens.GetPopupTitleInfoUI()!.SetActiveTopWorldBossUi(true);
        Opens("MainQuest", LobbyMainQuestUI);
        Opens("PartyChat", ChattingPopupUI);
        Unfold("Store");
        player.WaitFor("the store's buttons", () => Person.CanClick("Achievements"));
        player.Shoot("seldom");
    }

    // ---- What a press comes to

    void Unfold(string button)
    {
        player.Click(button);
        player.Watch(0.5f);
    }

    void Opens(string button, PopupUIType screen)
    {
        var below = Screens.GetActivePopup();
        heard.Asked = None;
        player.Click(button);
        player.WaitFor($"{screen} behind {button}", () => heard.Asked == screen && !AutoFade.isFade);
        player.WaitForServer();
        player.Watch(0.4f);
        Assert.Equal(screen, Screens.GetActivePopup());
        player.Shoot(button);
        player.Press(Key.Escape);
        player.WaitFor($"{screen} to go", () => Screens.GetActivePopup() == below);
    }

    /// <param name="words">What the button says instead; anything may stand in its gaps.</param>
    void Refuses(string button, uint words)
    {
        var below = Screens.GetActivePopup();
        heard.Asked = None;
        player.Click(button);
        var pattern = $"^{Regex.Replace(TemplateExtension.GetText(words), @"\{\d\}|[()]", ".+")}$";
        player.WaitFor($"{button} to say {pattern}", () => Labels.Any(text => Regex.IsMatch(text.Value, pattern)));
        player.Watch(Screens.GetActivePopup() == MsgConfirm ? 2 : 0.3f);
        player.Shoot($"{button}-refused");
        if (Screens.GetActivePopup() == MsgConfirm)
            player.Click(Confirm);
        player.WaitFor("the refusal to go", () => Screens.GetActivePopup() == below);
        Assert.Equal(None, heard.Asked);
    }

    static IEnumerable<Text> Labels => Screens.GetCanvas()!.GameObject.GetAllBelow<Text>();

    static bool Sees(string words) => Labels.Any(text => text.Value == words);
}
