using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Render;
using Rules.Tables;

namespace Tools.View;

/// <summary>
/// A quiet stage with good light for what lives: one model, or the same one several times in a row, at several moments or from
/// several sides.
/// </summary>
static class ModelStage
{
    const float FieldOfView = 16;
    const float Pitch = 10;
    const float Fade = 0.15f; // as in battles

    static readonly Color backdrop = new(0.55f, 0.60f, 0.72f), ground = new(0.50f, 0.55f, 0.67f);

    /// <param name="figures">What to show, as it stands: poses and turns are set.</param>
    /// <param name="room">What the largest of them takes up.</param>
    /// <param name="apart">From one to the next in a row.</param>
    public static Camera Build(IReadOnlyList<GameObject> figures, Bounds room, float apart, int rows = 1)
    {
        var columns = (figures.Count + rows - 1) / rows;
        for (var i = 0; i < figures.Count; i++)
        {
            // Seen from the front, the first stands on the left. Further rows stand lower, so that nobody hides another one.
            var aside = ((columns - 1) / 2f - i % columns) * apart;
            figures[i].Transform.Position += new Vector3(aside, (rows - 1 - i / columns) * room.Size.Y, 0);
        }
        foreach (var muffler in figures.SelectMany(figure => figure.GetAllBelow<TrailMuffler>()))
            muffler.ClearTrail(); // nobody has come here from the middle
        var size = new Vector2(apart * (columns - 1) + Math.Max(room.Size.X, apart), room.Size.Y * rows);
        var camera = new GameObject("Camera").Add<Camera>();
        camera.FieldOfView = FieldOfView;
        var slope = MathF.Tan(FieldOfView * MathF.PI / 360);
        var breadth = slope * camera.PictureSize.X / camera.PictureSize.Y;
        var distance = Math.Max(size.Y * 0.54f / slope, size.X * 0.52f / breadth) + room.Size.Z / 2;
        // Everybody looks forward, so the camera looks back.
        var turn = Angles.Rotation(new(Pitch, 180, 0));
        var middle = new Vector3(figures.Count == 1 ? room.Center.X : 0, room.Lowest.Y + size.Y * 0.49f, 0);
        camera.Transform.Position = middle - Vector3.Transform(Vector3.UnitZ, turn) * distance;
        camera.Transform.Rotation = turn;
        camera.Near = distance / 20;
        camera.Far = distance * 12;
        camera.Background = backdrop;

        var light = new GameObject("Light").Add<Light>();
        light.Transform.Rotation = Angles.Rotation(new(42, 205, 0));
        light.Color = new(1, 0.96f, 0.88f);
        light.Strength = 0.85f;
        light.Ambient = new(0.50f, 0.54f, 0.68f);
        light.Ground = new Color(0.36f, 0.33f, 0.42f);
        var fog = light.GameObject.Add<Fog>();
        fog.Color = backdrop;
        fog.Near = distance * 1.3f;
        fog.Far = distance * 3;

        if (rows == 1 && room.Lowest.Y > -0.1f * Math.Max(room.Size.Y, room.Size.Z))
        {
            var floor = new GameObject("Floor").Add<Shape>();
            floor.Kind = ShapeKind.Plane;
            floor.Color = ground;
            floor.Transform.LocalScale = new(distance * 12);
        }
        return camera;
    }

    /// <summary>The room that a body takes in the pose that it stands in, without what it holds; or that of a thing.</summary>
    public static Bounds BoundsOf(GameObject model)
    {
        var bounds = Bounds.None;
        var still = new Mesh();
        foreach (var skinned in model.GetAllBelow<SkinnedMeshRenderer>())
        {
            skinned.Bake(still);
            bounds = bounds.With(still.Bounds.Moved(skinned.Transform.ToWorld));
        }
        if (bounds.IsEmpty)
            foreach (var renderer in model.GetAllBelow<Renderer>())
                bounds = bounds.With(renderer.Bounds);
        return bounds;
    }

    /// <summary>Puts a model into a moment of a clip, in seconds; or of its way out of another clip that was playing.</summary>
    public static void Pose(GameObject model, string clip, float time, string? after = null)
    {
        if (model.GetBelow<ClipPlayer>() is not { } player)
            return;
        if (after != null)
        {
            player.Play(after);
            player[after]!.Time = player[after]!.Length * 0.3f;
            player.Sample();
        }
        player.CrossFade(clip, Fade);
        var state = player[clip]!;
        state.Speed = 0;
        state.Time = time;
        state.Weight = after == null ? 1 : Math.Min(time / Fade, 1);
        player.Sample();
        player.Enabled = false; // it stays so
    }

    /// <summary>Lets a part of a body burn away, as after its death.</summary>
    public static void Burn(GameObject model, float gone)
    {
        if (gone == 0)
            return;
        foreach (var renderer in model.GetAllBelow<Renderer>())
            foreach (var material in renderer.Materials)
            {
                material.Shader = Shader.Find("TavolenMOK/Character/Burn");
                material.Set("_BurnInfo", new Vector4(1 - gone, 0.25f, 2.5f, 1));
            }
    }

    /// <summary>Puts on clothes and weapons, given by the paths of their models.</summary>
    public static void Dress(GameObject model, string outfit)
    {
        var changer = new EquipExChanger(model);
        foreach (var piece in outfit.Split('+'))
        {
            var slot = Enum.GetValues<ItemEquipSlotType>().FirstOrDefault(s =>
                s <= ItemEquipSlotType.SHOES
                    && EquipExChanger.GetNameLink(s) is not "" and var part
                    && piece.Contains(part, StringComparison.OrdinalIgnoreCase));
            changer.Equip(new(new ItemEquipInfo
            {
                m_szModelFile = piece.Replace('/', ','),
                m_eEquipSlot = slot,
                m_eSubClass = (ItemType)slot,
                m_iAddModelFile = 2,
            }));
        }
    }
}
