using Game.App;
using Game.Model;

namespace Playthrough.Tests;

/// <summary>What every playthrough begins with: a server and a device that have never seen a player, and the way into the lobby.</summary>
public abstract class Journey : IDisposable
{
    protected const uint TouchToStart = 201010001, Guest = 201040003, GuestYes = 201040004, Confirm = 200010001;

    private protected readonly LocalServer server = new();
    private protected readonly string home = Directory.CreateTempSubdirectory("home-").FullName;

    public virtual void Dispose()
    {
        server.Dispose();
        Directory.Delete(home, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>From the title to the lobby, as a new guest.</summary>
    /// <param name="kind">Which of the three heroes.</param>
    private protected static void MakeHero(Person player, string heroName, string kind = "Sina")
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
        player.Click(GuestYes);
        NameHero(player, heroName, kind);
    }

    /// <summary>From the opening movie on.</summary>
    private protected static void NameHero(Person player, string heroName, string kind = "Sina")
    {
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.IntroScene);
        player.Click(kind);
        player.Click("Start");
        player.Write(heroName);
        player.Click(Confirm);
        player.WaitForScene(SceneType.LobbyScene);
    }
}
