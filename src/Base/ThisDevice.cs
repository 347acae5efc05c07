using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Base;

/// <summary>What can be known of the machine that the game runs on, and of the place where it stands.</summary>
public static partial class ThisDevice
{
    const int Megabyte = 1 << 20;

    static readonly Match locale = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
        .Select(name => LocaleForm().Match(Environment.GetEnvironmentVariable(name) ?? ""))
        .FirstOrDefault(match => match.Success, Match.Empty);

    /// <summary>
    /// The language that the system speaks with its user, in two small letters; "" where it doesn't tell.
    /// </summary>
    public static string Language => locale.Groups[1].Value;

    /// <summary>The country that the system is set to, in two capital letters; "" where it doesn't tell.</summary>
    public static string Country { get; internal set; } = locale.Groups[2].Value;

    /// <summary>The name of the time zone, such as "Asia/Seoul".</summary>
    public static string TimeZone => TimeZoneInfo.Local.Id;

    /// <summary>What its maker calls the machine.</summary>
    public static string Model { get; set; } = Read("/sys/devices/virtual/dmi/id/product_name") ?? "Desktop";

    /// <summary>The operating system with its version.</summary>
    public static string System { get; } =
        LinuxForm().Match(Read("/etc/os-release") ?? "") is { Success: true } linux
            ? linux.Groups[1].Value
            : RuntimeInformation.OSDescription;

    /// <summary>
    /// Seconds on a clock that nobody sets, and that goes on while the machine sleeps. <see cref="Stopwatch"/> stands
    /// still then, and the calendar can jump.
    /// </summary>
    public static double Uptime => OperatingSystem.IsLinux() && ReadClock(SinceBoot, out var time) == 0
        ? time.Seconds + time.Nanoseconds / 1e9 : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>The memory that the game can use, in megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte);

    /// <summary>
    /// The graphics card's own memory, in megabytes; 0 where its driver doesn't tell, or if it has none.
    /// </summary>
    public static int GraphicsMemory { get; } = Enumerable.Range(0, 4).Max(card =>
        long.TryParse(Read($"/sys/class/drm/card{card}/device/mem_info_vram_total"), out var bytes)
            ? (int)(bytes / Megabyte)
            : 0);

    /// <summary>Bytes that the user may still write beside a file or folder, which need not exist yet.</summary>
    public static long FreeSpace(string path) => DriveOf(path).AvailableFreeSpace;

    /// <summary>Bytes that the disk of a file or folder holds in all, used or not.</summary>
    public static long TotalSpace(string path) => DriveOf(path).TotalSize;

    static DriveInfo DriveOf(string path)
    {
        var folder = Path.GetFullPath(path);
        while (!Directory.Exists(folder))
            folder = Path.GetDirectoryName(folder)!;
        return new(folder);
    }

    /// <summary>
    /// Opens a page of the web in the user's own browser. False where it can't, or if that is no address of the web.
    /// </summary>
    public static bool OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
            return false;
        if (OperatingSystem.IsLinux())
            _ = SetDescriptor(HoldOnServer, SetFlags, ClosesInOthers);
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception e) when (e is Win32Exception or FileNotFoundException)
        {
            return false;
        }
    }

    static string? Read(string file)
    {
        try
        {
            return File.ReadAllText(file).Trim() is not "" and var text ? text : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    const int SinceBoot = 7; // as Linux numbers its clocks

    struct Moment
    {
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Moment time);

    // ./play has the game hold this open, and its server runs for as long as anybody does. A browser may stay when the
    // game has gone.
    const int HoldOnServer = 3;

    const int SetFlags = 2, ClosesInOthers = 1; // as Linux numbers them

    [LibraryImport("libc", EntryPoint = "fcntl")]
    private static partial int SetDescriptor(int descriptor, int command, int flags);

    [GeneratedRegex("^PRETTY_NAME=\"?(.*?)\"?$", RegexOptions.Multiline)]
    private static partial Regex LinuxForm();

    // "ko_KR.UTF-8"; "C" and the like name no language.
    [GeneratedRegex("^([a-z]{2})(?:_([A-Z]{2}))?(?![A-Za-z])")]
    private static partial Regex LocaleForm();
}
