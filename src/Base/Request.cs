namespace Base;

/// <summary>Work that goes on over several frames. A routine can yield it.</summary>
public abstract class Request
{
    /// <summary>Whether it has ended, well or not.</summary>
    public bool IsDone { get; private set; }

    /// <summary>How far it has come, from 0 to 1.</summary>
    public virtual float Progress => IsDone ? 1 : 0;

    /// <summary>Why it failed; null while it has not.</summary>
    public string? Error { get; private set; }

    protected void Finish(string? error = null)
    {
        Error = error;
        IsDone = true;
    }
}
