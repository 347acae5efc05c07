using System.Text.Json;
using Engine.Assets;
using Server.Chat;
using Server.MadeUp;

namespace Server.Social;

/// <summary>
/// Lets made-up players do what nobody has asked for: say something now and then, answer, and see to their guilds. It has
/// a luck of its own, so that the same requests still have the same.
/// </summary>
sealed class SmallTalk : IDisposable
{
    const string File = "SmallTalk";
    const int LeastQuiet = 45, MostQuiet = 120;

    sealed record Lines(string[] Remarks, string[] Answers, string[] KoreanAnswers);

    readonly GameServer server;
    readonly Lines lines = JsonSerializer.Deserialize<Lines>(Content.Load<string>(File)!)!;
    readonly List<Speaker> talkers;
    readonly CancellationTokenSource stop = new();

    public SmallTalk(GameServer server)
    {
        this.server = server;
        talkers = server.Act(call => MadeUpPlayers.All(call).Select(player => Speaker.Of(player.Hero)).ToList());
        server.Chat.SmallTalk = this;
        _ = Live();
    }

    public void Dispose() => stop.Cancel();

    public Speaker? Find(string name) => talkers.Find(talker => talker.Name == name);

    /// <summary>Somebody of that guild, or anybody for 0; null if there is none.</summary>
    public Speaker? Somebody(long guild = 0) => guild == 0 ? Any(talkers)
        : Any(server.Act(call => talkers.FindAll(talker => StoredGuild.Find(call, guild)?.MemberOf(talker.HeroIdx) != null)));

    /// <summary>After a moment, and in Korean to who has used it.</summary>
    public void Answer(string heard, Action<string> say) => Task.Delay(TimeSpan.FromSeconds(1.2), stop.Token).ContinueWith(
        _ => say(Any(heard.Any(letter => letter is >= '가' and <= '힣') ? lines.KoreanAnswers : lines.Answers)!), TaskContinuationOptions.NotOnCanceled);

    static T? Any<T>(IReadOnlyList<T> things) where T : class => things.Count > 0 ? things[Random.Shared.Next(things.Count)] : null;

    async Task Live()
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        for (var quiet = LeastQuiet; await seconds.WaitForNextTickAsync() && !stop.IsCancellationRequested; quiet--)
            try
            {
                server.Act(MadeUpGuilds.Act);
                if (quiet > 0 || Somebody() is not { } talker)
                    continue;
                quiet = Random.Shared.Next(LeastQuiet, MostQuiet);
                server.Chat.Say(talker, Channels.First, Any(lines.Remarks)!);
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                Console.Error.WriteLine($"Made-up players have stumbled: {e.Message}");
            }
    }
}
