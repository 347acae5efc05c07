namespace Rules.Model;

/// <summary>Something that is done bit by bit.</summary>
public interface IProgressive
{
    int CurrentValue { get; }

    int MaxValue { get; }

    /// <summary>1 and more when it is done.</summary>
    float Progress { get; }
}
