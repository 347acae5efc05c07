using Engine.Core;
using Game.App;
using Rules.Tables;

namespace Server.Tests;

/// <summary>The game's own clients in a world without a window, and what they write to the log.</summary>
sealed class GameClient : IDisposable
{
    readonly World world = new();
    readonly StringTemplate words = Tables.String;
    readonly TextWriter console = Console.Error;
    readonly StringWriter log = new();

    /// <param name="texts">Each reads as "Text" and its number.</param>
    public GameClient(TestServer server, params ReadOnlySpan<uint> texts)
    {
        Console.SetError(TextWriter.Synchronized(log));
        Log.Shown = Severity.Info;
        Tables.AddTemplate(new StringTemplate());
        foreach (var text in texts)
            Tables.String.AddToCollection(new() { m_uID = text, m_szData = $"Text {text}" });
        QRVUtility.QRVSetting.UseQRV = true;
        QRVUtility.QRVSetting.QRV_URL = $"http://127.0.0.1:{server.Port}/API/GetServiceInfo.aspx";
        var asked = VezNetworkManger.Instance.StartRoutine(QRVUtility.RunQRVProcess());
        Play(() => asked.IsDone);
    }

    public string Said => log.ToString();

    public void Dispose()
    {
        world.Dispose();
        Tables.AddTemplate(words);
        Console.SetError(console);
        Log.Shown = Severity.Error;
    }

    /// <summary>Takes over the session of a player.</summary>
    public static void LogIn(Player player)
    {
        var user = player.Login.UserInfo;
        VezDataManager.User.session_id = user.SessionId;
        VezDataManager.User.user_idx = user.UserIdx;
    }

    /// <summary>Lets time pass until something has happened.</summary>
    public void Play(Func<bool> until) => Assert.True(SpinWait.SpinUntil(() =>
    {
        world.Step(1 / 30f);
        return until();
    }, TimeSpan.FromSeconds(20)), "nothing happens: " + log);
}
