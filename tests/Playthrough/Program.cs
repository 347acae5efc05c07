using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Playthrough.Tests;

static class Program
{
    /// <summary>Everybody plays behind a proxy that leads nowhere: what is on this machine is reached without.</summary>
    static Program() => Environment.SetEnvironmentVariable("http_proxy", "http://127.0.0.1:9");

    static Task<int> Main(string[] arguments) => arguments switch
    {
        [OtherPerson.Option, .. var rest] => Task.FromResult(OtherPerson.Serve(rest)),
        _ when arguments.Contains("--server") || arguments.Contains("--internal-msbuild-node") =>
            TestPlatformTestFramework.RunAsync(arguments, SelfRegisteredExtensions.AddSelfRegisteredExtensions),
        _ => ConsoleRunner.Run(arguments),
    };
}
