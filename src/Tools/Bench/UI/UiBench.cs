using Engine.Core;
using Engine.Device;
using Engine.UI;
using Engine.UI.Painting;
using Rlgl = Raylib_cs.Rlgl;

namespace Tools.Bench.UI;

/// <summary>Screens as the game has them: rows of an image with a text and a mark.</summary>
sealed class UiBench : IBench
{
    const int Canvases = 5, RowsOnEach = 100;

    public string Name => "ui";

    public IEnumerable<Row> Rows
    {
        get
        {
            using var window = new Window(new(), "bench", hidden: true);
            var ui = World.Current.Service<Canvases>();
            for (var i = 0; i < Canvases; i++)
                Build(RowsOnEach);
            window.Step(1 / 30f);
            // What the card does with the pixels is the same either way, and would hide the rest.
            Rlgl.Viewport(0, 0, 1, 1);
            yield return new Ratio("a frame of 1,500 graphics, nothing changing", 1.5, ui.Run,
                "one cached batch a canvas", DrawCached(ui));
            yield return new Bytes("the same", 0, ui.Run);

            foreach (var root in World.Current.Roots.ToArray())
                EngineObject.DestroyNow(root);
            yield return Copy();
        }
    }

    /// <summary>Only tells the card to draw what lies there already.</summary>
    static Action DrawCached(Canvases ui)
    {
        var card = ui.Card!;
        var camera = ui.All[0].Camera;
        var view = camera.View * camera.Projection;
        return () =>
        {
            card.Begin(view, ui.All[0], 1);
            foreach (var canvas in ui.All)
                canvas.Mesh.DrawLast(card);
            card.End();
        };
    }

    static Ratio Copy()
    {
        const int rows = 49; // with 4 objects each
        var template = Build(rows);
        GameObject? made = null;
        return new("copying a screen of 200 objects", 2, () => made = EngineObject.Instantiate(template),
            "building it by hand", () => made = Build(rows))
        {
            CleanUp = () => EngineObject.DestroyNow(made),
        };
    }

    static GameObject Build(int rows)
    {
        var canvas = RectTransform.Create("Canvas");
        canvas.GameObject.Add<Canvas>();
        for (var i = 0; i < rows; i++)
        {
            var row = new GameObject("Row", canvas).Add<Image>();
            row.Rect.AnchoredPosition = new(i % 10 * 120 - 540, i / 10 * 60 - 300);
            row.Rect.SizeDelta = new(110, 50);
            row.Color = new(0.2f, 0.3f, 0.5f);
            row.GameObject.Add<Button>();
            var label = new GameObject("Label", row.Transform).Add<Text>();
            label.Rect.Fill(4, 4, 30, 4);
            label.Size = 18;
            label.Value = "Entry";
            var area = new GameObject("Area", row.Transform);
            var mark = new GameObject("Mark", area.Transform).Add<Image>();
            mark.Rect.AnchorMin = new(1, 0.5f);
            mark.Rect.AnchorMax = new(1, 0.5f);
            mark.Rect.SizeDelta = new(20);
            mark.Color = new(0.9f, 0.7f, 0.3f);
        }
        return canvas.GameObject;
    }
}
