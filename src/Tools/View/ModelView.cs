using System.Globalization;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Render.Gallery;

namespace Tools.View;

/// <summary>Shows models: in a window to turn and to play with, in a picture from several sides or in several moments.</summary>
sealed class ModelView(string path, GameObject template)
{
    public const string Options = "--clip NAME, --play SECONDS, --after CLIP, --time SECONDS or --strip COUNT, "
        + "--turn DEGREES,…, --wear MODEL+MODEL,…, --burn SHARE,…";

    const int FramesPerSecond = 30;

    public static bool Fits(GameObject template) =>
        template.GetBelow<SkinnedMeshRenderer>(inactive: true) || template.GetBelow<MeshRenderer>(inactive: true);

    /// <summary>Sets the stage, and answers after how many frames it is worth a picture.</summary>
    public int Build(IReadOnlyDictionary<string, string> options, bool isStill)
    {
        if (isStill && !options.ContainsKey("play"))
            return BuildPicture(options);
        BuildStage(options.GetValueOrDefault("clip"));
        return (int)MathF.Ceiling(Number(options.GetValueOrDefault("play", "0")) * FramesPerSecond);
    }

    void BuildStage(string? wanted)
    {
        var figure = EngineObject.Instantiate(template);
        var camera = ModelStage.Build([figure], ModelStage.BoundsOf(figure), 0);
        figure.Add<BaseLifeObject>(); // effects look for its points
        var controls = figure.Add<ModelControls>();
        controls.Camera = camera;
        controls.Sheet = Path.GetFileName(path);
        if (figure.GetBelow<ClipPlayer>() is not { } player)
            return;
        foreach (var clip in ClipsOf(player))
            if (!player.Has(clip[(clip.LastIndexOf('/') + 1)..]))
                player.AddClip(Content.Load<Clip>(clip)!);
        if (wanted != null)
            player.Play(Find(player, wanted));
    }

    int BuildPicture(IReadOnlyDictionary<string, string> options)
    {
        var turns = Array.ConvertAll(options.GetValueOrDefault("turn", "25").Split(','), Number);
        var outfits = options.GetValueOrDefault("wear")?.Split(',') ?? [];
        var burns = Array.ConvertAll(options.GetValueOrDefault("burn")?.Split(',') ?? [], Number);
        while (turns.Length < Math.Max(outfits.Length, burns.Length))
            turns = [.. turns, turns[^1]];
        var after = options.GetValueOrDefault("after");
        var first = EngineObject.Instantiate(template);
        var player = first.GetBelow<ClipPlayer>();
        var clip = player == null ? null : Find(player, options.GetValueOrDefault("clip"));
        var count = player == null ? 1 : (int)Number(options.GetValueOrDefault("strip", "1"));
        var figures = new List<GameObject>();
        var room = Bounds.None;
        foreach (var turn in turns)
            for (var i = 0; i < count; i++)
            {
                var figure = figures.Count == 0 ? first : EngineObject.Instantiate(template);
                if (outfits.Length > 0)
                    ModelStage.Dress(figure, outfits[figures.Count % outfits.Length]);
                if (clip != null)
                {
                    var own = figure.GetBelow<ClipPlayer>()!;
                    var time = TimeOf(player![clip]!, i, count, options);
                    ModelStage.Pose(figure, Find(own, clip), time, after == null ? null : Find(own, after));
                }
                if (burns.Length > 0)
                    ModelStage.Burn(figure, burns[figures.Count % burns.Length]);
                figure.Transform.LocalYaw = turn;
                room = room.With(ModelStage.BoundsOf(figure));
                figures.Add(figure);
            }
        // In a row, weapons may reach over to the neighbours.
        var apart = Math.Min(room.Size.X, room.Size.Y * (count > 1 ? 0.66f : 0.9f));
        ModelStage.Build(figures, room, apart, count > 1 ? turns.Length : 1);
        return options.ContainsKey("clip") && after == null
            ? Rehearse(figures, [.. figures.Select((_, i) => TimeOf(player![clip!]!, i % count, count, options))])
            : 2;
    }

    /// <summary>
    /// Lets each figure begin so late that all come to their moments together: so the effects are seen that its clip
    /// began. Answers the frames that it takes.
    /// </summary>
    int Rehearse(List<GameObject> figures, float[] moments)
    {
        var starter = new GameObject("Starter").Add<Starter>();
        for (var i = 0; i < figures.Count; i++)
        {
            figures[i].Add<BaseLifeObject>(); // effects look for its points
            var rehearsal = figures[i].Add<MotionRehearsal>();
            rehearsal.Sheet = Path.GetFileName(path);
            rehearsal.Every = float.MaxValue;
            var player = figures[i].GetBelow<ClipPlayer>()!;
            player.Enabled = true;
            player.Current!.Speed = 1;
            figures[i].SetActive(false);
            starter.Waiting.Add((figures[i], moments.Max() - moments[i]));
        }
        return (int)(moments.Max() * FramesPerSecond) + 3;
    }

    sealed class Starter : Component
    {
        public readonly List<(GameObject Figure, float Second)> Waiting = [];
        float time;

        protected override void OnFrame()
        {
            foreach (var (figure, second) in Waiting)
                if (time >= second - 0.001f && !figure.ActiveSelf)
                    figure.SetActive(true);
            time += Time.Delta;
        }
    }

    /// <summary>The moments of a strip stand at equal distances; the last of a loop would be the first again.</summary>
    static float TimeOf(ClipState clip, int number, int count, IReadOnlyDictionary<string, string> options)
    {
        if (count == 1)
            return Number(options.GetValueOrDefault("time", "0"));
        return clip.Length * number / (clip.Wrap == Wrap.Loop ? count : count - 1);
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new UsageException($"{text} is not a number; a model is shown with {Options}");

    /// <summary>The clip of that name, with or without the model's name in front; loaded if it is not there yet.</summary>
    string Find(ClipPlayer player, string? wanted)
    {
        if (wanted == null)
            return player.DefaultClip!.Name;
        var name = player.Has(wanted) || wanted.StartsWith(PrefixOf(player), StringComparison.Ordinal)
            ? wanted
            : PrefixOf(player) + wanted;
        if (player.Has(name))
            return name;
        var all = ClipsOf(player).ToList();
        var file = all.Find(c => c.EndsWith('/' + name, StringComparison.Ordinal))
            ?? throw new UsageException($"{path} has no clip {wanted}{Nearest.Hint(name, all.Select(Path.GetFileName)!)}");
        player.AddClip(Content.Load<Clip>(file)!);
        return name;
    }

    static string PrefixOf(ClipPlayer player) =>
        player.DefaultClip!.Name[..(player.DefaultClip.Name.LastIndexOf('_') + 1)];

    /// <summary>The paths of all clips that are called after the model: they stand beside the one that it has.</summary>
    public static IEnumerable<string> ClipsOf(ClipPlayer player)
    {
        var beside = player.DefaultClip!.Path;
        var start = beside[..(beside.LastIndexOf('/') + 1)] + PrefixOf(player);
        return Content.NamesOf(typeof(Clip)).Distinct()
            .Where(c => c.StartsWith(start, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
    }
}
