using System.Numerics;

namespace Engine.Assets.Models;

/// <summary>
/// Model files have their x axis to the left, the engine has it to the right. What is mirrored twice is as it was, so
/// this serves for reading and for writing. Triangles have to go round the other way, too.
/// </summary>
static class Mirror
{
    static readonly Matrix4x4 flip = Matrix4x4.CreateScale(-1, 1, 1);

    public static Vector3 Of(Vector3 place) => place with { X = -place.X };

    public static Quaternion Of(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    public static Matrix4x4 Of(in Matrix4x4 way) => flip * way * flip;
}
