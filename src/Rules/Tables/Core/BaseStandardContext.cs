namespace Rules.Tables;

/// <summary>A row that is found by its id.</summary>
public abstract class BaseStandardContext
{
    public uint m_uID;
}
