namespace Game.UI.Framework;

/// <summary>What a module may call of its owner, by name. The first of a name stays.</summary>
public sealed class UIModuleAction
{
    readonly Dictionary<string, Action<object?[]>> actionCollection = [];

    public void ConnectAction(string methodName, Action callback) =>
        actionCollection.TryAdd(methodName, _ => callback());

    public void ConnectAction<T>(string methodName, Action<T> callback) =>
        actionCollection.TryAdd(methodName, a => callback((T)a[0]!));

    public void ConnectAction<T1, T2>(string methodName, Action<T1, T2> callback) =>
        actionCollection.TryAdd(methodName, a => callback((T1)a[0]!, (T2)a[1]!));

    public bool ContainsKey(string key) => actionCollection.ContainsKey(key);

    /// <param name="args">As many as the callback takes, of exactly its types.</param>
    public void ActionCall(string methodName, params object?[] args)
    {
        if (actionCollection.TryGetValue(methodName, out var action))
            action(args);
        else if (actionCollection.Count > 0)
            Log.Error($"Check Method Name: {methodName}");
    }

    public void Clear() => actionCollection.Clear();
}
