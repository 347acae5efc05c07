using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.UI.InGame;

namespace Game.Stage;

/// <summary>
/// Keeps the hero and whom he fights, a boss or the other one of a duel, in that part of the picture over which nothing lies.
/// The camera goes aside and back for that, and never turns.
/// </summary>
/// <param name="hasPanels">The screen of the battle lies over the picture; in a cut-scene it doesn't.</param>
sealed class Framing(bool hasPanels = true)
{
    // That part, with 0 in the middle of the picture and 1 at its edges.
    readonly Vector2 lowest = hasPanels ? new(-0.6f, -0.5f) : new(-0.8f, -0.55f);
    readonly Vector2 highest = hasPanels ? new(0.62f, 0.64f) : new(0.8f);

    /// <summary>How much further in the stage's task reaches, which lies at the height of a far head.</summary>
    const float Task = 0.2f;

    /// <summary>
    /// Who is nearer than the first counts fully, and beyond the second not at all. Rivals and Erenos always count.
    /// </summary>
    const float Near = 16, Far = 22;

    /// <summary>The camera goes back by so much of its usual distance at most.</summary>
    const float Furthest = 0.6f;

    /// <summary>So much of the width of a body with all its limbs and weapons is kept in sight.</summary>
    const float Limbs = 0.8f;

    /// <summary>The camera lets go of a body that leaps higher than this.</summary>
    const float HighestLeap = 5;

    /// <summary>From a head's middle to the top of what is on it.</summary>
    const float Hat = 1;

    const float SecondsToCome = 0.9f, SecondsToFollow = 0.25f;

    /// <summary>So long a picture is new. Who takes another's place in a cut-scene comes some frames after it.</summary>
    const float SecondsOfNew = 0.25f;

    BaseLifeObject? foe, fallen;
    CameraTarget? body;
    Transform? head;
    Vector3 room, feet;
    float tall, wide, away, part, share, news;

    /// <summary>What comes next is a new picture, and need not be eased into.</summary>
    /// <param name="only">Who is kept in it, alive or not. Without one, that is whom the hero fights.</param>
    public void Begin(BaseLifeObject? only = null)
    {
        news = SecondsOfNew;
        fallen = only;
    }

    /// <summary>Where the camera stands.</summary>
    /// <param name="usual">Where it would stand for the hero alone.</param>
    /// <param name="slope">Half the width and height of what is seen at a depth of 1.</param>
    public Vector3 Place(CameraTarget hero, Vector3 usual, Quaternion rotation, Vector2 slope)
    {
        Watch(hero.PositionRaw);
        if (part == 0)
            return usual;
        var toCamera = Quaternion.Conjugate(rotation);
        var at = Vector3.Transform(usual, toCamera);
        var distance = Vector3.Distance(usual, hero.PositionRaw);
        // Between these the camera sees both within the edges if it stands at a depth of 0; further ahead they come
        // closer together.
        var from = new Vector2(float.MinValue);
        var to = new Vector2(float.MaxValue);
        Take(hero.PositionRaw, 2 * hero.LookOffset.Y, 1, 0);
        Take(feet, tall, wide, hasPanels && GameMainUI.Current?.Task != null ? Task * slope.X : 0);

        // So far back that there is room between them, and then as near to the usual place as they let it.
        var deepest = (to - from) / (slope * (highest - lowest));
        var back = at.Z - Less(at.Z, Math.Min(deepest.X, deepest.Y));
        away = float.Lerp(away, Math.Min(back, Furthest * distance), share);
        var depth = at.Z - away;
        from += slope * highest * depth;
        to += slope * lowest * depth;
        var framed = new Vector3(Between(from.X, to.X, at.X), Between(from.Y, to.Y, at.Y), depth);
        return Vector3.Lerp(usual, Vector3.Transform(framed, rotation), part * part * (3 - 2 * part));

        void Take(Vector3 foot, float height, float radius, float hidden)
        {
            for (var i = 0; i < 4; i++)
            {
                var corner = Vector3.Transform(foot + Vector3.UnitY * height * (i / 2), toCamera);
                corner.X += (i % 2 * 2 - 1) * radius;
                var place = new Vector2(corner.X, corner.Y);
                from = Vector2.Max(from, place - slope * highest * corner.Z);
                if (i == 2) // its head on the left
                    place.X -= hidden * (corner.Z - at.Z + away);
                to = Vector2.Min(to, place - slope * lowest * corner.Z);
            }
        }
    }

    /// <summary>Follows whom he fights, softly: who comes, leaps or dies moves the picture calmly.</summary>
    void Watch(Vector3 hero)
    {
        var rival = fallen;
        if (!rival)
            rival = VezSceneManager.CurrentScene is VersusScene ? Actors.FindRival() : null;
        var actor = rival ?? Actors.FindBoss();
        var wanted = 0f;
        var isNew = news > 0;
        if (actor && actor.IsVisible())
        {
            if (actor != foe)
            {
                foe = actor;
                Measure(actor);
            }
            wanted = rival || VezSceneManager.CurrentScene is WorldBossScene
                ? 1
                : Math.Clamp((Far - Vector3.Distance(hero, actor.Transform.Position)) / (Far - Near), 0, 1);
            var place = body!.PositionRaw;
            var size = room * body.transform.Scale;
            place.Y = Math.Min(place.Y, actor.Transform.Position.Y + HighestLeap);
            size.Y = Math.Max(size.Y, Math.Min(head!.Position.Y - place.Y + Hat, size.Y + HighestLeap));
            share = isNew || part == 0 ? 1 : 1 - MathF.Exp(-Time.Delta / SecondsToFollow);
            feet = Vector3.Lerp(feet, place, share);
            tall = float.Lerp(tall, size.Y, share);
            wide = float.Lerp(wide, Limbs * Math.Max(size.X, size.Z), share);
        }
        var step = isNew ? 1 : Time.Delta / SecondsToCome;
        part += Math.Clamp(wanted - part, -step, step);
        news -= Time.Delta;
    }

    void Measure(BaseLifeObject actor)
    {
        body = new(actor.GameObject);
        head = actor.GetDummy("Dum_Head").Transform;
        room = Vector3.Zero;
        foreach (var renderer in actor.GameObject.GetAllBelow<SkinnedMeshRenderer>())
            if (renderer.Mesh && renderer.Mesh.Bounds is var bounds)
                room = Vector3.Max(room, Vector3.Max(bounds.Highest, -bounds.Lowest));
    }

    /// <summary>The lesser of the two, or a little less where they meet.</summary>
    static float Less(float a, float b) => (a + b - MathF.Sqrt((a - b) * (a - b) + 1)) / 2;

    /// <summary>About the wanted value, but always inside; the nearer it comes to an end, the slower it goes on.</summary>
    static float Between(float least, float most, float wanted)
    {
        var middle = (least + most) / 2;
        var half = Math.Max((most - least) / 2, 1e-3f);
        var way = (wanted - middle) / half;
        return middle + half * way / MathF.Sqrt(MathF.Sqrt(1 + way * way * way * way));
    }
}
