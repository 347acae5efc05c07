using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Space;

namespace Engine.Core;

/// <summary>
/// An object's place: below a parent, among its siblings, and in space. x is right, y up, z forward; angles are in
/// degrees, and positive yaw turns z towards x.
/// </summary>
public class Transform : Component
{
    static readonly List<Transform> none = [];

    List<Transform> children = none;
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 world;
    bool isWorldStale = true;
    readonly bool isPlain; // of no derived class: thousands of bones need not ask what such a one would add

    public Transform() => isPlain = GetType() == typeof(Transform);

    // ---- The tree

    public Transform? Parent { get; private set; }

    public int ChildCount => children.Count;

    /// <summary>At the top of the open scene, as opposed to a prototype that nobody has copied yet.</summary>
    internal bool IsInScene { get; set; }

    /// <summary>Decides where the object stands when it is placed somewhere.</summary>
    internal IPlaceKeeper? Keeper { get; set; }

    /// <summary>The topmost object above, or this one.</summary>
    public Transform Root
    {
        get
        {
            var at = this;
            while (at.Parent is { } parent)
                at = parent;
            return at;
        }
    }

    /// <summary>Names from the top down to here, with slashes between them.</summary>
    public string Path => Parent is { } parent ? $"{parent.Path}/{Name}" : Name;

    public Transform GetChild(int index) => children[index];

