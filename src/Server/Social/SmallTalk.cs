using Server.Chat;
using Server.Deeds;
using Server.MadeUp;

namespace Server.Social;

/// <summary>
/// Lets made-up players do what nobody has asked for: say something now and then, answer, and see to
/// their guilds. It has a luck of its own, so that the same requests still have the same.
/// </summary>
sealed class SmallTalk : IDisposable
{
    const int LeastQuiet = 45, MostQuiet = 120;

    readonly GameServer server;
    readonly Func<bool> readsKorean;
    readonly SmallTalkLines lines = SmallTalkLines.Load();
    readonly List<Speaker> talkers;
    readonly CancellationTokenSource stop = new();

    /// <param name="readsKorean">Answers <see cref="ReadsKorean"/>.</param>
    public SmallTalk(GameServer server, Func<bool> readsKorean)
    {
        this.server = server;
        this.readsKorean = readsKorean;
        talkers = server.Act(call => MadeUpPlayers.All(call).Select(player => Speaker.Of(player.Hero)).ToList());
        server.Chat.SmallTalk = this;
        _ = Live();
    }

    /// <summary>Whether the games of this machine show Korean; else it is English.</summary>
    public bool ReadsKorean => readsKorean();

    public void Dispose() => stop.Cancel();

    public Speaker? Find(string name) => talkers.Find(talker => talker.Name == name);

    /// <summary>
    /// Somebody of that guild, or anybody for 0; null if there is none. It rather has a name in the reader's letters.
    /// </summary>
    public Speaker? Somebody(long guild = 0)
    {
        var those = guild == 0 ? talkers : server.Act(call =>
        {
            var stored = StoredGuild.Find(call, guild);
            return talkers.FindAll(talker => stored?.MemberOf(talker.HeroIdx) != null);
        });
        var isKorean = ReadsKorean;
        return Any(those.FindAll(talker => SmallTalkLines.IsKorean(talker.Name) == isKorean)) ?? Any(those);
    }

    /// <summary>Lets somebody answer, after a moment, and in Korean to who has used it.</summary>
    public void Answer(Speaker talker, string heard, Action<string> say)
    {
        var pause = Task.Delay(TimeSpan.FromSeconds(1.2), stop.Token);
        pause.ContinueWith(_ =>
        {
            BeSeen(talker);
            say(Words(lines.Answer(heard, Calendar.Now), SmallTalkLines.IsKorean(heard) || ReadsKorean));
        }, TaskContinuationOptions.NotOnCanceled);
    }

    void BeSeen(Speaker talker) => server.Act(call =>
    {
        if (call.For(talker.HeroIdx) is { } madeUp)
            Presence.Show(madeUp);
    });

    static string Words(SmallTalkLines.Line line, bool inKorean) => inKorean ? line.Korean : line.English;

    static T? Any<T>(List<T> things) where T : class =>
        things.Count > 0 ? things[Random.Shared.Next(things.Count)] : null;

    async Task Live()
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        for (var quiet = LeastQuiet; await seconds.WaitForNextTickAsync() && !stop.IsCancellationRequested; quiet--)
            try
            {
                MadeUpGuilds.Act(server);
                if (quiet > 0 || Somebody() is not { } talker)
                    continue;
                quiet = Random.Shared.Next(LeastQuiet, MostQuiet);
                BeSeen(talker);
                server.Chat.Say(talker, Channels.First, Words(lines.Remark(Calendar.Now), ReadsKorean));
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                Log.Warning($"Made-up players have stumbled: {e.Message}");
            }
    }
}
