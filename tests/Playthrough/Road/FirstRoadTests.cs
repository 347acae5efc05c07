using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>From the start of the game to the lobby.</summary>
public sealed class FirstRoadTests : Journey
{
    const uint WrongLength = 202020008, WrongLetters = 202020007, GuestUnknown = 201040011, IsKept = 201040015, GoOn = 201040016,
        BannedWord = 200020127, PlaysElsewhere = 201010003;

    [Theory]
    [InlineData(SystemLanguage.English, "Odessa")]
    [InlineData(SystemLanguage.Korean, "새벽별")]
    public void A_new_player_comes_into_the_lobby_and_the_next_day_straight_back(SystemLanguage language, string heroName)
    {
        using (var player = new Person(language.ToString(), server, home, language))
        {
            player.WaitFor("the first movie", () => GameObject.Find("Outtro(Clone)"));
            player.Watch(1);
            player.ShootNow("waiting");
            player.Read(TouchToStart);
            player.Shoot("title");
            player.Touch();
            if (language == SystemLanguage.Korean)
                Agree(player);
            player.Read(Guest);
            player.Shoot("ways-in");
            player.Click(Guest);
            player.Watch(1.5f);
            player.Shoot("movie");
            player.Click("SkipMovie");

            player.WaitForScene(SceneType.IntroScene);
            MeetHeroes(player);
            player.Click("Start");
            player.Write(heroName);
            player.Shoot("name");
            player.Press(Key.Enter);
            player.WaitFor("the picture between two scenes", () => GameObject.FindFirst<LodingUI>() && !AutoFade.isFade);
            player.ShootNow("loading");

            player.WaitForScene(SceneType.GameScene);
            player.Click("Skip");
            player.Click("TutorialSkip");
            player.Click(Confirm);
            player.WaitForScene(SceneType.LobbyScene);
            player.WaitFor("the first lesson, which isn't skipped with the battle", () => !AutoFade.isFade && Pupil.IsTalking);
            player.Shoot("lesson");
            PassFirstLessons(player);
            player.Watch(2);
            player.Shoot("lobby");
            Assert.Equal(CharacterConstant.SINA, VezDataManager.Hero.Type); // though her partner was looked at last
            EndTutorial(player, skips: language == SystemLanguage.English);
            Assert.Equal(heroName, VezDataManager.Hero.Nickname);
        }
        if (language == SystemLanguage.English)
            File.Delete(Path.Combine(home, "options.json")); // other options are no other player
        using (var player = new Person($"{language}-again", server, home, language))
        {
            player.Read(TouchToStart);
            player.Press(Key.PadStart);
            Assert.Null(VezUIManager.Instance.GetLastActivePopup()); // it doesn't ask whether to leave
            player.WaitForScene(SceneType.LobbyScene);
            Assert.Equal(heroName, VezDataManager.Hero.Nickname);
        }
    }

    [Fact]
    public void Whatever_goes_wrong_is_told_and_can_be_gone_on_from()
    {
        using (var first = new Person("first", server, home, SystemLanguage.English))
            MakeHero(first, "Sina");
        Array.ForEach(Directory.GetFiles(home), File.Delete); // somebody else, on another device

        using var player = new Person("trouble", server, home, SystemLanguage.English);
        player.Read(TouchToStart);
        player.Touch();
        player.Expect("Connection refused");
        server.Die();
        player.Click(Guest);
        player.Read(LocalizeSetting.GetText(ConstString.SERVICE_OUT_OF_REACH));
        player.Shoot("no-server");
        server.ComeBack();
        player.ClickWords(LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY));