    /// <summary>The place among the siblings; in UI, later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent is { } parent ? parent.children.IndexOf(this) : World.Current.RootIndex(GameObject);
        set
        {
            if (IsDestroyed)
                return;
            if (Parent is not { } parent)
            {
                World.Current.MoveRoot(GameObject, value);
                return;
            }
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.OnChildrenChanged();
        }
    }

    /// <summary>
    /// Moves the object below another one, or to the top of the scene, behind its new siblings. It keeps either its
    /// place in the world or its local values.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld)
    {
        if (IsDestroyed || parent == Parent)
            return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"{Path} can't move below its own child {parent!.Path}");
        var (position, rotation, scale, extent) = keepWorld ? (Position, Rotation, Scale, Extent) : default;
        Detach();
        if (parent)
            Attach(parent);
        else
            World.Current.AddRoot(GameObject);
        if (keepWorld)
        {
            var above = parent ? parent.Scale : Vector3.One;
            LocalScale = new(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
            Extent = extent;
            Rotation = rotation;
            Position = position;
        }
        GameObject.RefreshActive();

        static float Divide(float a, float b) => b == 0 ? 0 : a / b;
    }

    /// <summary>A size of its own that depends on the parent, and so has to be kept like its place.</summary>
    private protected virtual Vector2 Extent { get => default; set { } }

    /// <summary>A child by its name, or one further down by a path "A/B"; inactive ones too.</summary>
    public Transform? Find(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
            if (name.SequenceEqual(child.Name) && (slash < 0 ? child : child.Find(path[(slash + 1)..])) is { } found)
                return found;
        return null;
    }

    /// <summary>The first of that name below this one, depth first; inactive ones too.</summary>
    public Transform? FindDescendant(string name)
    {
        foreach (var child in children)
            if ((child.Name == name ? child : child.FindDescendant(name)) is { } found)
                return found;
        return null;
    }

    internal void Attach(Transform parent, int capacity = 0)
    {
        Parent = parent;
        if (ReferenceEquals(parent.children, none))
            parent.children = new(capacity);
        parent.children.Add(this);
        MarkMoved();
        OnParentChanged();
        parent.OnChildrenChanged();
    }

    internal void Detach()
    {
        if (Parent is { } parent)
        {
            parent.children.Remove(this);
            Parent = null;
            MarkMoved();
            OnParentChanged();
            parent.OnChildrenChanged();
        }
        else if (IsInScene)
        {
            World.Current.RemoveRoot(GameObject);
        }
    }

    /// <summary>A child came, went, changed its place in the order, or was switched on or off.</summary>
    internal virtual void OnChildrenChanged() { }

    // ---- Local values

    public Vector3 LocalPosition
    {
        get
        {
            Settle();
            return localPosition;
        }
        set
        {
            OnPlacing(value);
            localPosition = Keeper == null ? value : Keeper.Keep(value);
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Pitch, yaw and roll in degrees. Roll is applied first, yaw last.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.Of(localRotation);
        set => LocalRotation = Angles.Rotation(value);
    }

    /// <summary>Only the turn about the up axis, in degrees; setting it leaves the others.</summary>
    public float LocalYaw
    {
        get => LocalAngles.Y;
        set => LocalAngles = LocalAngles with { Y = value };
    }

    // ---- Values in the world

    public Vector3 Position
    {
        get => Parent is null ? LocalPosition : ToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.InverseTransformPoint(value) : value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * localRotation : localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>The size that all scales above give together, along the object's own axes.</summary>
    public Vector3 Scale => Parent is { } parent ? parent.Scale * localScale : localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>From local coordinates to the world's, for row vectors.</summary>
    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (isWorldStale)
                FindWorld();
            return ref world;
        }
    }

    void FindWorld()
    {
        if (!isPlain)
            Settle();
        var own = Compose(localPosition, localRotation, localScale);
        if (!isPlain)
            OnComposed(ref own);
        isWorldStale = false;
        if (Parent is not { } parent)
        {
            world = own;
            return;
        }
        // Faster than the product of any two matrices, since places have no fourth coordinate.
        ref readonly var above = ref parent.ToWorld;
        var x = above.X;
        var y = above.Y;
        var z = above.Z;
        world.X = x * own.M11 + y * own.M12 + z * own.M13;
        world.Y = x * own.M21 + y * own.M22 + z * own.M23;
        world.Z = x * own.M31 + y * own.M32 + z * own.M33;
        world.W = x * own.M41 + y * own.M42 + z * own.M43 + above.W;
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>
    /// A point of the world in local coordinates. With a scale of 0 there is none, and the answer is 0.
    /// </summary>
    public Vector3 InverseTransformPoint(Vector3 point) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(point, inverse) : default;

    /// <summary>Turns the forward axis towards a point of the world.</summary>
    public void LookAt(Vector3 point)
    {
        var way = point - Position;
        if (way != default)
            Rotation = Angles.Towards(way);
    }

    /// <summary>Position, rotation and scale as one matrix, scale first.</summary>
    public static Matrix4x4 Compose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        if (scale != Vector3.One)
        {
            matrix.X *= scale.X;
            matrix.Y *= scale.Y;
            matrix.Z *= scale.Z;
        }
        matrix.Translation = position;
        return matrix;
    }

    /// <summary>Everything below has moved in the world. Cheap when it is known already.</summary>
    private protected void MarkMoved()
    {
        if (!isWorldStale)
            MarkBelow();
    }

    void MarkBelow()
    {
        isWorldStale = true;
        if (!isPlain)
            OnMoved();
        foreach (var child in CollectionsMarshal.AsSpan(children))
            if (!child.isWorldStale)
                child.MarkBelow();
    }

    /// <summary>The place in the world is another, for the first time since somebody asked for it.</summary>
    private protected virtual void OnMoved() { }

    /// <summary>For transforms whose local position follows from something else.</summary>
    private protected virtual void Settle() { }

    /// <summary>Last changes to the place below the parent, for the eye only.</summary>
    private protected virtual void OnComposed(ref Matrix4x4 place) { }

    /// <summary>The local position is about to be set by hand.</summary>
    private protected virtual void OnPlacing(Vector3 position) { }

    private protected virtual void OnParentChanged() { }

    /// <summary>Writes the part of the local position that <see cref="Settle"/> works out.</summary>
    private protected void Place(Vector2 position)
    {
        localPosition.X = position.X;
        localPosition.Y = position.Y;
    }

    /// <summary>A new transform of the same class with the same local values.</summary>
    internal virtual Transform CopyAlone() => CopyLocals(new Transform());

    private protected Transform CopyLocals(Transform to)
    {
        to.localPosition = localPosition;
        to.localRotation = localRotation;
        to.localScale = localScale;
        return to;
    }

    /// <summary>Makes room for so many children, for a parent whose children come and go all the time.</summary>
    public void ReserveChildren(int capacity)
    {
        if (!ReferenceEquals(children, none))
            children.EnsureCapacity(capacity);
        else if (capacity > 0)
            children = new(capacity);
    }
}
