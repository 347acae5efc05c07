using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine.Core;

/// <summary>
/// What can be destroyed while others still hold it: scene objects, components, assets.
/// A destroyed one counts as none: compare with == and != or use it as a condition, and leave
/// <c>?.</c>, <c>??</c> and <c>is null</c> to plain objects, since those still see it.
/// </summary>
public abstract class EngineObject : IAsset
{
    static int lastId;

    /// <summary>A number that no other one gets while the program runs.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public abstract string Name { get; set; }

    internal bool IsDestroyed;

    bool IAsset.IsGone => IsDestroyed;

    void IAsset.CameFrom(string path) => NoteOrigin(path);

    /// <summary>It was read from a file of the content.</summary>
    private protected virtual void NoteOrigin(string path) { }

    // Where the counterpart of this object stands while its tree is copied. See Copier.
    internal int CopyRun;
    internal int CopyIndex;

    /// <summary>Destroys at the end of this frame, or so many seconds of game time later.</summary>
    public static void Destroy(EngineObject? target, float delay = 0)
    {
        if (target)
            World.Current.DestroyLater(target, delay);
    }

    /// <summary>Destroys before the call returns.</summary>
    public static void DestroyNow(EngineObject? target)
    {
        if (target)
            target.Dismantle();
    }

    /// <summary>
    /// Copies an object with all below it, as it is now. References inside the tree point into the copy, those to
    /// the outside are shared. Given a component, it copies the whole object and answers the copy's component.
    /// Everything that the copy does on creation has happened when the call returns.
    /// </summary>
    public static T Instantiate<T>(T original, Transform? parent = null) where T : EngineObject =>
        Copier.Copy(original, parent, null, null);

    /// <summary>Copies an object with all below it, as the other <c>Instantiate</c>, to a place in the world.</summary>
    public static T Instantiate<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null)
        where T : EngineObject => Copier.Copy(original, parent, position, rotation);

    internal virtual void Dismantle() => IsDestroyed = true;

    public static implicit operator bool([NotNullWhen(true)] EngineObject? some) =>
        some is not null && !some.IsDestroyed;

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || ((a is null || a.IsDestroyed) && (b is null || b.IsDestroyed));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>The same object, destroyed or not: what dictionaries and sets need.</summary>
    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => Id;

    public override string ToString() => IsDestroyed ? $"{GetType().Name} (destroyed)" : $"{GetType().Name} {Name}";
}
