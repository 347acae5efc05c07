namespace Rules.Model;

/// <summary>Something that a player can own: the server's index is 0 until they do.</summary>
public abstract class BaseEntity
{
    public abstract long IDX { get; }

    public abstract uint TID { get; }
}
