using System.Diagnostics.CodeAnalysis;
using Engine.UI;
using Engine.UI.Painting;

namespace Engine.Core;

/// <summary>A thing in a scene: a name, a place in the tree and any number of components.</summary>
public sealed class GameObject : EngineObject
{
    Component[] components = [];
    int count;
    int layer;
    bool isEnding;

    /// <summary>
    /// An active object, at the top of the scene or below <paramref name="parent"/>. Below a rectangle of
    /// the UI, it gets one, too.
    /// </summary>
    public GameObject(string name = "Object", Transform? parent = null)
        : this(parent is RectTransform ? new RectTransform() : new Transform(), name)
    {
        if (parent)
            Transform.Attach(parent);
        else
            World.Current.AddRoot(this);
        RefreshActive();
    }

    /// <summary>An object outside of any scene, until it is attached to one or copied.</summary>
    internal GameObject(Transform transform, string name)
    {
        Name = name;
        Transform = transform;
        transform.GameObject = this;
    }

    public override string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/> for their names.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (value == Layers.UI && layer != value && ActiveInHierarchy)
                World.Current.Service<Canvases>().MarkOrder(); // what it shows is drawn among them from now on
            layer = value is >= 0 and < 32
                ? value
                : throw new ArgumentOutOfRangeException(nameof(value), value, "a layer is 0 to 31");
        }
    }

    public Transform Transform { get; private set; }

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Whether the object and all above it are switched on.</summary>
    public bool ActiveInHierarchy { get; private set; }

    internal bool KeptAlive { get; private set; }

    internal ReadOnlySpan<Component> Components => components.AsSpan(0, count);

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed)
            return;
        ActiveSelf = active;
        RefreshActive();
        Transform.Parent?.OnChildrenChanged();
    }

    /// <summary>Lets the tree that the object is part of outlive its scene.</summary>
    public void MakePersistent() => Transform.Root.GameObject.KeptAlive = true;

    // ---- Components

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add(ComponentClass.Of(type).New());

    Component Add(Component component)
    {
        component.GameObject = this;
        if (IsDestroyed)
        {
            // The caller gets something that it can fill in without harm, and that counts as none.
            component.IsDestroyed = true;
            return component;
        }
        Append(component);
        if (ActiveInHierarchy)
            component.Wake();
        return component;
    }

    internal void Append(Component component)
    {
        component.GameObject = this;
        if (count == components.Length)
            Array.Resize(ref components, count == 0 ? 2 : count * 2);
        components[count++] = component;
    }

    internal void Reserve(int capacity) => components = capacity == 0 ? [] : new Component[capacity];

    /// <summary>Takes a component off the list. False if it was not on it.</summary>
    internal bool Forget(Component component)
    {
        var at = Array.IndexOf(components, component, 0, count);
        if (at < 0)
            return false;
        count--;
        Array.Copy(components, at + 1, components, at, count - at);
        components[count] = null!;
        return true;
    }

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < count; i++)
            if (components[i] is T found)
                return found;
        return IsDestroyed ? null : Transform as T;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => (found = Get<T>()) != null;

    /// <summary>The component, added if the object has none yet.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>
    /// The first component of a class or interface on this object or below it: parent first, then
    /// in the order of children.
    /// </summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).GameObject.GetBelow<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// All components of a class or interface on this object and below it: parent first, then in the order of children.
    /// </summary>
    public List<T> GetAllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, inactive);
        return found;
    }

    /// <summary>Adds what the other <c>GetAllBelow</c> finds to a list of the caller's.</summary>
    public void GetAllBelow<T>(List<T> into, bool inactive = false) where T : class
    {
        if (IsDestroyed || (!inactive && !ActiveInHierarchy))
            return;
        GetAll(into);
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).GameObject.GetAllBelow(into, inactive);
    }

    /// <summary>Adds all components of a class or interface on this object alone to a list of the caller's.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        for (var i = 0; i < count; i++)
            if (components[i] is T found)
                into.Add(found);
        if (!IsDestroyed && Transform is T transform)
            into.Add(transform);
    }

    /// <summary>The first component of a class or interface on this object or on one above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.GameObject.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Calls something on all active components. One that throws does not keep the others from it.</summary>
    internal void Tell<T>(T value, Action<Component, T> call)
    {
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (!component.IsActive)
                continue;
            try
            {
                call(component, value);
            }
            catch (Exception e)
            {
                component.Report(e);
            }
        }
    }

    // ---- Finding in the open scene

    /// <summary>The first active object of that name, anywhere.</summary>
    public static GameObject? Find(string name) => World.Current.FirstActive(name, static (o, n) => o.Name == n);

    /// <summary>The first active object with that tag, anywhere.</summary>
    public static GameObject? FindTagged(string tag) => World.Current.FirstActive(tag, static (o, t) => o.Tag == t);

    /// <summary>All active objects with that tag, in the order of the tree.</summary>
    public static List<GameObject> FindAllTagged(string tag)
    {
        var found = new List<GameObject>();
        World.Current.FirstActive((tag, found), static (o, search) =>
        {
            if (o.Tag == search.tag)
                search.found.Add(o);
            return false;
        });
        return found;
    }

    /// <summary>The first component of a class or interface on an active object, anywhere.</summary>
    public static T? FindFirst<T>() where T : class
    {
        var roots = World.Current.Roots;
        for (var i = 0; i < roots.Count; i++)
            if (roots[i].GetBelow<T>() is { } found)
                return found;
        return null;
    }

    // ---- Activity and end

    bool ShouldBeActive => ActiveSelf && !isEnding &&
        (Transform.Parent is { } parent ? parent.GameObject.ActiveInHierarchy : Transform.IsInScene);

    /// <summary>
    /// Brings the tree in line after a switch or a move. The whole tree counts as active before the first hook runs, so
    /// that a parent's OnCreate finds its children.
    /// </summary>
    internal void RefreshActive() => RefreshActive([this]);

    /// <summary>Brings several trees in line, all of which count as active before the first hook runs.</summary>
    internal static void RefreshActive(ReadOnlySpan<GameObject> tops)
    {
        var changed = World.Current.Borrow();
        foreach (var top in tops)
        {
            var active = top.ShouldBeActive;
            if (active != top.ActiveInHierarchy)
                top.Mark(active, changed);
        }
        foreach (var component in changed)
        {
            // Asked anew each time: an earlier hook may have decided otherwise.
            if (component.IsDestroyed)
                continue;
            if (component.GameObject.ActiveInHierarchy)
            {
                component.Wake();
            }
            else
            {
                component.Sleep();
                component.StopRoutines();
            }
        }
        World.Current.GiveBack(changed);
    }

    void Mark(bool active, List<Component> changed)
    {
        ActiveInHierarchy = active;
        for (var i = 0; i < count; i++)
            changed.Add(components[i]);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).GameObject;
            if (child.ActiveSelf && child.ActiveInHierarchy != active)
                child.Mark(active, changed);
        }
    }

    internal override void Dismantle()
    {
        if (isEnding)
            return;
        isEnding = true;
        RefreshActive();
        EndTree();
        Transform.Detach();
    }

    /// <summary>Ends components, parents before children, then everything counts as none.</summary>
    void EndTree()
    {
        isEnding = true;
        while (count > 0)
        {
            var component = components[0];
            Forget(component);
            component.End();
        }
        while (Transform.ChildCount > 0)
        {
            var child = Transform.GetChild(0);
            if (!child.GameObject.isEnding)
                child.GameObject.EndTree();
            child.Detach();
        }
        Transform.IsDestroyed = true;
        IsDestroyed = true;
    }
}
