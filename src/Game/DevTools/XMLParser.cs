using System.Text;
using Engine.Core;

namespace Game.DevTools;

/// <summary>
/// Takes the launch screens out of the Info.plist of a project for phones, so that the game's own logo is the first
/// thing seen. In one call, or step by step from two buttons that are bound to <see cref="LoadXML"/> and
/// <see cref="CreateXML"/>.
/// </summary>
public sealed class XMLParser : Component
{
    const string FileName = "Info.plist";

    static readonly string[] launchScreens =
    [
        "<key>UILaunchStoryboardName~ipad</key>\n", "<string>LaunchScreen-iPad</string>\n",
        "<key>UILaunchStoryboardName~iphone</key>\n", "<string>LaunchScreen-iPhone</string>\n",
        "<key>UILaunchStoryboardName~ipod</key>\n",
    ];

    /// <summary>The folder of the project.</summary>
    public string FileLocation = ".";

    string? _data;

    public static void RemoveLaunchStoryboard(string folder) => Write(folder, Read(folder));

    /// <summary>Reads the file, without the launch screens.</summary>
    public void LoadXML() => _data = Read(FileLocation);

    /// <summary>Writes the file as it was read; nothing before that.</summary>
    public void CreateXML()
    {
        if (_data != null)
            Write(FileLocation, _data);
    }

    static string Read(string folder)
    {
        var text = File.ReadAllText(Path.Combine(folder, FileName));
        VezLogManager.Debug("Xml File Read " + FileName);
        return launchScreens.Aggregate(text, (rest, entry) => rest.Replace(entry, ""));
    }

    static void Write(string folder, string text)
    {
        AtomicFile.Write(Path.Combine(folder, FileName), Encoding.UTF8.GetBytes(text));
        VezLogManager.Debug("Xml File written. " + FileName);
    }
}
