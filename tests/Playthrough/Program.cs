using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Playthrough.Tests;

static class Program
{
    static Task<int> Main(string[] arguments) => arguments switch
    {
        [OtherPerson.Option, .. var rest] => Task.FromResult(OtherPerson.Serve(rest)),
        _ when arguments.Contains("--server") || arguments.Contains("--internal-msbuild-node") =>
            TestPlatformTestFramework.RunAsync(arguments, SelfRegisteredExtensions.AddSelfRegisteredExtensions),
        _ => ConsoleRunner.Run(arguments),
    };
}
