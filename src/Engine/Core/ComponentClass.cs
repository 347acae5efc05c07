using System.Linq.Expressions;
using System.Reflection;
using Engine.UI;

namespace Engine.Core;

/// <summary>What the engine knows about a component class, found out once.</summary>
sealed class ComponentClass
{
    static readonly Dictionary<Type, ComponentClass> known = [];
    static readonly Type[] pointerHandlers =
        [typeof(IPointerDown), typeof(IPointerUp), typeof(IPointerClick), typeof(IPointerDrag), typeof(IPointerHover)];

    public readonly Type Type;
    public readonly int Order;
    public readonly bool HasCreate, HasEnable, HasStart, HasPhysicsStep, HasFrame, HasLateFrame, HasDisable, HasDestroy;
    public readonly bool HearsPointers;

    Func<Component>? create;
    Action<object, object>? copy;

    ComponentClass(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        HasCreate = Overrides("OnCreate");
        HasEnable = Overrides("OnEnable");
        HasStart = Overrides("OnStart");
        HasPhysicsStep = Overrides("OnPhysicsStep");
        HasFrame = Overrides("OnFrame");
        HasLateFrame = Overrides("OnLateFrame");
        HasDisable = Overrides("OnDisable");
        HasDestroy = Overrides("OnDestroy");
        HearsPointers = Array.Exists(pointerHandlers, type.IsAssignableTo);

        bool Overrides(string hook) =>
            type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
    }

    /// <summary>Whether a component has to wait for its start before anything else happens to it.</summary>
    public bool HasSteps => HasStart || HasPhysicsStep || HasFrame || HasLateFrame;

    public static ComponentClass Of(Type type)
    {
        if (!known.TryGetValue(type, out var found))
            known[type] = found = new(type);
        return found;
    }

    public Component New() => (create ??= Expression.Lambda<Func<Component>>(Expression.New(Type)).Compile())();

    /// <summary>Gives a component the values that content filled into another one of its class.</summary>
    public void Copy(Component from, Component to) => (copy ??= CopyPlan.Fields(Type, typeof(Component)))(from, to);
}
