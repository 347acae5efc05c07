using System.Diagnostics;
using System.Net;
using Game.Net;
using OvrinProtocol;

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
        })!;
        started.Add(process);
        return (process, IPEndPoint.Parse(process.StandardOutput.ReadLine() ?? "").Port);
    }

    [Fact]
    public async Task What_was_answered_is_kept_however_suddenly_the_server_dies()
    {
        var (random, guest) = (new Random(1), new CreateAccountRequest { PlatformCode = (int)PlatformCode.GUEST });
        var (process, port) = Start();
        for (var round = 0; round < 3; round++)
        {
            var accounts = new List<string> { Player.Unknown(port).Ask<CreateAccountResponse>(MsgID.MsgCreateAccount, guest).Platformid };
            var dying = Task.Delay(random.Next(200)).ContinueWith(_ => process.Kill());
            while (Player.Unknown(port).Send(MsgID.MsgCreateAccount, guest) is (RequestStatus.Success, { } reply))
                accounts.Add(CreateAccountResponse.Parser.ParseFrom(reply.Data).Platformid);
            await dying;
            process = Start().Process;

            foreach (var id in accounts)
                Assert.Equal(ErrorCode.HeroNoneCreateHeroFirstBeforeLogin, Player.Unknown(port).Send(MsgID.MsgLogin, new LoginRequest { PlatformId = id }).Item2!.ErrorCode);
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
