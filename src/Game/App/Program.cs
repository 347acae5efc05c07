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
    const string Usage = "Game [--service HOST:PORT] [--content DIR] [--log]";

    static int Main(string[] arguments)
    {
        var folder = CompiledContent.Find();
        string? service = null;
        Log.Shown = Engine.Core.LogLevel.Warning;
        for (var i = 0; i < arguments.Length; i++)
            switch (arguments[i..])
            {
                case ["--service", var address, ..]: (service, i) = (address, i + 1); break;
                case ["--content", var path, ..]: (folder, i) = (path, i + 1); break;
                case ["--log", ..]: Log.Shown = Engine.Core.LogLevel.Info; break;
                default: return Fail(Usage);
            }
        if (folder == null)
            return Fail("there is no content yet; \"./tool content\" makes it");
        TypeNames.Add(Assembly.GetExecutingAssembly());
        Content.Open(folder);
        if (!Scenes.Exists(FirstScene))
            return Fail($"{folder} does not hold the first scene, {Scenes.Folder}{FirstScene}.xml");

        if (service != null)
            QRVUtility.QRVSetting.Ask(service);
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

    static int Fail(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
