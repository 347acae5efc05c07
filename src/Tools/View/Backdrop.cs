using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Tools.View;

/// <summary>A canvas for one piece of UI, before a bright sky: that is what the game's screens stand out from.</summary>
static class Backdrop
{
    /// <summary>
    /// A picture before a blue that white icons and dark outlines stand out from; a small one larger than on screens.
    /// </summary>
    public static void Build(Sprite picture)
    {
        var board = RectTransform.Create("Board", NewCanvas());
        board.Size = Screen.FirstSize;
        board.GameObject.Add<Image>().Color = new(0.35f, 0.43f, 0.62f);
        var room = Screen.FirstSize / picture.Size;
        var place = RectTransform.Create("Picture", board);
        place.Size = picture.Size * Math.Clamp(MathF.Floor(MathF.Min(room.X, room.Y) * 0.9f), 1, 4);
        place.GameObject.Add<Image>().Sprite = picture;
        Show(board.GameObject);
    }

    /// <summary>A screen, as somebody sees it who has only just begun.</summary>
    public static void Build(GameObject template)
    {
        Trial.SignIn(1, CharacterConstant.SINA);
        // On its canvas from the first moment: any that it brings would otherwise take the whole window.
        Show(EngineObject.Instantiate(template, template.Get<Canvas>() ? null : NewCanvas()));
    }

    static RectTransform NewCanvas()
    {
        var canvas = RectTransform.Create("Canvas");
        canvas.GameObject.Add<Canvas>();
        return canvas;
    }

    static void Show(GameObject subject)
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.Background = new(0.35f, 0.55f, 0.85f);
        var sky = new GameObject("Sky");
        var fog = sky.Add<Fog>();
        fog.Color = new(0.95f, 0.8f, 0.72f);
        fog.Near = 50;
        fog.Far = 100;
        fog.Sun = 1;
        sky.Add<Light>().Transform.Rotation = Angles.Towards(new Vector3(-0.5f, -0.35f, -1));

        Samples.Fill(subject);
        foreach (var control in subject.GetAllBelow<Selectable>())
            Touch(control);
    }

    /// <summary>Puts a control into the state that its tag names, for pictures of them.</summary>
    static void Touch(Selectable control)
    {
        switch (control.GameObject.Tag)
        {
            case "Pressed": control.OnPointerDown(new()); break;
            case "Disabled" when control is ExtendedButton button: button.interactable = false; break;
            case "Disabled": control.Interactable = false; break;
            case "Focused": (control as InputField)?.Focus(); break;
        }
    }
}
