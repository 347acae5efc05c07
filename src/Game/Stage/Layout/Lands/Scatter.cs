using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Stage;

public enum ScatterPlace
{
    /// <summary>On the country round the floor.</summary>
    Ground,
    Sea,

    /// <summary>Where the sea is, in a stage that it has left. There nothing stands on the sea.</summary>
    Bed,

    /// <summary>On the floor itself: only what is flat enough to walk through.</summary>
    Floor,

    /// <summary>On both sides of each way, where it meets a hall.</summary>
    Post,

    /// <summary>Beside a hall, where it is seen from there. Those of a land take turns.</summary>
    Landmark,

    /// <summary>Over the middle of each hall.</summary>
    Air,
}

/// <summary>Something of which a <see cref="Land"/> puts up copies. Those that are written first get the room.</summary>
public sealed class Scatter : Component
{
    public ScatterPlace On;

    /// <summary>How many to a square of 10 by 10, where they grow at all.</summary>
    public float Often = 0.5f;

    /// <summary>How far from the floor it grows.</summary>
    public Between Away = new(1, 30);

    public Between Size = new(0.8f, 1.3f);

    /// <summary>
    /// The room that it needs and how tall it is, at size 1. It never stands where it would hide the floor.
    /// </summary>
    public float Radius = 0.6f, Height = 1;

    public float Reach => Radius * Transform.Scale.X;

    /// <summary>It is neither flat nor in the air.</summary>
    public bool Stands => On is not (ScatterPlace.Floor or ScatterPlace.Air);
}
