namespace Rules.Model;

/// <summary>Something that the server knows by an index.</summary>
public interface INetData
{
    long ServerIdx { get; }
}

/// <summary>Something that is brought up to date by a message of its own kind. One about another index changes nothing.</summary>
public interface INetData<in T> : INetData
{
    void UpdateData(T data);
}
