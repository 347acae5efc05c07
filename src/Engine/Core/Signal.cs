using System.Reflection;

namespace Engine.Core;

/// <summary>
/// An event that code listens to and that content can bind to an operation. Code's listeners are not copied with the
/// object; content's are, and they stay when code clears its own.
/// </summary>
public abstract class SignalBase<T> : ICopied, IBindable where T : Delegate
{
    internal readonly record struct Binding(
        object Target, string Operation, MethodInvoker Call, bool TakesValue, object? Constant);

    // Replaced, never changed: a signal that is being raised goes on with those that it began with.
    private protected T[] Listeners = [];
    private protected Binding[] Bindings = [];

    /// <summary>
    /// Adds a listener at the end. One that listens already moves there, and those of destroyed objects are let go.
    /// </summary>
    public void Add(T listener) => Listeners = [.. Listeners.Where(l => !l.Equals(listener) && !IsGone(l)), listener];

    public void Remove(T listener) => Listeners = [.. Listeners.Where(l => !l.Equals(listener))];

    /// <summary>Removes all listeners that code has added.</summary>
    public void Clear() => Listeners = [];

    /// <summary>Whether content has bound an operation of that name.</summary>
    public bool IsBoundTo(string operation) => Array.Exists(Bindings, b => b.Operation == operation);

    public abstract Type? ValueType { get; }

    void IBindable.Bind(object target, MethodInfo operation, object? constant, bool takesValue) =>
        Bindings = [.. Bindings, new(target, operation.Name, MethodInvoker.Create(operation), takesValue, constant)];

    void ICopied.CopyFrom(ICopied other)
    {
        Bindings = [.. ((SignalBase<T>)other).Bindings];
        for (var i = 0; i < Bindings.Length; i++)
            Bindings[i] = Bindings[i] with { Target = Copier.MoveOver(Bindings[i].Target)! };
    }

    private protected void CallBindings(object? value)
    {
        foreach (var (target, _, call, takesValue, constant) in Bindings)
        {
            if (target is EngineObject { IsDestroyed: true })
                continue;
            try
            {
                if (takesValue || constant != null)
                    call.Invoke(target, takesValue ? value : constant);
                else
                    call.Invoke(target);
            }
            catch (Exception e)
            {
                Report(e, target);
            }
        }
    }

    private protected static bool IsGone(T listener) => listener.Target is EngineObject { IsDestroyed: true };

    private protected static void Report(Exception e, object? target)
    {
        if (target is Component component)
            component.Report(e);
        else
            Log.Exception(e, $"a listener in {target?.GetType().Name}");
    }
}

/// <summary>An event without a value.</summary>
public sealed class Signal : SignalBase<Action>
{
    public override Type? ValueType => null;

    public void Raise()
    {
        foreach (var listener in Listeners)
        {
            if (IsGone(listener))
                continue;
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Report(e, listener.Target);
            }
        }
        CallBindings(null);
    }
}

/// <summary>An event with a value.</summary>
public sealed class Signal<T> : SignalBase<Action<T>>
{
    int raised;

    public override Type ValueType => typeof(T);

    /// <summary>
    /// Tells all listeners. Where one of them changes the value that it is told, those behind it hear of the later one
    /// alone: two that write back what they hear would go on for ever.
    /// </summary>
    public void Raise(T value)
    {
        var own = ++raised;
        foreach (var listener in Listeners)
        {
            if (IsGone(listener))
                continue;
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Report(e, listener.Target);
            }
            if (raised != own)
                return;
        }
        if (Bindings.Length > 0)
            CallBindings(value);
    }
}

/// <summary>What content can bind with on.Name="Operation".</summary>
interface IBindable
{
    /// <summary>The class of the event's value; null if it has none.</summary>
    Type? ValueType { get; }

    void Bind(object target, MethodInfo operation, object? constant, bool takesValue);
}
