using System.Numerics;
using Engine.Audio;
using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

/// <summary>
/// What stages look like that are played in this scene: a floor, the country round it, a sea in its hollows, and what the
/// <see cref="Scatter"/>s below it grow.
/// </summary>
public sealed class Land : Component
{
    // ---- The floor

    /// <summary>Each tile is somewhere between the two.</summary>
    public Color Tile, OtherTile;

    /// <summary>The colour of the patterns among the tiles.</summary>
    public Color Inlay;

    /// <summary>What is seen between tiles, and where they are gone.</summary>
    public Color Soil;

    public Color Kerb, Cliff, Timber;

    public float TileSize = 2;

    /// <summary>The share of tiles that are broken.</summary>
    public float Wear = 0.15f;

    /// <summary>Halls with four corners and all ways are of planks.</summary>
    public bool IsPlanked;

    // ---- The country

    /// <summary>The colours of the ground, from the sea up to the tops of the hills.</summary>
    public List<Color> Heights = [];

    /// <summary>How far below the floor the ground beside it lies.</summary>
    public float Drop = 1;

    /// <summary>How far from the floor the ground has reached its own height.</summary>
    public float Shore = 8;

    /// <summary>The ground's own height, and how far hills go above and below that.</summary>
    public float Level, Hills = 3;

    /// <summary>How far it is from one hill to the next.</summary>
    public float HillSize = 14;

    public float Roughness = 0.3f;

    // ---- The sea: water, lava, mist or clouds

    public Material Sea;
    public float SeaLevel = -3;
    public Color Shallow, Deep;

    /// <summary>How far the sea sinks in a stage that it has left. Only pools stay.</summary>
    public float Ebb = 2;

    /// <summary>The colours of the bed that is seen then, from its lowest places up.</summary>
    public List<Color> Bed = [];
    public Material? BedSurface;
    public Sound? BedAir;

    /// <summary>Away from the camera of a battle, along the ground.</summary>
    internal static readonly Vector2 Away = Vector2.Normalize(new(-1, -1));

    /// <summary>
    /// How high the sea stands in that stage. It can only leave one if the land has a bed to be seen.
    /// </summary>
    public float SeaLevelOf(StagePlan plan) => plan.IsDry && Bed.Count > 1 ? SeaLevel - Ebb : SeaLevel;

    /// <summary>Makes all that is seen of a stage. It stands below the plan, and goes with it.</summary>
    public void Dress(StagePlan plan)
    {
        var scenery = new GameObject("Scenery", plan.Transform).Transform;
        scenery.Position = default;
        scenery.Rotation = Quaternion.Identity;
        var country = new Country(this, plan);
        new Paving(this, plan, country, scenery).Build();
        country.Build(scenery);
        new Growth(this, plan, country, scenery).Build();
        if (plan.IsDry && BedAir && GameObject.Find("Air")?.Get<AudioSource>() is { } air)
        {
            air.Stop();
            air.Sound = BedAir;
            air.Play();
        }
    }
}
