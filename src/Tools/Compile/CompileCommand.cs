namespace Tools.Compile;

static class CompileCommand
{
    public static int Run(string[] arguments)
    {
        var report = new ContentReport();
        var count = new ContentCompiler(Project.Here).Run(report);
        return Project.Print(report, count == 0 ? "nothing changed" : $"{count} compiled");
    }
}
