/*
 * Turns a command line into a window or a picture of one asset. Run reads the arguments, has
 * Prepare compile and open the content, hands sounds to SoundViewer and gives the rest to Show.
 * Show loads the asset, lets the first branch that fits build something round it, and then either
 * runs the window or steps the world for some frames and writes the last one. Prepare must come
 * before any loading, since it opens the content and fills the tables. Mistakes in the arguments
 * end in a UsageException, while an asset that can't be shown makes Show return false.
 */
using System.Globalization;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Movies;
using Engine.Space;
using Engine.UI;
using Engine.UI.Painting;
using Game.App;
using Game.Model;
using Game.Render;
using Game.Stage;
using Rules.Failures;
using Rules.Tables;
using Tools.Compile;

namespace Tools.View;

/// <summary>
/// Shows one asset alone: a scene as it is, what lives on a quiet stage, a screen with a backdrop, an effect beside a figure;
/// anything else, cells too, on a plain floor with a camera that goes round it.
/// </summary>
static class Viewer
{
    const string Usage = "./tool view PATH [--shot FILE], for example ./tool view Player/Resiak; "
        + "for movies also --moments 0.5,1,2, for scenes that or --time SECONDS, and --quality Low|High|Ultra; "
        + "for stages --land Desert, and with that --hall NUMBER; for models " + ModelView.Options;
    const float Frame = 1 / 30f;
    /// <summary>
    /// Used unless ModelView returns a number of its own. It counts the written frame, too.
    /// </summary>
    const int FramesBeforeShot = 60;

    /// <summary>
    /// Show leaves the number here and Run prints it once a picture is written. On the ordinary way
    /// it is the sum of Drawing and Canvases.
    /// </summary>
    static int drawCalls;

    public static int Run(string[] arguments)
    {
        var (path, options) = Read(arguments);
        path = PathOf(path);
        Prepare();
        // Asked before the check below, which knows only objects, materials and sprites and would
        // turn a sound away.
        if (SoundViewer.Shows(path))
            return SoundViewer.Run(path, options.GetValueOrDefault("shot"));
        if (!Content.Exists<GameObject>(path) && !Content.Exists<Material>(path) && !Content.Exists<Sprite>(path))
        {
            var all = Content.NamesOf(typeof(GameObject)).Concat(Content.NamesOf(typeof(Sprite)));
            throw new UsageException($"there is no {path}{Nearest.Hint(path, all)}");
        }
        if (options.GetValueOrDefault("shot") is not { } shot)
            return Show(path, options, null) ? 0 : 1;
        if (!Show(path, options, shot))
            return 1; // the log has said why
        Console.WriteLine($"{shot}: {drawCalls} draw calls");
        return 0;
    }

    /// <summary>Compiles what changed, and lets the engine and its texts find it.</summary>
    public static void Prepare()
    {
        var report = new ContentReport();
        new ContentCompiler(Project.Here).Run(report);
        // Breaches are printed but don't stop the viewer: it goes on with what content there is.
        if (report.Breaches.Count > 0)
            Project.Print(report, "");
        // Only after the compiler has run, so that what is opened is up to date.
        Project.Here.Open();
        Text.FindWords = TemplateExtension.GetText;
        Text.NameKeys = BattleKeys.Name;
        try
        {
            Tables.ReadAll(); // clips have effects there, and screens words
        }
        catch (Exception e) when (e is IOException or BaseClientException)
        {
            Log.Warning(e.Message);
        }
    }

    /// <summary>The path of the source will do, too: a shell completes it.</summary>
    public static string PathOf(string written)
    {
        var path = written.StartsWith("content/", StringComparison.Ordinal) ? written["content/".Length..] : written;
        // Only these endings are cut, and only in lower case: content/Player/Resiak.glb becomes
        // Player/Resiak, while a name with some other dot in it stays whole.
        return Path.GetExtension(path) is ".xml" or ".body" or ".glb" or ".material" or ".svg" or ".png"
            ? path[..^Path.GetExtension(path).Length]
            : path;
    }

