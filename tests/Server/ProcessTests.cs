using System.Diagnostics;
using System.Net;
using OvrinProtocol;
using Protocol.Packets;

namespace Server.Tests;

/// <summary>The server as a program of its own.</summary>
public sealed class ProcessTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly List<Process> started = [];

    public void Dispose()
    {
        foreach (var process in started)
            process.Kill();
        Directory.Delete(folder, recursive: true);
    }

    (Process Process, int Port) Start(params string[] options)
    {
        var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(GameServer).Assembly.Location, "--data", folder, .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { ["ZARN_CHEATS"] = "1" },
        })!;
        started.Add(process);
        return (process, IPEndPoint.Parse(process.StandardOutput.ReadLine() ?? "").Port);
    }

    /// <summary>Each purchase takes garnet, and gives gold and mileage. KILLS=100 is the long form.</summary>
    [Fact]
    public void What_was_answered_is_kept_once_and_whole_however_suddenly_the_server_dies()
    {
        const int clients = 16, cash = 1_000_000_000, price = 20, gold = 20_000, mileage = 2;
        var random = new Random(1);
        var kills = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "3");
        var (process, port) = Start();
        var players = Enumerable.Range(0, clients).Select(Enter).ToArray();
        var bought = new int[clients];
        for (var kill = 0; kill < kills; kill++)
        {
            var before = bought.Sum();
            var buyers = players.Select((_, i) => new Thread(() => { while (Buy(i)) { } })).ToList();
            buyers.ForEach(buyer => buyer.Start());
            Assert.True(SpinWait.SpinUntil(() => bought.Sum() > before, TimeSpan.FromSeconds(60)));
            Thread.Sleep(random.Next(200));
            process.Kill();
            process.WaitForExit();
            buyers.ForEach(buyer => buyer.Join());
            (process, port) = Start();
            Array.ForEach(players, player => player.Port = port);
        }

        foreach (var (i, player) in players.Index())
        {
            Assert.True(Buy(i)); // that of which he never heard
            var user = new Player(port, player.PlatformId).Login.UserInfo;
            Assert.Equal((cash - bought[i] * price, bought[i] * gold, bought[i] * mileage),
                (user.CashPoint, user.HeroList[0].Gold, user.Mileage));
        }

        Player Enter(int number)
        {
            var stranger = Player.Unknown(port);
            var guest = stranger.Ask<CreateAccountResponse>(MsgID.MsgCreateAccount,
                new CreateAccountRequest { PlatformCode = (int)PlatformCode.GUEST }).Platformid;
            stranger.Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest
            {
                Platformid = guest, HeroID = 1, Nickname = $"Buyer{number}",
            });
            var player = new Player(port, guest);
            player.Ask<CheatGameResponse>(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = "addcash", CheatValue = cash });
            return player;
        }

        // One that gets no answer is asked again under its number, as a game does.
        bool Buy(int i)
        {
            var isAnswered = players[i].Send(MsgID.MsgPurchaseShop,
                new PurchaseShopRequest { ShopProductTemplateId = 301 }).Item2?.ErrorCode == ErrorCode.Ok;
            if (isAnswered)
                bought[i]++;
            else
                players[i].TakeBackNumbers();
            return isAnswered;
        }
    }

    [Fact]
    public void Games_on_one_machine_share_a_server_that_ends_with_the_last_of_them()
    {
        var (first, port) = Start("--follow");
        var (second, same) = Start("--follow");
        Assert.Equal(port, same);

        first.StandardInput.Close(); // its game ends
        Assert.False(first.WaitForExit(500));
        second.StandardInput.Close();
        Assert.True(second.WaitForExit(10_000) && first.WaitForExit(10_000));
    }
}
