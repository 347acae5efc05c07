using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>Two bones that bend, and a hand or a foot: poses say where its end is, the joint between follows.</summary>
/// <param name="Name">What poses call it.</param>
/// <param name="IsLeg">Legs stand on the ground, arms hang on the chest.</param>
/// <param name="Bend">Where the joint points.</param>
/// <param name="Phase">When it steps, from 0 to 1 of a stride.</param>
sealed record Limb(string Name, Bone Upper, Bone Lower, Bone Tip, bool IsLeg, Vector3 Bend, float Phase)
{
    /// <summary>What poses call the turn of its end: toeR, or toePawR on what has more than two legs.</summary>
    public string Turn { get; } = Name.StartsWith("Foot", StringComparison.Ordinal) ? "toe" + Name[^1..] : "toe" + Name;

    public float Length => Upper.Way.Length() + Lower.Way.Length();

    /// <summary>1 for what is on the right, -1 on the left.</summary>
    public float Side => Upper.Place.X < 0 ? -1 : 1;
}
