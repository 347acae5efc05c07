using System.Diagnostics;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.Model;
using Game.Stage;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// How a client is shown. Without a window nothing is drawn, and whoever made the client steps its world.
/// </summary>
public enum WindowKind { Shown, Hidden, None }

/// <summary>The game in its window, from its first scene on.</summary>
public sealed class Client : IDisposable
{
    /// <summary>What the game is called. The title draws it: content/UI/Title/Zarn.svg.</summary>
    public const string Name = "Zarn";

    public const string FirstScene = "Scene_CI";

    static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(3);

    /// <param name="content">The folder of the compiled content.</param>
    /// <param name="service">Where the service information is, as HOST:PORT; null for where the content says.</param>
    /// <exception cref="FileNotFoundException">The first scene can't be opened.</exception>
    /// <exception cref="UnauthorizedAccessException">The player's options belong to another user.</exception>
    public Client(string content, string? service, WindowKind window = WindowKind.Shown)
    {
        TypeNames.Add(typeof(Client).Assembly);
        Content.Open(content);
        if (!Scenes.Exists(FirstScene))
            throw new FileNotFoundException($"{content} does not hold the first scene, {Scenes.Folder}{FirstScene}.xml");
        if (service != null)
            QRVUtility.QRVSetting.Ask(service);
        Preferences.Open(UserFolder.Options(service), GameData.GuestKeys);
        Text.FindWords = TemplateExtension.GetText;
        Text.NameKeys = BattleKeys.Name;
        VezDataManager.BeginAnew();
        World = new();
        Window = window == WindowKind.None ? null : new(World, Name, window == WindowKind.Hidden);
        var opening = World.Scenes.Load(FirstScene);
        if (Window != null)
            Window.Step(0);
        else
            World.Step(0);
        if (opening.Error != null)
            throw new FileNotFoundException(opening.Error);
    }

    public World World { get; }

    public Window? Window { get; }

    public void Dispose()
    {
        TellLastResult();
        Window?.Dispose();
        World.Dispose();
        Preferences.Save();
    }

    /// <summary>
    /// Who closes the window after the last blow has won, or lost, all the same. The rest of the scene passes at once,
    /// unseen.
    /// </summary>
    void TellLastResult()
    {
        const float frame = 0.1f;
        var start = Stopwatch.GetTimestamp();
        while (VezSceneManager.CurrentScene is BattleScene { IsUntold: true }
            && Stopwatch.GetElapsedTime(start) < LongestFarewell)
        {
            Now.isStoryTalkPause = false; // nobody reads on
            if (Window != null)
                Window.Skip(frame);
            else
                World.Step(frame);
        }
    }
}
