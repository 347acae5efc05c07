using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using Game.DevTools;

namespace Tools.Compile;

/// <summary>Writes beside the content which state of the sources this is, and when and where it was built.</summary>
static class BuildRecords
{
    const string Sources = "SvnInfo.txt", Build = "BuildInfo.json";

    public static readonly string[] Files = [Sources, Build];

    /// <summary>Outside of a repository it is state 0.</summary>
    public static void Write(Project project)
    {
        var (commit, date) = Ask("log -1 --format=%h%n%ci") is [var id, var day] ? (id, day) : ("0", "");
        var revision = Ask("rev-list --count HEAD") is [var count] ? count : "0";
        AtomicFile.Write(Path.Combine(project.Output, Sources),
            Encoding.UTF8.GetBytes($"Revision: {revision}\nLast Changed Date: {date}\n"));
        var build = new BuildInfo(commit, DateTime.Today, Environment.MachineName, RuntimeInformation.OSDescription);
        AtomicFile.Write(Path.Combine(project.Output, Build), JsonSerializer.SerializeToUtf8Bytes(build));

        string[] Ask(string question)
        {
            try
            {
                using var git = Process.Start(new ProcessStartInfo("git", $"-c safe.directory=* {question}")
                {
                    WorkingDirectory = project.Sources, RedirectStandardOutput = true, RedirectStandardError = true,
                })!;
                return git.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            }
            catch (System.ComponentModel.Win32Exception)
            {
                return []; // there is no git
            }
        }
    }
}
