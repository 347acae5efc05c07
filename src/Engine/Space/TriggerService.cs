using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>Tells triggers and bodies when they meet and part.</summary>
sealed class TriggerService : WorldService
{
    // A body can be moved so far between two steps that it would jump over a trigger; so its way is looked at in pieces.
    const float Piece = 0.4f;

    public readonly List<Collider> All = [];
    readonly List<Collider> bodies = [], triggers = [];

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
            (collider.IsTrigger ? triggers : bodies).Add(collider);
            if (collider.IsNew)
                (collider.IsNew, collider.LastPlace) = (false, collider.Place);
        }
        foreach (var trigger in triggers)
            foreach (var body in bodies)
                Look(trigger, body);
        foreach (var collider in All)
            collider.LastPlace = collider.Place;
    }

    static void Look(Collider trigger, Collider body)
    {
        if (!trigger.IsActive || !body.IsActive)
            return; // an event before this one has switched it off
        var way = body.Place - body.LastPlace - (trigger.Place - trigger.LastPlace);
        if (way.LengthSquared() > NavAgent.LongestStep * NavAgent.LongestStep)
            way = default; // it did not come here on foot
        var isNear = AreNear(trigger.Bounds, body.Bounds, way);
        var isInside = isNear && trigger.Touches(body, default);
        var wasInside = trigger.Guests.Contains(body);
        if (!wasInside && (isInside || isNear && CameThrough(trigger, body, way)))
            Meet(trigger, body);
        if (!isInside && trigger.Guests.Contains(body))
            Part(trigger, body);
    }

    static bool AreNear(Bounds a, Bounds b, Vector3 way)
    {
        b = b.With(new Bounds(b.Lowest - way, b.Highest - way));
        return a.Lowest.X <= b.Highest.X && a.Highest.X >= b.Lowest.X && a.Lowest.Y <= b.Highest.Y && a.Highest.Y >= b.Lowest.Y &&
            a.Lowest.Z <= b.Highest.Z && a.Highest.Z >= b.Lowest.Z;
    }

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
