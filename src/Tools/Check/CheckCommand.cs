using Tools.Compile;

namespace Tools.Check;

static class CheckCommand
{
    public static int Run(string[] arguments)
    {
        var report = new ContentReport();
        new ContentCompiler(Project.Here).Run(report);
        new ContentChecker(Project.Here, report).Run();
        return Project.Print(report, "all rules hold");
    }
}
