using Engine.Animation;
using Engine.Assets;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Game.App;
using Game.Model;
using Game.Render;
using SkiaSharp;

namespace Tools.View;

/// <summary>Puts models into every look that bodies can take in battle, at each level of quality, in one picture.</summary>
static class LooksCommand
{
    const float Frame = 1 / 30f, Moment = 2, ForEver = 1000;
    const int Caption = 30;

    // Most of them pass; each begins so that the picture catches it halfway.
    static readonly (string Name, Action<GameObject, CRTRendererSetting> Begin)[] looks =
    [
        ("as it is", (_, _) => { }),
        ("hit", (_, look) => look.SetRimLight(new(1, 0.35f, 0.2f), new(2, 20), ForEver)),
        ("marked", (_, look) => look.ChangeOutlineShader(new(1, 0.8f, 0.3f), 1.4f, 0.8f)),
        ("catching fire", (_, look) => look.ChangeBurnShader(true, Moment * 2, true)),
        ("burnt", (_, look) => look.ChangeBurnShader(true, Moment * 1.3f, true)),
        ("out of the fire", (_, look) => look.ChangeBurnShader(false, Moment * 2.7f, false)),
        ("fading", (_, look) => look.ChangeGhostShader(true, Moment * 2, true)),
        ("ghost", (body, look) => Lasting<CRTGhostRendererSetting>(body, look).ChangeGhostShader(true)),
        ("dead", (body, look) => Lasting<CRTDeadRendererSetting>(body, look).ChangeDeadShader(true)),
        ("rushing", (_, look) => look.SetMotionBlur(ForEver, 0.1f, 0.25f, "")),
    ];

    static T Lasting<T>(GameObject body, CRTRendererSetting look) where T : BorrowingRendererSetting, new()
    {
        var made = body.Add<T>();
        made.Refresh(look);
        return made;
    }

    public static int Run(string[] arguments)
    {
        if (arguments is not [var models, var file])
            throw new UsageException("./tool looks MODELS FILE, for example ./tool looks Player/Resiak,Monster/Quill looks.png");
        Viewer.Prepare();
        var paths = models.Split(',').Select(Viewer.PathOf).ToList();
        if (paths.Find(p => !Content.Exists<GameObject>(p)) is { } missing)
            throw new UsageException($"there is no {missing}{Nearest.Hint(missing, Content.NamesOf(typeof(GameObject)))}");

        var pictures = Enum.GetValues<GraphicOptionValue>().Where(v => v < GraphicOptionValue.Count).Select(v => (v, Shoot(paths, v))).ToList();
        var (width, height) = (pictures[0].Item2.Width, pictures[0].Item2.Height);
        using var sheet = SKSurface.Create(new SKImageInfo(width, (height + Caption) * pictures.Count));
        sheet.Canvas.Clear(new(0x10, 0x16, 0x2a));
        using var font = new SKFont(SKTypeface.FromFamilyName("Noto Sans"), 16);
        using var paint = new SKPaint { Color = new(0xee, 0xf2, 0xff), IsAntialias = true };
        for (var i = 0; i < pictures.Count; i++)
        {
            var (level, picture) = pictures[i];
            sheet.Canvas.DrawImage(picture, 0, i * (height + Caption) + Caption, SKSamplingOptions.Default);
            for (var j = 0; j < looks.Length; j++)
                sheet.Canvas.DrawText(j == 0 ? $"{level}: {looks[j].Name}" : looks[j].Name, (j + 0.5f) * width / looks.Length, i * (height + Caption) + Caption - 10,
                    SKTextAlign.Center, font, paint);
            picture.Dispose();
        }
        using var image = sheet.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        return 0;
    }

    static SKImage Shoot(List<string> paths, GraphicOptionValue level)
    {
        var world = new World();
        using var window = new Window(world, "Looks", hidden: true);
        _ = VezRendererManager.Instance;
        var figures = new List<GameObject>();
        var room = Bounds.None;
        foreach (var path in paths)
            foreach (var _ in looks)
            {
                var figure = EngineObject.Instantiate(Content.Load<GameObject>(path)!);
                figure.Transform.LocalYaw = 25;
                if (figure.GetBelow<ClipPlayer>() is { DefaultClip: { } clip })
                    ModelStage.Pose(figure, clip.Name, 0);
                room = room.With(ModelStage.BoundsOf(figure));
                figures.Add(figure);
            }
        ModelStage.Build(figures, room, room.Size.X * 0.8f, paths.Count);
        GraphicOptionSetting.UpdateQualitySettings(level);
        for (var i = 0; i < figures.Count; i++)
        {
            var look = figures[i].Add<CRTRendererSetting>();
            look.Refresh();
            looks[i % looks.Length].Begin(figures[i], look);
        }
        for (var time = 0f; time < Moment; time += Frame)
            world.Step(Frame);
        var file = Path.GetTempFileName();
        window.Step(Frame, file);
        var picture = SKImage.FromEncodedData(file);
        File.Delete(file);
        return picture;
    }
}
