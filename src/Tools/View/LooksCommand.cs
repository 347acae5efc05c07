/*
 * Draws a contact sheet with a row for each pair of quality level and model, and a column for each
 * look. Run checks the arguments, lays out the sheet and calls Shoot once per row. Shoot builds a
 * world with one figure per look, begins the looks, lets two seconds pass and copies a strip of
 * the rendered picture onto the sheet. The order of the looks table ties figures, effects and
 * captions together.
 */
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Game.Model;
using Game.Render;
using SkiaSharp;

namespace Tools.View;

/// <summary>Puts models into every look that bodies can take in battle, at each level of quality, in one picture.</summary>
static class LooksCommand
{
    /// <summary>
    /// The picture is taken at Moment, in seconds. ForEver only has to outlast it, so that an
    /// effect is still at work then.
    /// </summary>
    const float Frame = 1 / 30f, Moment = 2, ForEver = 1000;
    /// <summary>
    /// Heights in pixels: each row takes 26 for its captions and 190 for the figures, 216 together.
    /// </summary>
    const int Caption = 26, Strip = 190;

    // Most of them pass; each begins so that the picture catches it halfway.
    static readonly (string Name, Action<GameObject, CRTRendererSetting> Begin)[] looks =
    [
        ("as it is", (_, _) => { }),
        ("hit", (_, look) => look.SetRimLight(new(1, 0.35f, 0.2f), new(2, 20), ForEver)),
        ("marked", (_, look) => look.ChangeOutlineShader(new(1, 0.8f, 0.3f), 1.4f, 0.8f)),
        ("one's own", (_, look) => look.ChangePlayerOutlineShader(new(0.3f, 0.9f, 1), 1.2f, 0.6f)),
        ("new outfit", (body, look) =>
        {
            // Each part is exchanged for a copy of itself under the same name, so the body keeps
            // its shape and only the effect of the change shows.
            foreach (var part in body.GetAllBelow<SkinnedMeshRenderer>())
            {
                var next = EngineObject.Instantiate(part.GameObject);
                next.Name = part.Name;
                look.ReplaceRendererWithObjectName(next, hasNoiseEffect: true);
            }
        }),
        ("in one piece", (body, _) =>
        {
            var parts = body.GetAllBelow<SkinnedMeshRenderer>();
            var whole = SkinnedMeshCombiner.CombineEX([.. parts], body);
            // Switches off all the parts gathered before the merge, unless the combined renderer
            // is one of them; otherwise they would be drawn along with it.
            parts.ForEach(part => part.Enabled = part == whole);
        }),
        ("as a prize", (body, look) =>
        {
            look.ChangeShader("TavolenMOK/Item");
            body.SetActive(false); // or it would choose a delay of its own
            // A delay of 1.4 seconds, which leaves the effect 0.6 seconds to run before the
            // picture.
            body.Add<ReActionItemRendererSetting>().m_fInitDelayTime = Moment - 0.6f;
            body.SetActive(true);
        }),
        ("catching fire", (_, look) => look.ChangeBurnShader(true, Moment * 2, true)),
        ("burnt", (_, look) => look.ChangeBurnShader(true, Moment * 1.3f, true)),
        ("out of fire", (_, look) => look.ChangeBurnShader(false, Moment * 2.7f, false)),
        ("fading", (_, look) => look.ChangeGhostShader(true, Moment * 2, true)),
        ("ghost", (body, look) => Lasting<CRTGhostRendererSetting>(body, look).ChangeGhostShader(true)),
        ("dead", (body, look) => Lasting<CRTDeadRendererSetting>(body, look).ChangeDeadShader(true)),
        ("rushing", (_, look) => look.SetMotionBlur(ForEver, 0.1f, 0.25f, "")),
    ];

    /// <summary>
    /// Adds the component and refreshes it with the body's look before handing it back, so that the
    /// caller can begin the change on it at once.
    /// </summary>
    static T Lasting<T>(GameObject body, CRTRendererSetting look) where T : BorrowingRendererSetting, new()
    {
        var made = body.Add<T>();
        made.Refresh(look);
        return made;
    }

