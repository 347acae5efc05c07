using Engine.Assets;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Space;
using Engine.UI;
using Engine.UI.Painting;
using Tools.Compile;

namespace Tools.View;

/// <summary>
/// Shows one object tree alone: a scene as it is; anything else, cells too, on a plain floor with a camera that goes
/// round it.
/// </summary>
static class Viewer
{
    const string Usage = "./tool view PATH [--shot FILE], for example ./tool view Scene/Scene_Splash";
    const float Frame = 1 / 30f;
    const int FramesBeforeShot = 60;

    public static int Run(string[] arguments)
    {
        var (path, shot) = arguments switch
        {
            [var only] => (only, null),
            [var first, "--shot", var file] => (first, file),
            ["--shot", var file, var last] => (last, file),
            _ => throw new UsageException(Usage),
        };
        // The path of the source will do, too: a shell completes it.
        path = path.StartsWith("content/", StringComparison.Ordinal) ? path["content/".Length..] : path;
        path = path.EndsWith(".xml", StringComparison.Ordinal) ? path[..^".xml".Length] : path;

        var report = new ContentReport();
        new ContentCompiler(Project.Here).Run(report);
        if (report.Breaches.Count > 0)
            Project.Print(report, "");
        Project.Here.Open();
        if (SoundViewer.Shows(path))
            return SoundViewer.Run(path, shot);
        if (!Content.Exists<GameObject>(path))
            throw new UsageException($"there is no {path}{Nearest.Hint(path, Content.NamesOf(typeof(GameObject)))}");

        var world = new World();
        using var window = new Window(world, path, hidden: shot != null);
        if (!path.StartsWith(Scenes.Folder, StringComparison.Ordinal) && Content.Load<GameObject>(path) is { } template && EffectView.Fits(template))
        {
            new EffectView(template).Show(world, window, shot);
            return 0;
        }
        if (!Open(world, path))
            return 1; // the log has said why
        if (!NavMesh.Current.IsEmpty)
            StageView.Build();
        if (shot == null)
        {
            world.Service<Corner>().Window = window;
            window.Run();
            return 0;
        }
        Shoot(world, window, shot);
        Console.WriteLine($"{shot}: {world.Service<Drawing>().DrawCalls + world.Service<Canvases>().DrawCalls} draw calls");
        return 0;
    }

    static void Shoot(World world, Window window, string file)
    {
        world.Service<Drawing>().Quality.Lines = 2 * (int)Screen.Size.Y; // smooth edges
        for (var i = 1; i < FramesBeforeShot; i++)
            window.Step(Frame);
        try
        {
            window.Step(Frame, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"the picture can't be written: {e.Message}");
        }
    }

    static bool Open(World world, string path)
    {
        if (path.StartsWith(Scenes.Folder, StringComparison.Ordinal))
        {
            var opening = world.Scenes.Load(path[Scenes.Folder.Length..]);
            world.Step(0);
            return opening.Error == null;
        }
        if (Content.Load<GameObject>(path) is not { } template)
            return false;
        var subject = EngineObject.Instantiate(template);
        if (subject.Transform is RectTransform)
            Backdrop.Build(subject);
        else
            Turntable.Build(subject);
        return true;
    }
}