        player.Read(TouchToStart);
        player.Touch();
        player.Click(Guest);
        player.Click(Texts.NewJourney); // and leave the first one to himself
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.IntroScene);
        player.Click("Start");
        foreach (var (name, answer) in new[] { ("A", WrongLength), ("Ab <size=90>", WrongLetters), ("ThirteenLetters", WrongLength), ("sina", Texts.NameIsTaken) })
        {
            Rewrite(player, name);
            player.Click(Confirm);
            player.Read(answer);
            player.Shoot(answer.ToString());
            Assert.Equal(name, GameObject.FindFirst<InputField>()!.Value); // to be mended
        }
        Rewrite(player, "TheAdmin");
        player.Click(Confirm);
        player.Read(TemplateExtension.GetTextFormat(BannedWord, "admin"));
        player.Shoot("banned");
        Rewrite(player, "Odessa");
        server.Die();
        player.Click(Confirm);
        player.Read(ConnectionFailure);
        player.Shoot("server-gone");
        server.ComeBack();
        player.Click(Confirm);
        player.WaitForScene(SceneType.GameScene);
        Assert.Equal("Odessa", VezDataManager.Hero.Nickname);
    }

    [Fact]
    public void A_guest_begins_anew_on_another_server_and_finds_his_hero_again_at_home()
    {
        using (var player = new Person("home", server, home, SystemLanguage.English))
            MakeHero(player, "Sina");
        using (var elsewhere = new LocalServer())
        using (var player = new Person("away", elsewhere, home, SystemLanguage.English))
        {
            player.Read(TouchToStart);
            player.Touch();
            player.Read(GuestUnknown);
            player.Shoot("question");
            player.Click(Texts.NewJourney);
            NameHero(player, "Odessa");
        }

        using var back = new Person("back", server, home, SystemLanguage.English);
        back.Read(TouchToStart);
        back.Touch();
        back.WaitForScene(SceneType.LobbyScene);
        Assert.Equal("Sina", VezDataManager.Hero.Nickname);
    }

    [Fact]
    public void A_guest_whose_other_game_has_signed_him_out_comes_back_when_he_says_so()
    {
        var player = Begin("Odessa");
        _ = new Player(server.Port, VezDataManager.GameData.GuestPlatformID);
        player.Read(PlaysElsewhere);
        player.Shoot("signed-out");
        player.Click(Confirm);
        player.Read(TouchToStart);
        player.Touch();
        player.Click(Guest);
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Equal("Odessa", VezDataManager.Hero.Nickname);
    }

    [Fact]
    public void Whose_options_are_lost_is_led_back_to_his_only_hero()
    {
        using (var player = new Person("first", server, home, SystemLanguage.English))
            MakeHero(player, "Odessa");
        Array.ForEach(Directory.GetFiles(home), File.Delete);
        server.Die();
        server.ComeBack();

        using var again = new Person("lost", server, home, SystemLanguage.English);
        again.Read(TouchToStart);
        again.Touch();
        again.Click(Guest);
        again.Read(TemplateExtension.GetTextFormat(IsKept, "Odessa", 1));
        again.Shoot("offer");
        again.Click(GoOn);
        again.WaitForScene(SceneType.LobbyScene);
        Assert.Equal("Odessa", VezDataManager.Hero.Nickname);
        Assert.Null(LostGuest.FindIn(Path.Combine(home, "server")));
    }

    static void Rewrite(Person player, string name)
    {
        GameObject.FindFirst<InputField>()!.Value = "";
        player.Write(name);
    }

    static void MeetHeroes(Person player)
    {
        foreach (var (hero, name, seconds) in new[] { ("Resiak", 300000001u, 0.2f), ("Rai", 300000005u, 2.1f), ("Sina", 300000003u, 1f) })
        {
            player.Click(hero);
            player.Watch(seconds);
            player.Shoot(hero);
            Assert.Equal([$"Dum_{hero}"], GameObject.Find("World")!.GetAllBelow<Transform>().Where(t => t.Parent!.Name == "World" && t.Name.StartsWith("Dum_")).Select(t => t.Name));
            Assert.True(GameObject.Find($"Skill_{hero}(Clone)"));
            player.Read(name);
        }
        player.Click("Turn");
        player.Read(TemplateExtension.GetText(Tables.PC.GetPCInfo((uint)CharacterConstant.SHADOW)!.m_uiTIDClassNameRef));
        player.Shoot("partner");
    }

    /// <summary>What ends the first battle, laid over the lobby: nobody has to fight it for that.</summary>
    static void EndTutorial(Person player, bool skips)
    {
        VezAssetBundleManager.Instantiate("UI/Tutorial/Panel(TutorialEnd)", GameObject.Find("MainUI")!.Transform.Find("Static")!);
        VezUIManager.Instance.HideCanvasGroup(CanvasGroupType.Top);
        VezTutorialManager.Instance.StartRoutine(VezTutorialManager.DelayPlayTutorialMovie(0.2f));
        player.Watch(2);
        player.Shoot("tutorial-end");
        if (skips)
            player.Click("SkipMovie");
        player.WaitFor("the way to the lobby", () => VezSceneManager.Instance.IsLoading);
        player.WaitForScene(SceneType.LobbyScene);
        Assert.False(GameObject.Find("Tutorial_End(Clone)"));
    }

    static void Agree(Person player)
    {
        player.Click("Terms");
        player.Shoot("terms");
        player.Click("Privacy");
        player.Shoot("agreed");
        player.Click(Confirm);
    }
}
