using Rules.Failures;

namespace Rules.Tables;

/// <summary>A table whose rows have an id of their own. They are walked in the order of the file.</summary>
public abstract class BaseStandardTemplate<T> : BaseTemplate where T : BaseStandardContext, new()
{
    readonly OrderedDictionary<uint, T> m_dicCollection = [];

    public OrderedDictionary<uint, T> Collection => m_dicCollection;

    public override Type RowType => typeof(T);

    public override void Clear() => m_dicCollection.Clear();

    public override bool IsEmpty() => m_dicCollection.Count == 0;

    protected override void LoadBinFile()
    {
        if (IsEmpty())
            foreach (var row in ReadRows<T>(BinLoader.GetTemplateBytes(FileName)))
                AddToCollection(row);
    }

    public virtual bool Contains(uint uID) => m_dicCollection.ContainsKey(uID);

    public virtual void AddToCollection(T context)
    {
        if (!m_dicCollection.TryAdd(context.m_uID, context))
            throw new TemplateException.MultipleIDFound(context.m_uID, GetTemplateType());
    }

    /// <summary>The row of an id. If there is none it throws, or warns and answers null.</summary>
    public virtual T? FindContext(uint uID, bool bThrowException = false)
    {
        if (m_dicCollection.TryGetValue(uID, out var context))
            return context;
        if (bThrowException)
            throw new TemplateException.ContextNotExist(uID, GetTemplateType());
        VezLogManager.Warning("Can't find context ({0}) from {1}", uID, FileName);
        return null;
    }

    public virtual OrderedDictionary<uint, T>.Enumerator GetEnumerator() => m_dicCollection.GetEnumerator();
}
