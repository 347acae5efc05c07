using System.Numerics;
using Game.App;
using Game.Battle;

namespace Game.Stage;

/// <summary>Keeps both of a duel in that part of the picture over which no button lies.</summary>
sealed class DuelFraming
{
    // How far from its middle that part reaches at the usual distance, across the picture and along the ground into it.
    const float Across = 9.5f, Along = 6, Furthest = 1.45f, Pace = 3.5f;

    // The hands are below, so the two are seen a little above the middle.
    const float Lower = 1.5f;

    /// <summary>From the hero to what the camera looks at.</summary>
    public Vector3 Aside { get; private set; }

    /// <summary>How much further away than usual the camera stands.</summary>
    public float Away { get; private set; } = 1;

    bool isNew;

    /// <summary>What comes next is a new picture, and need not be eased into.</summary>
    public void Begin() => isNew = true;

    /// <param name="offset">From the hero to where the camera stands usually.</param>
    public void Follow(Vector3 hero, Vector3 offset)
    {
        var (aside, away) = (Vector3.Zero, 1f);
        if (VezSceneManager.CurrentScene is VersusScene && VezPlayerManager.Instance.FindRival() is { } rival)
        {
            var near = Vector3.Normalize(offset with { Y = 0 });
            var way = rival.Transform.Position - hero;
            var across = Math.Abs(way.X * near.Z - way.Z * near.X) / 2;
            away = Math.Clamp(Math.Max(across / Across, Math.Abs(Vector3.Dot(way, near)) / 2 / Along), 1, Furthest);
            aside = way / 2 + near * Lower;
        }
        var part = isNew ? 1 : 1 - MathF.Exp(-Pace * Time.Delta);
        (Aside, Away, isNew) = (Vector3.Lerp(Aside, aside, part), float.Lerp(Away, away, part), false);
    }
}
