/*
 * Builds the visible floor as meshes below the scenery, first the halls, then the passages. A hall
 * gets a sheet of soil, tiles in rows or rings above it, and an edge of walls and kerb stones; a
 * passage gets level paving, stairs or planks, with edges or rails. Tiles go through Lay, which
 * breaks or colours them. Faces collect in two Facets, which Show turns into meshes after each
 * hall or passage. Colours and wear draw on country.Chance, so the order of calls shapes the
 * result.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

/// <summary>
/// The floor of a stage as it is seen: tiles, planks and stairs, a kerb round them, and the walls that they stand on.
/// </summary>
sealed class Paving(Land land, StagePlan plan, Country country, Transform scenery)
{
    // Nothing of the floor lies above 0, where warnings are drawn, and ways lie below the halls that they reach into.
    const float TileTop = -0.02f, SoilTop = -0.06f, Beneath = 0.08f;
    const float Joint = 0.07f, KerbLength = 1.7f, PlankWidth = 0.9f, StairRun = 0.8f;

    /// <summary>
    /// Kept apart because only raised casts shadows. Facets leaves out faces beyond
    /// Mesh.MostVertices, so both are emptied after each hall and way.
    /// </summary>
    readonly Facets flat = new(), raised = new();

    public void Build()
    {
        foreach (var hall in plan.Halls)
        {
            BuildHall(hall);
            Show();
        }
        foreach (var way in plan.Passages)
        {
            BuildWay(way);
            Show();
        }
    }

    void Show()
    {
        flat.Show(scenery, "Tiles", castsShadow: false);
        raised.Show(scenery, "Walls", castsShadow: true);
    }

    // ---- Halls

    void BuildHall(Hall hall)
    {
        var outline = hall.Outline(Country.Rim);
        // Soil lies 0.04 below the tile tops and shows through joints and broken tiles.
        flat.Add(land.Soil, outline, hall.Height + SoilTop);
        if (hall.Corners == 4)
            LayRows(hall, outline);
        else
            LayRings(hall, outline);
        for (var i = 0; i < outline.Corners.Length; i++)
            BuildEdge(outline[i], outline[i + 1], _ => hall.Height);
    }

    /// <summary>Rings round a star.</summary>
    void LayRings(Hall hall, Outline outline)
    {
        // About one tile's size to a ring, counted from the mean half size: 12 by 12 with tiles of
        // 2 gives round(3) + 1 = 4. The star fills the innermost part, and the loop lays rings 1
        // to 3.
        var rings = Math.Max(3, (int)MathF.Round((hall.Size.X + hall.Size.Y) / 4 / land.TileSize) + 1);
        for (var ring = 1; ring < rings; ring++)
            LayRing(hall, outline, ring, rings);
        LayStar(hall, outline, 1f / rings);
    }

    void LayRing(Hall hall, Outline outline, int ring, int rings)
    {
        var inner = (float)ring / rings;
        var outer = (ring + 1f) / rings;
        var sides = outline.Corners.Length;
        var sideLength = Vector2.Distance(outline[0], outline[1]) * outer;
        // Counted at the ring's outer edge from the first side alone, so this relies on sides of
        // equal length. At least one, or the ring would be empty.
        var tilesOfSide = Math.Max(1, (int)MathF.Round(sideLength / land.TileSize / 1.2f));

        // In large halls the last ring but one has a coloured band at its outer edge.
        var isBanded = ring == rings - 2 && rings > 4;
        var tileEnd = isBanded ? float.Lerp(inner, outer, 0.7f) : outer;

        // In round halls the tiles next to the star would be too narrow, so two of them are one.
        var isDouble = sides >= 16 && ring < 3 && !isBanded;
        var stride = isDouble ? 2 : 1;
        for (var i = 0; i < sides * tilesOfSide; i += stride)
        {
            var a = outline.At(i, tilesOfSide);
            var b = outline.At(i + stride, tilesOfSide);
            Vector2[] bulge = isDouble && ring == 2
                ? [At(outline.At(i + 1, tilesOfSide), tileEnd)]
                : []; // where it meets a ring of narrower tiles
            Lay(new([At(a, inner), At(a, tileEnd), .. bulge, At(b, tileEnd), At(b, inner)]), hall.Height);
            if (isBanded)
                Lay(new([At(a, tileEnd), At(a, outer), At(b, outer), At(b, tileEnd)]), hall.Height, land.Inlay);
        }

        Vector2 At(Vector2 rim, float part) => Vector2.Lerp(hall.Middle, rim, part);
    }

    /// <summary>A star of two colours in the middle of a hall.</summary>
    /// <param name="size">Its part of the way from the middle to the hall's outline.</param>
    void LayStar(Hall hall, Outline outline, float size)
    {
        var sides = outline.Corners.Length;
        // Wedges alternate in colour, two to a point. With 6 sides they end at the corners and the
        // middles of the sides; with 16 there are eight points, and each wedge spans one side.
        var points = sides % 8 == 0 ? 8 : sides;
        for (var i = 0; i < 2 * points; i++)
        {
            var a = Vector2.Lerp(hall.Middle, outline.At(i * sides, 2 * points), size);
            var b = Vector2.Lerp(hall.Middle, outline.At((i + 1) * sides, 2 * points), size);
            Lay(new([hall.Middle, a, b]), hall.Height, i % 2 == 0 ? land.Inlay : land.Tile);
        }
    }

    /// <summary>Rows, each shifted against the last, within a frame.</summary>
    void LayRows(Hall hall, Outline outline)
    {
        const float frameFrom = -1.6f, inlayTo = -1;
        // Needs the corners in order round the hall: 3 to 0 gives the direction of a row, 0 to 1
        // that from row to row.
        var across = Vector2.Normalize(outline[0] - outline[3]);
        var away = Vector2.Normalize(outline[1] - outline[0]);
        var size = land.IsPlanked ? new Vector2(5.5f, PlankWidth * 1.2f) : new Vector2(1.4f, 1) * land.TileSize;
        LayGrid(hall.Outline(frameFrom), hall.Middle, across, away, size, hall.Height, land.IsPlanked);
        LayFrame(frameFrom, inlayTo, land.Inlay);
        LayFrame(inlayTo, Country.Rim, land.IsPlanked ? land.Timber : null);

        void LayFrame(float from, float to, Color? color)
        {
            var near = hall.Outline(from);
            var far = hall.Outline(to);
            for (var side = 0; side < 4; side++)
            {
                // Both edges are cut into the same number of parts, so joints slant towards the
                // corners and the frame closes there. A side shorter than a tile gives 0, and
                // nothing is laid along it.
                var count = (int)(Vector2.Distance(far[side], far[side + 1]) / land.TileSize);
                for (var i = 0; i < count; i++)
                    Lay(new([Along(near, i), Along(far, i), Along(far, i + 1), Along(near, i + 1)]), hall.Height, color);

                Vector2 Along(Outline edge, int step) => Vector2.Lerp(edge[side], edge[side + 1], (float)step / count);
            }
        }
    }

    void LayGrid(Outline within, Vector2 middle, Vector2 across, Vector2 away, Vector2 size, float height, bool isTimber)
    {
        // Rows and columns cover the circle through the farthest corner, so the grid fills the
        // outline however it is turned. What Within leaves of a tile outside has too few corners,
        // and Lay drops it.
        var reach = within.Corners.Max(corner => Vector2.Distance(corner, middle));
        for (var row = -(int)(reach / size.Y) - 1; row * size.Y < reach + size.Y; row++)
            for (var x = -reach - size.X * (Math.Abs(row) * 0.37f % 1); x < reach; x += size.X)
            {
                var start = middle + away * row * size.Y + across * x;
                Lay(Outline.Strip(start, start + across * size.X, size.Y).Within(within), height, isTimber ? land.Timber : null);
            }
    }

    /// <summary>
    /// One tile, or what is left of it, if it is among those that are broken. One with a colour of its own never is.
    /// </summary>
    void Lay(Outline tile, float height, Color? own = null)
    {
        if (tile.Corners.Length < 3)
            return;
        var middle = tile.Middle;
        // Below zero the tile breaks. Noise over the place makes worn tiles lie together, and the
        // random part frays their border. At Wear 0.15 a noise share of 0.25 or more holds, and
        // one below 0.13 breaks.
        var worn = (country.Noise(middle / 5, 7) + 1) / 2 + 0.12f * country.Chance.NextSingle() - land.Wear - 0.1f;
        if (own == null && worn < 0 && land.Wear > 0)
        {
            LayBroken(tile, height);
            return;
        }
        var color = own ?? Color.Lerp(land.Tile, land.OtherTile, country.Chance.NextSingle());
        // A tile on the verge of breaking keeps 45% of its colour and the rest is soil; from a
        // worn of 0.1375 up no soil is mixed in.
        if (own == null && land.Wear > 0)
            color = Color.Lerp(land.Soil, color, Math.Clamp(0.45f + worn * 4, 0, 1));
        // Each neighbour gives half of the joint.
        flat.Add(country.Vary(color, own == null ? 0.02f : 0.06f), tile.Within(tile, Joint / 2), height + TileTop);
    }

    /// <summary>Shards, some of which are gone. Without any, the soil looks like a shadow that nobody casts.</summary>
    void LayBroken(Outline tile, float height)
    {
        var towards = tile[country.Chance.Next(tile.Corners.Length)];
        // All shards meet in this point, at most 40% of the way from the middle to a corner, so it
        // stays inside a convex tile.
        var crack = Vector2.Lerp(tile.Middle, towards, 0.4f * country.Chance.NextSingle());
        for (var i = 0; i < tile.Corners.Length; i++)
        {
            if (country.Chance.NextSingle() <= 0.12f)
                continue;
            var shard = new Outline([crack, tile[i], tile[i + 1]]);
            var color = country.Vary(Color.Lerp(land.Soil, land.Tile, 0.65f), 0.08f);
            var gap = Joint * (0.4f + 0.5f * country.Chance.NextSingle());
            flat.Add(color, shard.Within(shard, gap), height + TileTop);
        }
    }

    // ---- Ways

    void BuildWay(Passage way)
    {
        var half = way.Width / 2 + Country.Rim;
        // Both ends reach into the halls by half the full width, so the way goes on under a hall's
        // edge. There its tiles lie at -0.10 against the hall's soil at -0.06, and stay hidden.
        var from = way.Start - half;
        var to = way.End + half;
        var foot = way.Start + Passage.Landing;
        var head = way.End - Passage.Landing;
        if (way.IsBridge || land.IsPlanked)
        {
            LaySteps(way, from, to, PlankWidth, isTimber: true);
        }
        else if (way.From.Height == way.To.Height)
        {
            LayLevel(way, from, to);
        }
        else
        {
            LayLevel(way, from, foot);
            LaySteps(way, foot, head, StairRun, isTimber: false);
            LayLevel(way, head, to);
        }
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var start = way.Flat(from) + Outline.Left(way.Way) * side * half;
            var end = way.Flat(to) + Outline.Left(way.Way) * side * half;
            // BuildEdge wants the floor to its left, so the right side (-1) runs forwards and the
            // left side backwards.
            if (way.IsBridge || land.IsPlanked)
                BuildRail(way, side * (half - 0.4f));
            else if (side < 0)
                BuildEdge(start, end, HeightAt);
            else
                BuildEdge(end, start, HeightAt);
        }

        // The dot product is the distance along the way from the first hall's middle, so walls and
        // kerb follow the slope of the stairs.
        float HeightAt(Vector2 place) => way.HeightAt(Vector2.Dot(place - way.From.Middle, way.Way)) - Beneath;
    }

    void LayLevel(Passage way, float from, float to)
    {
        var strip = Outline.Strip(way.Flat(from), way.Flat(to), way.Width + 2 * Country.Rim);
        // One height serves the whole stretch, so callers must pass a part that is level from end
        // to end.
        var height = way.HeightAt(from) - Beneath;
        flat.Add(land.Soil, strip, height + SoilTop);
        var size = new Vector2(1.3f, 0.9f) * land.TileSize;
        LayGrid(strip, strip.Middle, Outline.Left(way.Way), way.Way, size, height, isTimber: false);
    }

    void LaySteps(Passage way, float from, float to, float run, bool isTimber)
    {
        // Rounded so that whole steps fill the stretch: 5 at a run of 0.8 gives 6 steps of 0.83.
        var count = Math.Max(1, (int)MathF.Round((to - from) / run));
        for (var i = 0; i < count; i++)
        {
            var near = float.Lerp(from, to, (float)i / count);
            var far = float.Lerp(from, to, (i + 1f) / count);
            var top = way.HeightAt((near + far) / 2) - Beneath;
            var color = isTimber ? country.Vary(land.Timber, 0.1f) : country.Vary(land.Tile, 0.04f);
            var width = way.Width + 2 * Country.Rim - (isTimber ? 0.7f * country.Chance.NextSingle() : 0);
            var gap = isTimber ? Joint * 1.5f : 0;
            var thick = isTimber ? 0.3f : 0.6f;
            var step = Outline.Strip(way.Flat(near), way.Flat(far - gap), width);
            raised.AddBlock(color, isTimber ? Darker(land.Timber) : land.Kerb, step, top - thick, top);
        }
    }

    /// <summary>Piles down to the sea, and a rail from one to the next.</summary>
    void BuildRail(Passage way, float left)
    {
        var from = way.Start + Country.Rim;
        var to = way.End - Country.Rim;
        // A length of 10 gives 3 rails and 4 piles, which is why the loop includes count. The last
        // pile stops before the rail, as its next lies past the end.
        var count = Math.Max(1, (int)MathF.Round((to - from) / 3));
        for (var i = 0; i <= count; i++)
        {
            var pile = way.At(float.Lerp(from, to, (float)i / count), left);
            var next = way.At(float.Lerp(from, to, (i + 1f) / count), left);
            var place = new Vector2(pile.X, pile.Z);
            var post = Outline.Strip(place - way.Way * 0.22f, place + way.Way * 0.22f, 0.44f);
            raised.AddBlock(land.Timber, Darker(land.Timber), post, country.SeaLevel - 1, pile.Y + 1.1f);
            if (i == count)
                break;
            var up = Vector3.UnitY * 0.08f;
            var aside = Facets.Lift(Outline.Left(way.Way), 0) * 0.08f;
            // Lifts the rail's middle line to 0.72 above the way, below the pile's top at 1.1.
            pile += 9 * up;
            next += 9 * up;
            // Top and both sides of a beam 0.16 thick; its underside is left out.
            foreach (var (side, along) in (ReadOnlySpan<(Vector3, Vector3)>)[(up, aside), (aside, up), (-aside, up)])
            {
                var near = pile + side;
                var far = next + side;
                raised.Add(land.Timber, side, near - along, far - along, far + along, near + along);
            }
        }
    }

    // ---- Edges

    /// <summary>Kerb and wall along a line that has the floor to its left, wherever no other floor goes on.</summary>
    void BuildEdge(Vector2 from, Vector2 to, Func<Vector2, float> heightAt)
    {
        var outwards = -Outline.Left(Vector2.Normalize(to - from));
        var count = Math.Max(1, (int)MathF.Round(Vector2.Distance(from, to) / KerbLength));
        for (var i = 0; i < count; i++)
        {
            var a = Vector2.Lerp(from, to, (float)i / count);
            var b = Vector2.Lerp(from, to, (i + 1f) / count);
            var top = heightAt((a + b) / 2);
            // The wall is built even where the kerb is then skipped: because floor goes on 0.2
            // further out, a way passes, or the stone is lost to wear, which at Wear 0.15 happens
            // to 9%.
            BuildWall(a, b, outwards, heightAt(a), heightAt(b));
            if (country.FloorAt((a + b) / 2 + outwards * 0.2f).Distance < 0
                || IsInWay((a + b) / 2)
                || country.Chance.NextSingle() < land.Wear * 0.6f)
                continue;
            var inset = outwards * -0.25f;
            var gap = (b - a) * 0.03f;
            var color = country.Vary(land.Kerb, 0.07f);
            // The stone reaches from 0.625 inside the line to 0.125 outside it, and the gaps leave
            // 6% of its length open between neighbours.
            var stone = Outline.Strip(a + inset + gap, b + inset - gap, 0.75f);
            var rise = 0.22f + land.Wear * 1.2f * country.Chance.NextSingle();
            raised.AddBlock(color, Darker(color), stone, top - 0.5f, top + rise);
        }
    }

    /// <summary>
    /// The strip runs from middle to middle, so it crosses the edges of both halls, and the kerb
    /// stays open there for 0.5 more on each side.
    /// </summary>
    bool IsInWay(Vector2 place) =>
        plan.Passages.Any(way => Outline.Strip(way.From.Middle, way.To.Middle, way.Width).Distance(place) < 0.5f);

    /// <summary>Two rows of rough faces, which lean outwards.</summary>
    void BuildWall(Vector2 a, Vector2 b, Vector2 outwards, float topA, float topB)
    {
        var side = Facets.Lift(outwards, 0.2f);
        var upperA = Facets.Lift(a, topA + SoilTop);
        var upperB = Facets.Lift(b, topB + SoilTop);
        for (var row = 1; row <= 2; row++)
        {
            // Row 1 ends about 40% of the way down, row 2 at 0.5 below the sea, so the lower edge
            // is under its surface. From a top at 0 with the sea at -3 that is about -1.4, then
            // -3.5.
            var lowerA = Down(a, topA, row);
            var lowerB = Down(b, topB, row);
            var color = row == 1 ? land.Cliff : Darker(land.Cliff);
            // Two triangles, because the shifted corners need not lie in one plane and Facets
            // gives a face a single normal.
            raised.Add(country.Vary(color, 0.08f), side, upperA, upperB, lowerB);
            raised.Add(country.Vary(color, 0.08f), side, upperA, lowerB, lowerA);
            upperA = lowerA;
            upperB = lowerB;
        }

        // By the place alone, so that neighbours meet.
        Vector3 Down(Vector2 place, float top, int row) => Facets.Lift(
            place + 0.45f * new Vector2(country.Noise(place, 8 + row), country.Noise(place, 10 + row)),
            float.Lerp(top, country.SeaLevel - 0.5f, row == 2 ? 1 : 0.4f + 0.15f * country.Noise(place, 13)));
    }

    static Color Darker(Color color) => Color.Lerp(color, Color.Black, 0.18f);
}
