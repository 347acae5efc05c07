namespace Rules.Model;

/// <summary>Something that is counted.</summary>
public interface IStackable
{
    int Count { get; }
}

public interface IStackedDrawable : IDrawable, IStackable;
