using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Battle;

namespace Game.Stage;

/// <summary>What the points of a stage have in common.</summary>
public static class Placing
{
    /// <summary>The mask of plain ground, without the strips of fences.</summary>
    public const int Walkable = 1;

    /// <summary>Moves it to the nearest plain ground. False, and it stays, if there is none so near.</summary>
    public static bool PutOnGround(this Transform thing, float within = 2)
    {
        var isNear = NavMesh.Current.Nearest(thing.Position, within, Walkable, out var found);
        if (isNear)
            thing.Position = found;
        return isNear;
    }

    /// <summary>A monster that stands upright where the point is, and faces as it does. Null if it can't be made.</summary>
    public static MonsterLifeObject? CreateMonster(this Transform point, uint mobID, eSpawnType spawnAni)
    {
        var turn = point.Rotation is { Y: var y, W: var w } && y * y + w * w > 1e-6f
            ? Quaternion.Normalize(new(0, y, 0, w))
            : Quaternion.Identity;
        var serial = VezSpawnManager.Instance.GetNextSerialID();
        var made = Actors.CreateMonster(serial, mobID, point.Position, turn, spawnAni, false);
        return made ? made.Get<MonsterLifeObject>() : null;
    }
}
