using System.Reflection;
using Engine.Assets;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.Tables;

namespace Game.App;

static class Program
{
    const string Title = "Game";
    const string FirstScene = "Scene_CI";
    const string CompiledContent = "artifacts/content";

    static int Main(string[] arguments)
    {
        var folder = FindContent();
        Log.Shown = Engine.Core.LogLevel.Warning;
        for (var i = 0; i < arguments.Length; i++)
        {
            if (arguments[i] == "--log")
                Log.Shown = Engine.Core.LogLevel.Info;
            else if (arguments[i] != "--content")
                return Fail($"there is no option {arguments[i]}, only --content DIR and --log");
            else if (++i == arguments.Length)
                return Fail("--content needs a folder");
            else
                folder = arguments[i];
        }
        if (folder == null)
            return Fail("there is no content yet; \"./tool content\" makes it");
        TypeNames.Add(Assembly.GetExecutingAssembly());
        Content.Open(folder);
        if (!Scenes.Exists(FirstScene))
            return Fail($"{folder} does not hold the first scene, {Scenes.Folder}{FirstScene}.xml");

        Preferences.Open(UserFolder.Path("options.json"));
        Text.FindWords = TemplateExtension.GetText;
        var world = new World();
        using var window = new Window(world, Title);
        var opening = world.Scenes.Load(FirstScene);
        window.Step(0);
        if (opening.Error != null)
            return 1; // the log has said why
        window.Run();
        world.Dispose();
        Preferences.Save();
        return 0;
    }

    /// <summary>What "./tool content" made in the repository that this program stands in.</summary>
    static string? FindContent()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Path.Combine(at.FullName, CompiledContent) is var folder && Directory.Exists(folder))
                return folder;
        return null;
    }

    static int Fail(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
