using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>
/// A volume around a place. A trigger and a body that come together both hear of it, and again when they part or when
/// one of them is gone. Nothing is held up by a volume: where one can walk, the ground decides.
/// </summary>
public abstract class Collider : Component
{
    [Content] bool isTrigger;

    /// <summary>Whether it notices bodies, instead of being one.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value)
                return;
            isTrigger = value;
            TriggerService.PartAll(this);
        }
    }

    /// <summary>Where its middle is, counted from the object's own place.</summary>
    public Vector3 Center;

    // Those that are inside now, or that this one is inside of.
    internal readonly List<Collider> Guests = new(4);

    /// <summary>How far it has come since the physics step before; not at all if it is new.</summary>
    public Vector3 Way { get; internal set; }

    /// <summary>Set after a leap: the triggers on its way are told as if it had walked there, until the next step.</summary>
    public bool HasLeapt { internal get; set; }

    internal Vector3 LastPlace;
    internal bool IsNew;

    internal Vector3 Place => Transform.TransformPoint(Center);

    /// <summary>The upright box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether they overlap when the other one is moved by <paramref name="shift"/>.</summary>
    internal abstract bool Touches(Collider other, Vector3 shift);

    /// <summary>How far along a way (of length 1) it is hit first; less than 0 if it is not.</summary>
    internal abstract float Hit(Vector3 from, Vector3 way);

    protected override void OnEnable()
    {
        IsNew = true;
        World.Current.Service<TriggerService>().Add(this);
    }

    protected override void OnDisable() => World.Current.Service<TriggerService>().Remove(this);

    /// <summary>The greatest of the object's three scales, since round volumes stay round.</summary>
    private protected float Largest
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            return Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
        }
    }
}