    /// <summary>
    /// Writes a picture of an asset, or shows it until the window is closed. False if it can't be shown; the log has said why.
    /// </summary>
    public static bool Show(string path, IReadOnlyDictionary<string, string> options, string? shot)
    {
        var world = new World();
        using var window = new Window(world, path, hidden: shot != null);
        var isScene = path.StartsWith(Scenes.Folder, StringComparison.Ordinal);
        var material = Content.Exists<Material>(path) ? Content.Load<Material>(path) : null;
        // Objects go before materials and materials before sprites, so a sprite is loaded only if
        // the path names neither of the others. At most one of material, picture and template is
        // set, and for a scene the template stays null.
        var picture = Content.Exists<GameObject>(path) || material ? null : Content.Load<Sprite>(path);
        var template = isScene || material || picture ? null : Content.Load<GameObject>(path);
        var frames = FramesBeforeShot;
        // Sorted, so the order in which they were typed doesn't matter: 2,0.5,1 becomes 0.5, 1, 2.
        // One that is no number ends in the usage text.
        float[]? moments = options.TryGetValue("moments", out var listed)
            ? [.. listed.Split(',').Select(Seconds).Order()]
            : null;
        GraphicOptionValue? level = options.TryGetValue("quality", out var named) ? Quality(named) : null;
        if (isScene)
        {
            var opening = world.Scenes.Load(path[Scenes.Folder.Length..]);
            // A step of no length lets the scene finish loading without any time going by; only
            // then does Error tell how it went.
            world.Step(0);
            if (opening.Error != null)
                return false;
            Light(level);
            // Half a frame as the limit rounds to the nearest whole frame: 0.1 seconds skip three
            // frames, 0.04 skip one, and 0.01 none.
            if (shot != null
                && float.TryParse(options.GetValueOrDefault("time"), CultureInfo.InvariantCulture, out var time))
                for (; time > Frame / 2; time -= Frame)
                    window.Skip(Frame);
            // Comes after the wait, so with both options the moments start from the time already
            // skipped to. Strip writes the file itself, hence the early return.
            if (shot != null && moments != null)
            {
                Strip.Write(window, shot, moments, (int)Screen.Size.X * 2 / 3, (int)Screen.Size.Y * 2 / 3);
                drawCalls = world.Service<Drawing>().DrawCalls;
                return true;
            }
        }
        else if (material)
        {
            MaterialView.Build(material);
        }
        else if (picture)
        {
            Backdrop.Build(picture);
        }
        else if (!template)
        {
            return false;
        }
        else if (template.Tag != LandView.Tag && ModelView.Fits(template))
        {
            // The order of these branches matters, for a template may fit several: the model's
            // test comes first, then movie, land, effect and screen, and the turntable takes what
            // is left.
            frames = new ModelView(path, template).Build(options, isStill: shot != null);
        }
        else if (template.Get<Movie>() != null)
        {
            MovieView.Show(world, window, path, shot, moments);
            return true;
        }
        else if (options.GetValueOrDefault("land") is { } land)
        {
            LandView.Build(template, land, options.GetValueOrDefault("hall"));
            Light(level);
        }
        else if (template.Tag != LandView.Tag && EffectView.Fits(template))
        {
            new EffectView(template).Show(world, window, shot);
            drawCalls = world.Service<Drawing>().DrawCalls;
            return true;
        }
        else if (template.Transform is RectTransform)
        {
            Backdrop.Build(template);
        }
        else
        {
            Turntable.Build(EngineObject.Instantiate(template));
        }
        // Asked only now, because the asset must be in the world before its NavMesh can be found.
        // A scene is left as it is, and a stage with a land was already built by LandView.
        if (!isScene && !NavMesh.Current.IsEmpty && !options.ContainsKey("land"))
            StageView.Build();

        if (shot == null)
        {
            world.Service<Corner>().Window = window;
            window.Run();
            return true;
        }
        // Twice the height of the screen, so 1440 lines for 720. With a level given the number
        // stays as that level has it.
        if (level == null)
            world.Service<Drawing>().Quality.Lines = 2 * (int)Screen.Size.Y; // smooth edges
        // Starts at 2 because the last two frames are stepped below: 60 frames are 58 skipped, one
        // stepped and one written. With frames at 1 only the written one is left.
        for (var i = 2; i < frames; i++)
            window.Skip(Frame);
        if (frames > 1)
            window.Step(Frame);
        try
        {
            window.Step(Frame, shot);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"the picture can't be written: {e.Message}");
        }
        drawCalls = world.Service<Drawing>().DrawCalls + world.Service<Canvases>().DrawCalls;
        return true;
    }

    /// <summary>
    /// TryParse also takes plain numbers and the name Count itself, so the range check is needed to
    /// keep out values that are no level.
    /// </summary>
    static GraphicOptionValue Quality(string text) =>
        Enum.TryParse<GraphicOptionValue>(text, ignoreCase: true, out var level)
            && level is >= 0 and < GraphicOptionValue.Count
            ? level
            : throw new UsageException(Usage);

    static float Seconds(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) ? seconds : throw new UsageException(Usage);

    /// <summary>The surroundings of a scene tell the shaders only through the game's manager.</summary>
    /// <param name="level">With one, it is drawn just as a player gets it.</param>
    static void Light(GraphicOptionValue? level)
    {
        var manager = VezRendererManager.Instance;
        // The world must be set before the refresh, which is to work with these surroundings. A
        // scene that has none is only refreshed.
        if (GameObject.FindFirst<EnvironmentUpdate>() is { } surroundings)
            VezRendererManager.SetWorld(surroundings.GameObject);
        // Ultra comes first in either case; a chosen level is laid over it afterwards, so Select
        // has to stay last.
        manager.RefreshEnvironment(GraphicOptionValue.Ultra);
        if (level is { } chosen)
            Select(chosen);
    }

    /// <summary>Draws as the game does at that level.</summary>
    public static void Select(GraphicOptionValue level)
    {
        var options = new GameObject("Options");
        options.SetActive(false); // or it would go on to what the player has chosen
        options.Add<GameOption>().ApplayGraphicsOption(level);
    }

    /// <summary>The path, and the values of what begins with --.</summary>
    static (string Path, Dictionary<string, string> Options) Read(string[] arguments)
    {
        var path = "";
        var options = new Dictionary<string, string>();
        // The first bare word is the path, and a second one is an error. An option takes the next
        // word whatever it looks like, and given twice the later value holds: Player/Resiak --shot
        // a.png gives that path and shot = a.png. An option at the very end has no value and ends
        // in the usage text.
        for (var i = 0; i < arguments.Length; i++)
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal) && path == "")
                path = arguments[i];
            else if (arguments[i].StartsWith("--", StringComparison.Ordinal) && i + 1 < arguments.Length)
                options[arguments[i][2..]] = arguments[++i];
            else
                throw new UsageException(Usage);
        return path == "" ? throw new UsageException(Usage) : (path, options);
    }
}
