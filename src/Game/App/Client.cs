using Engine.Assets;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.Tables;

namespace Game.App;

/// <summary>The game in its window, from its first scene on.</summary>
public sealed class Client : IDisposable
{
    /// <summary>What the game is called. The title draws it: content/UI/Title/Zarn.svg.</summary>
    public const string Name = "Zarn";

    const string FirstScene = "Scene_CI";

    /// <param name="content">The folder of the compiled content.</param>
    /// <param name="service">Where the service information is, as HOST:PORT; null for where the content says.</param>
    /// <param name="hidden">Nobody sees the window.</param>
    /// <exception cref="FileNotFoundException">The first scene can't be opened.</exception>
    public Client(string content, string? service, bool hidden = false)
    {
        TypeNames.Add(typeof(Client).Assembly);
        Content.Open(content);
        if (!Scenes.Exists(FirstScene))
            throw new FileNotFoundException($"{content} does not hold the first scene, {Scenes.Folder}{FirstScene}.xml");
        if (service != null)
            QRVUtility.QRVSetting.Ask(service);
        Preferences.Open(UserFolder.Options(service));
        Text.FindWords = TemplateExtension.GetText;
        World = new();
        Window = new(World, Name, hidden);
        var opening = World.Scenes.Load(FirstScene);
        Window.Step(0);
        if (opening.Error != null)
            throw new FileNotFoundException(opening.Error);
    }

    public World World { get; }

    public Window Window { get; }

    public void Dispose()
    {
        Window.Dispose();
        Preferences.Save();
    }
}
