using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using Engine.Device;
using Game.DevTools;

namespace Tools.Compile;

/// <summary>Writes beside the content which state of the sources this is, and when and where it was built.</summary>
static class BuildRecords
{
    const string Sources = "SvnInfo.txt", Build = "BuildInfo.json";

    public static readonly string[] Files = [Sources, Build];

    /// <summary>Outside of a repository nothing is known, and what was written last stays.</summary>
    public static void Write(Project project)
    {
        if (Ask("log -1 --format=%h%n%ci") is not [var commit, var date] || Ask("rev-list --count HEAD") is not [var revision])
            return;
        AtomicFile.Write(Path.Combine(project.Output, Sources), Encoding.UTF8.GetBytes($"Revision: {revision}\nLast Changed Date: {date}\n"));
        AtomicFile.Write(Path.Combine(project.Output, Build),
            JsonSerializer.SerializeToUtf8Bytes(new BuildInfo(commit, DateTime.Today, Environment.MachineName, RuntimeInformation.OSDescription)));

        string[] Ask(string question)
        {
            try
            {
                using var git = Process.Start(new ProcessStartInfo("git", question)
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