    public static int Run(string[] arguments)
    {
        if (arguments is not [var models, var file])
            throw new UsageException(
                "./tool looks MODELS FILE, for example ./tool looks Player/Resiak,Monster/Quill looks.png");
        Viewer.Prepare();
        var paths = models.Split(',').Select(Viewer.PathOf).ToList();
        // One unknown model ends the command before a window is opened or a file written.
        if (paths.Find(p => !Content.Exists<GameObject>(p)) is { } missing)
            throw new UsageException($"there is no {missing}{Nearest.Hint(missing, Content.NamesOf(typeof(GameObject)))}");

        // Count only closes the enumeration and is no level that could be drawn.
        var levels = Enum.GetValues<GraphicOptionValue>().Where(level => level < GraphicOptionValue.Count);
        // Levels on the outside, models within: two models A and B give A, B for the first level,
        // then A, B for the next.
        var rows = levels.SelectMany(_ => paths, (level, path) => (level, path)).ToList();
        using var sheet = SKSurface.Create(new SKImageInfo((int)Screen.Size.X, (Strip + Caption) * rows.Count));
        sheet.Canvas.Clear(new(0x10, 0x16, 0x2a));
        foreach (var (i, (level, path)) in rows.Index())
            Shoot(path, level, sheet.Canvas, i * (Strip + Caption));
        using var image = sheet.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        return 0;
    }

    /// <summary>One row: a model in all looks, as a battle's camera draws it at that level.</summary>
    static void Shoot(string path, GraphicOptionValue level, SKCanvas sheet, int top)
    {
        // Each row has its own world and window, so that the figures and camera of one row don't
        // stand in the next.
        var world = new World();
        using var window = new Window(world, "Looks", hidden: true);
        var figures = Array.ConvertAll(looks, _ => EngineObject.Instantiate(Content.Load<GameObject>(path)!));
        foreach (var figure in figures)
        {
            figure.Transform.LocalYaw = 25;
            // Pose also disables the player, so the figures hold the clip's first moment while the
            // looks go on. It has to come before BoundsOf, which measures the body as it stands.
            if (figure.GetBelow<ClipPlayer>() is { DefaultClip: { } clip })
                ModelStage.Pose(figure, clip.Name, 0);
        }
        var room = ModelStage.BoundsOf(figures[0]);
        // Tall models need space as well as broad ones: 1 wide and 2 high gives the larger of 0.8
        // and 1.24.
        var camera = ModelStage.Build(figures, room, Math.Max(room.Size.X * 0.8f, room.Size.Y * 0.62f));
        Viewer.Select(level);
        world.Service<Drawing>().Quality.ShadowDistance = camera.Far; // it stands far away, to see all from the front
        camera.GameObject.Add<HDROutput>().Refresh(level);
        camera.GameObject.Add<RoundShadows>().Enabled = level == GraphicOptionValue.Low;
        // Pairs by position: there are as many figures as looks, because the one array was
        // converted from the other.
        foreach (var (figure, (_, begin)) in figures.Zip(looks))
        {
            var look = figure.Add<CRTRendererSetting>();
            look.Refresh();
            begin(figure, look);
        }
        // About 60 steps without a picture; the Step below goes one frame further and writes it.
        for (var time = 0f; time < Moment; time += Frame)
            window.Skip(Frame);
        // The window hands over its picture as a file, which is read back and deleted at once.
        var file = Path.GetTempFileName();
        window.Step(Frame, file);
        using var picture = SKImage.FromEncodedData(File.ReadAllBytes(file));
        File.Delete(file);

        // Cuts the strip from the middle of the picture's height: of 720 pixels, those from 265 to
        // 455. It lands below the space for the captions.
        sheet.DrawImage(picture, SKRect.Create(0, (picture.Height - Strip) / 2, picture.Width, Strip),
            SKRect.Create(0, top + Caption, picture.Width, Strip), SKSamplingOptions.Default);
        using var font = new SKFont(SKTypeface.FromFamilyName("Noto Sans"), 14);
        using var paint = new SKPaint { Color = new(0xee, 0xf2, 0xff), IsAntialias = true };
        // The first column bears the level's name in place of "as it is". Each caption is centred
        // on its figure's place on the screen, which holds because the strip is copied at full
        // width.
        for (var i = 0; i < looks.Length; i++)
            sheet.DrawText(i == 0 ? $"{level}" : looks[i].Name, camera.WorldToScreen(figures[i].Transform.Position).X,
                top + Caption - 8, SKTextAlign.Center, font, paint);
    }
}
