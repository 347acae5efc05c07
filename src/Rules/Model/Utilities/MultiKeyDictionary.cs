namespace Rules.Model;

/// <summary>Values that are found by either of two keys.</summary>
public sealed class MultiKeyDictionary<TKey, TSubKey, TValue> where TKey : notnull where TSubKey : notnull
{
    readonly Dictionary<TKey, TValue> mainKeyLookup = [];
    readonly Dictionary<TSubKey, TValue> subKeyLookup = [];

    /// <summary>Does nothing if one of the keys is taken.</summary>
    public void Add(TKey key, TSubKey subKey, TValue val)
    {
        if (mainKeyLookup.ContainsKey(key) || subKeyLookup.ContainsKey(subKey))
            return;
        mainKeyLookup.Add(key, val);
        subKeyLookup.Add(subKey, val);
    }

    public TValue GetByKey(TKey key) => mainKeyLookup[key];

    public TValue GetBySubKey(TSubKey subKey) => subKeyLookup[subKey];
}
