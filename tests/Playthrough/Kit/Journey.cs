using System.Text.Json;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// What every playthrough begins with: a server and a device that have never seen a player, and the way into the lobby.
/// </summary>
public abstract class Journey : IDisposable
{
    protected internal const uint TouchToStart = 201010001, Guest = 201040003, Confirm = Texts.Ok, ConnectionFailure = 254010101;

    private protected readonly LocalServer server;
    private protected readonly string home = Directory.CreateTempSubdirectory("home-").FullName;

    readonly List<IDisposable> people = [];

    /// <summary>For a long theory that plays the same in each: the second one is there for its pictures.</summary>
    public static TheoryData<SystemLanguage> Languages =>
        Person.TakesPictures ? [SystemLanguage.English, SystemLanguage.Korean] : [SystemLanguage.English];

    protected Journey() => server = new(home);

    public virtual void Dispose()
    {
        try
        {
            people.ForEach(person => person.Dispose());
        }
        finally
        {
            End();
        }
        GC.SuppressFinalize(this);
    }

    void End()
    {
        server.Dispose();
        Directory.Delete(home, recursive: true);
    }

    /// <summary>A player in the lobby who has the tutorial behind him. He leaves with the end of the test.</summary>
    /// <param name="name">Of the hero; it also begins the names of the pictures.</param>
    /// <param name="cheats">What the server has made of the hero before, as
    /// for the console: "setlevel 30", "addgold 50000".</param>
    private protected Person Begin(string name, params string[] cheats) =>
        Begin(name, CharacterConstant.SINA, SystemLanguage.English, cheats);

    /// <inheritdoc cref="Begin(string, string[])"/>
    private protected Person Begin(string name, CharacterConstant kind, SystemLanguage language, params string[] cheats)
    {
        Prepare(home, name, kind, cheats);
        var player = new Person(name, Service, home, language, Draws);
        people.Add(player);
        Arrive(player);
        return player;
    }

    /// <summary>One more player in the lobby, with a game of his own on the same server.</summary>
    private protected OtherPerson BeginElsewhere(string name, CharacterConstant kind = CharacterConstant.RESIAK, params string[] cheats)
    {
        var device = Path.Combine(home, name);
        Prepare(device, name, kind, cheats);
        var other = new OtherPerson(name, server, device, people.OfType<Person>().FirstOrDefault());
        people.Insert(0, other);
        return other;
    }

    /// <summary>Where the player's game finds its servers, as HOST:PORT.</summary>
    private protected virtual string Service => server.Address;

    /// <summary>The tests of this class are about what is drawn.</summary>
    private protected virtual bool Draws => false;

    /// <summary>
    /// The lobby greets its players with offers and the gift of the day, which is in the way of most tests.
    /// </summary>
    private protected bool GetsNews { get; set; }

    /// <summary>Signs in, and closes what the lobby opens by itself.</summary>
    internal static void Arrive(Person player)
    {
        player.SignIn();
        CloseNews(player);
    }

    static void CloseNews(Person player)
    {
        player.Watch(1);
        player.WaitForServer();
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(0.3f);
    }

    /// <summary>Makes an account as a game would, and a device that remembers it.</summary>
    void Prepare(string device, string name, CharacterConstant kind, string[] cheats)
    {
        var stranger = Player.Unknown(server.Port);
        var guest = stranger.Ask<CreateAccountResponse>(MsgID.MsgCreateAccount,
            new CreateAccountRequest { PlatformCode = (int)PlatformCode.GUEST }).Platformid;
        stranger.Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest
        {
            Platformid = guest, HeroID = (int)kind, Nickname = name,
        });
        var owner = new Player(server.Port, guest);
        foreach (var (command, value) in cheats.Prepend("skiptutorial")
            .Prepend($"skipattendance {(GetsNews ? 0 : 1000)}")
            .Select(ReadCheat))
            owner.Ask<CheatGameResponse>(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = command, CheatValue = value });
        AtomicFile.Write(Path.Combine(device, "options.json"), JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, string>
        {
            [nameof(GameData.GuestPlatformID)] = guest, [nameof(GameData.AccountPlatformID)] = guest,
            ["PrevLoginType"] = $"{(int)PlatformCode.GUEST}", [nameof(GameData.AgreementL)] = "True",
            [nameof(GameOptionType.FirstLobby)] = $"{!GetsNews}",
        }));
    }

    internal static (string Command, int Value) ReadCheat(string line) =>
        line.Split(' ') is [var command, var value] ? (command, int.Parse(value)) : (line, 0);

    /// <summary>
    /// From the title to the lobby, as a new guest. For tests of that
    /// road; the others <see cref="Begin(string, string[])"/>.
    /// </summary>
    /// <param name="kind">Which of the three heroes.</param>
    /// <param name="fightsFirstBattle">It ends where that battle
    /// begins, instead of with the first lessons behind.</param>
    private protected static void MakeHero(Person player, string heroName, string kind = "Sina", bool fightsFirstBattle = false)
    {
        player.Read(TouchToStart);
        player.Touch();
        if (LocalizeSetting.CurrentLanguage == SystemLanguage.Korean)
        {
            player.Click("Terms");
            player.Click("Privacy");
            player.Click(Confirm);
        }
        player.Click(Guest);
        NameHero(player, heroName, kind, fightsFirstBattle);
    }

    /// <summary>From the opening movie on.</summary>
    private protected static void NameHero(Person player, string heroName, string kind = "Sina", bool fightsFirstBattle = false)
    {
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.IntroScene);
        player.Click(kind);
        player.Click("Start");
        player.Write(heroName);
        player.Click(Confirm);
        player.WaitForScene(SceneType.GameScene);
        if (!fightsFirstBattle)
            PassFirstLessons(player);
    }

    /// <summary>To a lobby that lets him do what he likes.</summary>
    private protected static void PassFirstLessons(Person player)
    {
        VezTutorialManager.Instance.SetForcCompleteTutorialGroup(15060, (int)eGroupDefine.Force, bSkip: true);
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
        SettleInLobby(player);
    }

    static void SettleInLobby(Person player)
    {
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitFor("the lobby to be seen", () => !AutoFade.isFade);
        CloseNews(player);
    }
}
