using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Game.Battle;

/// <summary>
/// Bodies of the monsters that a stage will bring, made while it loads: a wave comes in a single frame. They go with
/// their scene.
/// </summary>
sealed class WaitingBodies
{
    const int MostOfAKind = 24;

    readonly Dictionary<GameObject, Stack<GameObject>> bodies = [];
    GameObject? room;

    public void Add(GameObject model)
    {
        if (!room)
        {
            bodies.Clear();
            (room = new(nameof(WaitingBodies))).SetActive(false);
        }
        if (!bodies.TryGetValue(model, out var ready))
            bodies[model] = ready = [];
        if (ready.Count == MostOfAKind)
            return;
        ready.Push(EngineObject.Instantiate(model, room.Transform));
        if (ready.Peek().GetBelow<ClipPlayer>(inactive: true) is { DefaultClip: { } first } player)
            player.Play(first.Name); // it finds its bones now
    }

    /// <summary>A body of that model: one that waits, or else a new one.</summary>
    public GameObject Take(GameObject model, Vector3 place, Quaternion turn)
    {
        if (!room || !bodies.TryGetValue(model, out var ready) || !ready.TryPop(out var body))
            return EngineObject.Instantiate(model, place, turn);
        body.Transform.LocalPosition = place;
        body.Transform.LocalRotation = turn;
        body.Transform.SetParent(null, keepWorld: false);
        return body;
    }

    public void Clear()
    {
        bodies.Clear();
        EngineObject.DestroyNow(room);
    }
}
