using System.Runtime.CompilerServices;

namespace Server.Tests;

static class Quiet
{
    /// <summary>Tests provoke warnings by the hundred.</summary>
    [ModuleInitializer]
    internal static void Begin() => Log.Shown = Severity.Error;
}
