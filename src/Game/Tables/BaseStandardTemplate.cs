namespace Game.Tables;

/// <summary>A table whose rows have an id of their own. They are walked in the order of the file.</summary>
public abstract class BaseStandardTemplate<T> : BaseTemplate where T : BaseStandardContext, new()
{
    readonly OrderedDictionary<uint, T> m_dicCollection = [];

    public OrderedDictionary<uint, T> Collection => m_dicCollection;

    public bool Contains(uint uID) => m_dicCollection.ContainsKey(uID);

    public override void Clear() => m_dicCollection.Clear();
}
