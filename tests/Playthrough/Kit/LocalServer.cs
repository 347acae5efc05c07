using System.Diagnostics;

namespace Playthrough.Tests;

/// <summary>
/// The server that comes with the game, as a program of its own with a folder of
/// its own. It takes cheats, and starts when it is first asked for.
/// </summary>
/// <param name="home">Where the game keeps what it remembers; without it, the server knows nothing of any game.</param>
sealed class LocalServer(string? home = null) : IDisposable
{
    readonly string folder = home == null
        ? Directory.CreateTempSubdirectory("server-").FullName
        : Path.Combine(home, "server");
    Process? process;
    string? address;

    /// <summary>More arguments the program gets at its next start.</summary>
    public List<string> Options { get; } = [];

    /// <summary>Whether it takes the developers' commands from its next start on.</summary>
    public bool TakesCheats { get; set; } = true;

    /// <summary>What its clock shows at its next start. As it stands, a Wednesday morning.</summary>
    public DateTime StartsAt { get; set; } = new(2030, 1, 9, 10, 0, 0);

    /// <summary>What decides its random numbers from its next start on.</summary>
    public int Seed { get; set; } = 1;

    /// <summary>Where games reach it: HOST:PORT.</summary>
    public string Address => address ?? Start();

    public int Port => int.Parse(Address.Split(':')[^1]);

    string Start()
    {
        // Beside the folder of this project stands that of the server.
        var program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Server/debug/Server.dll"));
        process = Process.Start(new ProcessStartInfo("dotnet",
            [program, "--data", folder, "--follow", "--now", $"{StartsAt:s}", "--seed", $"{Seed}", .. Options])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, Environment = { ["ZARN_CHEATS"] = TakesCheats ? "1" : "0" },
        })!;
        return address = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server does not start");
    }

    /// <summary>
    /// Sets its clock forward, or back, while it runs. Games learn of it only from what it tells them.
    /// </summary>
    public void Skip(TimeSpan time)
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var reply = client.Send(new(HttpMethod.Post, $"http://{Address}/Skip/{(int)time.TotalSeconds}")).EnsureSuccessStatusCode();
        StartsAt += time;
    }

    /// <summary>It stays there and answers nothing more, until it dies.</summary>
    public void Freeze() =>
        Process.Start("bash", ["-c", $"kill -STOP {process!.Id}"]).WaitForExit(); // a bare system has no other kill

    public void Die()
    {
        process?.Kill();
        process?.WaitForExit();
    }

    /// <summary>Starts it again after it went away, at the same address.</summary>
    public void ComeBack() => Start();

    public void Dispose()
    {
        Die();
        if (Directory.Exists(folder)) // whoever never asked for a server has none
            Directory.Delete(folder, recursive: true);
    }
}
