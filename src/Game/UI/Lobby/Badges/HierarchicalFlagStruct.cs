namespace Game.UI.Lobby;

/// <summary>One address in the tree of badges: lit while its rule says so, or while anything below it is lit.</summary>
sealed class HierarchicalFlagStruct
{
    readonly HierarchicalFlagStruct? m_parent;
    readonly List<HierarchicalFlagStruct> m_children = [];
    readonly Func<bool>? m_checker;

    public HierarchicalFlagStruct(string address, HierarchicalFlagStruct? parent, Func<bool>? checker)
    {
        Address = address.ToLowerInvariant();
        m_parent = parent;
        m_checker = checker;
        parent?.m_children.Add(this);
    }

    /// <summary>In small letters; "" for the root.</summary>
    public string Address { get; }

    /// <summary>As it was worked out last.</summary>
    public bool Value { get; private set; }

    /// <summary>
    /// Asks the rules here and below, and answers the addresses that have changed: each before the one above it.
    /// </summary>
    public List<string> Update()
    {
        List<string> changed = [];
        UpdateWithChildren(changed);
        for (var above = m_parent; above != null; above = above.m_parent)
            above.Set(above.IsAnyChildLit, changed);
        return changed;
    }

    void UpdateWithChildren(List<string> changed)
    {
        foreach (var child in m_children)
            child.UpdateWithChildren(changed);
        Set(m_checker?.Invoke() ?? IsAnyChildLit, changed);
    }

    bool IsAnyChildLit => m_children.Exists(child => child.Value);

    void Set(bool value, List<string> changed)
    {
        if (value != Value)
            changed.Add(Address);
        Value = value;
    }
}
