using System.Diagnostics;

namespace Playthrough.Tests;

/// <summary>The server that comes with the game, as a program of its own with a folder of its own.</summary>
sealed class LocalServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server-").FullName;
    Process process;

    public LocalServer() => (process, Address) = Start();

    /// <summary>HOST:PORT</summary>
    public string Address { get; private set; }

    (Process, string) Start()
    {
        // Beside the folder of this project stands that of the server.
        var program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Server/debug/Server.dll"));
        var started = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder]) { RedirectStandardOutput = true })!;
        return (started, started.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server does not start"));
    }

    public void Die()
    {
        process.Kill();
        process.WaitForExit();
    }

    /// <summary>It is found where it was.</summary>
    public void ComeBack() => (process, Address) = Start();

    public void Dispose()
    {
        Die();
        Directory.Delete(folder, recursive: true);
    }
}
