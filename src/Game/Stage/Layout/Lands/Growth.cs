/*
 * Scatters copies of the land's Scatter objects over one stage. Build picks the kinds that suit
 * it, sets a landmark beside the halls first, then goes through the others in their order, as
 * posts, over halls or at random spots, and Put makes each copy below the scenery. The list of
 * taken places is shared: it starts with the plan's props and Take adds to it, so earlier kinds
 * get the room. Sow draws from country.Chance, so another draw or order of kinds changes all that
 * follows.
 */
using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>Puts up what stands about in a land.</summary>
sealed class Growth(Land land, StagePlan plan, Country country, Transform scenery)
{
    // How much ground the camera of a battle can't see behind something, for each unit of its height.
    const float Hidden = 1.5f;

    // Degrees from straight up the screen, in the order in which they are tried.
    static readonly float[] landmarkSides = [38, -38, 58, -58, 0, 80, -80];

    readonly List<(Vector2 Place, float Radius)> taken =
        [.. plan.GameObject.GetAllBelow<Prop>()
            .Select(prop => (new Vector2(prop.Transform.Position.X, prop.Transform.Position.Z), prop.Reach))];

    public void Build()
    {
        var nowhere = country.IsDry ? ScatterPlace.Sea : ScatterPlace.Bed;
        var kinds = land.GameObject.GetAllBelow<Scatter>(inactive: true)
            .FindAll(kind => !plan.Without.Contains(kind.Name) && kind.On != nowhere);
        // Landmarks go first, while only props hold room. The pattern needs at least one landmark,
        // so the modulo can't divide by zero.
        if (kinds.FindAll(kind => kind.On == ScatterPlace.Landmark) is [_, ..] landmarks)
            foreach (var (i, hall) in plan.Halls.Reverse().Index())
                PutLandmark(landmarks[i % landmarks.Count], hall, i % 2 == 0 ? 1 : -1);
        foreach (var kind in kinds)
            if (kind.On == ScatterPlace.Post)
                PutPosts(kind);
            else if (kind.On == ScatterPlace.Air)
                foreach (var hall in plan.Halls)
                    Put(kind, hall.Transform.Position, 0, 1);
            else if (kind.On != ScatterPlace.Landmark)
                Sow(kind);
    }

    void PutLandmark(Scatter kind, Hall hall, float side)
    {
        // The first angle that fits wins; if none does, the hall gets no landmark. Take must be
        // asked last, as it books the place when it agrees.
        foreach (var degrees in landmarkSides)
        {
            var way = Vector2.Transform(Land.Away, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees * side)));
            var place = hall.Middle + way * (hall.Outline(Country.Rim).Reach(hall.Middle, way) + kind.Radius + 0.5f);
            if (country.FloorAt(place).Distance < kind.Radius * 0.6f || !Take(kind, place, 1, hall.Height))
                continue;
            // Halfway up a raised hall, level with a sunken one, but not below the ground: height
            // 4 gives 2, height -4 stays -4.
            var foot = Math.Max(Math.Min(hall.Height, hall.Height / 2), country.HeightAt(place));
            var facing = -way - Land.Away; // half to the hall, half to the camera
            Put(kind, Facets.Lift(place, foot), float.RadiansToDegrees(MathF.Atan2(facing.X, facing.Y)), 1);
            return;
        }
    }

    void PutPosts(Scatter kind)
    {
        foreach (var way in plan.Passages)
        {
            // A way of 8 or less gets one pair, at its end. Posts skip Take, so they neither ask
            // for room nor hold any.
            if (way.End - way.Start > 8)
                PutPair(way, way.Start + Passage.Landing / 2);
            PutPair(way, way.End - Passage.Landing / 2);
        }

        void PutPair(Passage way, float along)
        {
            var aside = way.Width / 2 + Country.Rim;
            Put(kind, way.At(along, -aside), way.Yaw, 1);
            Put(kind, way.At(along, aside), way.Yaw, 1);
        }
    }

    void Sow(Scatter kind)
    {
        var chance = country.Chance;
        var area = country.Highest - country.Lowest;
        var patches = 20 + kind.Transform.SiblingIndex;
        // These are tries, not copies: 60 by 50 at Often 0.5 gives 15, and a spot refused below
        // uses one up.
        for (var left = area.X * area.Y / 100 * kind.Often; left > 0; left--)
        {
            var place = country.Lowest + area * new Vector2(chance.NextSingle(), chance.NextSingle());
            // Noise of 0.1 or more passes whatever is drawn; at -0.4 about half of the tries fail.
            if (country.Noise(place / 9, patches) < chance.NextSingle() - 0.9f) // things grow in company
                continue;
            var (distance, floor) = country.FloorAt(place);
            // Floor kinds keep 0.8 inside the floor and within 4 of a hall's edge, so the middle
            // of a large hall stays free.
            if (kind.On == ScatterPlace.Floor
                ? !plan.Halls.Any(hall => distance < -0.8f && hall.Outline().Distance(place) is < 0 and > -4)
                : distance < kind.Away.Lowest || distance > kind.Away.Highest)
                continue;
            var ground = kind.On == ScatterPlace.Floor ? floor : country.HeightAt(place);
            // Measured against the land's own sea level, even where country.SeaLevel is lower. At
            // -3, sea and bed kinds need ground at -3.3 or below, others at -2.85 or above.
            var shore = kind.On is ScatterPlace.Sea or ScatterPlace.Bed
                ? ground > land.SeaLevel - 0.3f
                : ground < land.SeaLevel + 0.15f;
            if (shore || (kind.On == ScatterPlace.Bed && ground < country.SeaLevel))
                continue;
            var size = kind.Size.At(chance.NextSingle());
            var foot = Math.Max(ground, country.SeaLevel);
            if (kind.On == ScatterPlace.Floor
                || (distance > kind.Radius * size * 0.7f && Take(kind, place, size, foot)))
                Put(kind, Facets.Lift(place, foot), 360 * chance.NextSingle(), size);
        }
    }

    /// <summary>False if the place is taken, or if it would stand between the camera and the floor.</summary>
    bool Take(Scatter kind, Vector2 place, float size, float foot)
    {
        var radius = kind.Radius * size;
        if (taken.Exists(other => Vector2.Distance(other.Place, place) < (other.Radius + radius) * 0.8f))
            return false;
        // A point at height h hides the ground h * 1.5 further along Away. From a top at 4 the
        // loop tests 4, 2.5 and 1, so places 6, 3.75 and 1.5 away, and refuses if floor more than
        // 0.5 lower lies there.
        for (var height = kind.Height * size + foot; height > 0.5f; height -= 1.5f)
            if (country.FloorAt(place + Land.Away * height * Hidden) is var floor
                && floor.Distance < radius * 0.5f - Country.Rim
                && height > floor.Height + 0.5f)
                return false;
        taken.Add((place, radius));
        return true;
    }

    void Put(Scatter kind, Vector3 place, float yaw, float size) =>
        EngineObject.Instantiate(kind.GameObject, place, Angles.Yaw(yaw), scenery).Transform.LocalScale = new(size);
}
