using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Core;

namespace Engine.Space;

/// <summary>Tells triggers and bodies when they meet and part.</summary>
sealed class TriggerService : WorldService
{
    // A body can be moved so far in one step that it would jump over a trigger, so its way is looked at in pieces.
    const float Piece = 0.4f;

    /// <summary>A collider as a step finds it, and the way that it has come since the last one.</summary>
    readonly record struct Volume(Collider Collider, Bounds Bounds, Vector3 Way, bool HasLeapt);

    public readonly List<Collider> All = [];
    readonly List<Volume> bodies = [], triggers = [];
    bool hasTold;

    public override Phase Phase => Phase.Physics;

    public void Add(Collider collider) => All.Add(collider);

    public void Remove(Collider collider)
    {
        All.Remove(collider);
        PartAll(collider);
    }

    public static void PartAll(Collider collider)
    {
        while (collider.Guests.Count > 0)
            Part(collider, collider.Guests[^1]);
    }

    protected override void Step()
    {
        triggers.Clear();
        bodies.Clear();
        foreach (var collider in All)
        {
            var place = collider.Place;
            collider.Way = collider.IsNew ? default : place - collider.LastPlace;
            collider.IsNew = false;
            collider.LastPlace = place;
            (collider.IsTrigger ? triggers : bodies)
                .Add(new(collider, collider.Bounds, collider.Way, collider.HasLeapt));
            collider.HasLeapt = false;
        }
        foreach (ref readonly var trigger in CollectionsMarshal.AsSpan(triggers))
            foreach (ref readonly var body in CollectionsMarshal.AsSpan(bodies))
            {
                var way = body.Way - trigger.Way;
                if (way.LengthSquared() > NavAgent.LongestStep * NavAgent.LongestStep && !body.HasLeapt)
                    way = default; // it did not come here on foot
                var isNear = AreNear(trigger.Bounds, body.Bounds, way);
                if (isNear || body.Collider.Guests.Count > 0)
                    Look(trigger.Collider, body.Collider, way, isNear);
            }
        if (!hasTold)
            return;
        hasTold = false;
        foreach (var collider in All) // whoever was put elsewhere by an event has not walked there
            collider.LastPlace = collider.Place;
    }

    void Look(Collider trigger, Collider body, Vector3 way, bool isNear)
    {
        if (!trigger.IsActive || !body.IsActive)
            return; // an event before this one has switched it off
        var isInside = isNear && trigger.Touches(body, default);
        if (isInside == Holds(trigger, body) && (isInside || !isNear || !CameThrough(trigger, body, way)))
            return;
        hasTold = true;
        if (!Holds(trigger, body))
            Meet(trigger, body);
        if (!isInside && Holds(trigger, body))
            Part(trigger, body);
    }

    static bool Holds(Collider trigger, Collider body)
    {
        foreach (var guest in CollectionsMarshal.AsSpan(body.Guests))
            if (ReferenceEquals(guest, trigger))
                return true;
        return false;
    }

    static bool AreNear(in Bounds a, in Bounds b, Vector3 way) =>
        Vector3.LessThanOrEqualAll(a.Lowest, b.Highest - Vector3.MinNative(way, default))
            && Vector3.GreaterThanOrEqualAll(a.Highest, b.Lowest - Vector3.MaxNative(way, default));

    static bool CameThrough(Collider trigger, Collider body, Vector3 way)
    {
        var pieces = (int)(way.Length() / Piece) + 1;
        for (var i = 1; i < pieces; i++)
            if (trigger.Touches(body, -way * i / pieces))
                return true;
        return false;
    }

    static void Meet(Collider one, Collider other)
    {
        one.Guests.Add(other);
        other.Guests.Add(one);
        one.GameObject.Tell(other, static (c, o) => c.RunTriggerEnter(o));
        other.GameObject.Tell(one, static (c, o) => c.RunTriggerEnter(o));
    }

    static void Part(Collider one, Collider other)
    {
        one.Guests.Remove(other);
        other.Guests.Remove(one);
        one.GameObject.Tell(other, static (c, o) => c.RunTriggerLeave(o));
        other.GameObject.Tell(one, static (c, o) => c.RunTriggerLeave(o));
    }
}
