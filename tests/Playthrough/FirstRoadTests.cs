/*
 * Walks from the title screen to the lobby as a guest, with the wrong turns on the way: a dead
 * server, refused names and a server that doesn't know the guest. What carries over between two
 * sign-ins is held by the fields server and home, so a test chooses who comes back by keeping or
 * replacing one of them. Each Person is disposed before the next one starts. MakeHero and NameHero
 * are the short way to a hero for tests that need one to exist.
 */
using Engine.Core;
using Game.App;
using Game.Model;

namespace Playthrough.Tests;

/// <summary>From the start of the game to the lobby.</summary>
public sealed class FirstRoadTests : IDisposable
{
    const uint TouchToStart = 201010001, Guest = 201040003, GuestYes = 201040004, Confirm = 200010001, NameTaken = 202020005,
        WrongLength = 202020008, WrongLetters = 202020007, ConnectionFailure = 254010101,
        GuestUnknown = 201040011, BeginAnew = 201040012;

    readonly LocalServer server = new();
    /// <summary>
    /// Stands for one device: a Person started on the same folder is known as the same guest.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("home-").FullName;

    public void Dispose()
    {
        server.Dispose();
        // Delete throws when the folder is missing, so the test that removes it halfway relies on
        // the next Person to make it again.
        Directory.Delete(home, recursive: true);
    }

    [Theory]
    [InlineData(SystemLanguage.English, "Odessa")]
    [InlineData(SystemLanguage.Korean, "새벽별")]
    public void A_new_player_comes_into_the_lobby_and_the_next_day_straight_back(SystemLanguage language, string heroName)
    {
        using (var player = new Person(language.ToString(), server, home, language))
        {
            player.Read(TouchToStart);
            player.Watch(2);
            player.Shoot("title");
            player.Touch();
            // The terms come up in Korean only, between the title and the choice of the sign-in.
            if (language == SystemLanguage.Korean)
                Agree(player);
            player.Click(Guest);
            player.Shoot("guest");
            player.Click(GuestYes);
            player.Watch(3);
            player.Shoot("movie");
            player.Click("SkipMovie");

            player.WaitForScene(SceneType.IntroScene);
            player.Click("Sina");
            player.Shoot("heroes");
            player.Click("Start");
            player.Write(heroName);
            player.Shoot("name");
            player.Click(Confirm);

            player.WaitForScene(SceneType.LobbyScene);
            player.Watch(2);
            player.Shoot("lobby");
            Assert.Equal(heroName, VezDataManager.Hero.Nickname);
        }
        // Same server and same folder: one touch leads into the lobby, with no question about
        // guests and no movie.
        using (var player = new Person($"{language}-again", server, home, language))
        {
            player.Read(TouchToStart);
            player.Touch();
            player.WaitForScene(SceneType.LobbyScene);
            Assert.Equal(heroName, VezDataManager.Hero.Nickname);
        }
    }

    [Fact]
    public void Whatever_goes_wrong_is_told_and_can_be_gone_on_from()
    {
        // Leaves the name Sina taken on the server, which the last of the refused names below
        // needs.
        using (var first = new Person("first", server, home, SystemLanguage.English))
            MakeHero(first, "Sina");
        Directory.Delete(home, recursive: true); // somebody else, on another device

        using var player = new Person("trouble", server, home, SystemLanguage.English);
        player.Read(TouchToStart);
        player.Touch();
        // Dies after the title has been passed, so the failure meets the guest's sign-in.
        server.Die();
        player.Click(Guest);
        player.Click(GuestYes);
        player.Read(LocalizeSetting.GetText(ConstString.SERVICE_OUT_OF_REACH));
        player.Shoot("no-server");
        server.ComeBack();
        player.ClickWords(LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY));

        // Trying again leads back to the title, so the whole way is walked once more.
        player.Read(TouchToStart);
        player.Touch();
        player.Click(Guest);
        player.Click(GuestYes);
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.IntroScene);
        // One letter is too short, angle brackets are not allowed, and "sina" is refused beside
        // "Sina", so case makes no difference. After each refusal Start has to be clicked again.
        foreach (var (name, answer) in new[] { ("A", WrongLength), ("Ab <size=90>", WrongLetters), ("sina", NameTaken) })
        {
            player.Click("Start");
            player.Write(name);
            player.Click(Confirm);
            player.Read(answer);
            player.Shoot(answer.ToString());
        }
        player.Click("Start");
        player.Write("Odessa");
        // Dies once the name is written, so it is the making of the hero that fails.
        server.Die();
        player.Click(Confirm);
        player.Read(ConnectionFailure);
        player.Shoot("server-gone");
        server.ComeBack();
        // Here Confirm closes the message about the connection; the player is then back at the
        // title and not in the lobby.
        player.Click(Confirm);
        player.Read(TouchToStart);
    }

    [Fact]
    public void A_guest_begins_anew_on_another_server_and_finds_his_hero_again_at_home()
    {
        using (var player = new Person("home", server, home, SystemLanguage.English))
            MakeHero(player, "Sina");
        // The folder knows a guest, but this server has never seen him, which brings up the
        // question. The player is disposed before the server, as usings end in reverse order.
        using (var elsewhere = new LocalServer())
        using (var player = new Person("away", elsewhere, home, SystemLanguage.English))
        {
            player.Read(TouchToStart);
            player.Touch();
            player.Read(GuestUnknown);
            player.Shoot("question");
            player.Click(BeginAnew);
            NameHero(player, "Odessa");
        }

        // The first server and the same folder again: beginning anew elsewhere must not have cost
        // the guest his place here.
        using var back = new Person("back", server, home, SystemLanguage.English);
        back.Read(TouchToStart);
        back.Touch();
        back.WaitForScene(SceneType.LobbyScene);
        Assert.Equal("Sina", VezDataManager.Hero.Nickname);
    }

    /// <summary>
    /// Works in English only, as it has no step for the terms. No hero is clicked, so the one that
    /// is chosen beforehand is taken.
    /// </summary>
    internal static void MakeHero(Person player, string heroName)
    {
        player.Read(TouchToStart);
        player.Touch();
        player.Click(Guest);
        player.Click(GuestYes);
        NameHero(player, heroName);
    }

    /// <summary>
    /// Begins at the opening movie, where both a new guest and one who begins anew arrive, and
    /// returns when the lobby is there.
    /// </summary>
    static void NameHero(Person player, string heroName)
    {
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.IntroScene);
        player.Click("Start");
        player.Write(heroName);
        player.Click(Confirm);
        player.WaitForScene(SceneType.LobbyScene);
    }

    /// <summary>
    /// Both boxes have to be ticked before Confirm leads on to the sign-in.
    /// </summary>
    static void Agree(Person player)
    {
        player.Click("Terms");
        player.Shoot("terms");
        player.Click("Privacy");
        player.Click(Confirm);
    }
}
