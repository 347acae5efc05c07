namespace Engine.Core;

/// <summary>Work that goes on over several frames. A routine can yield it.</summary>
public abstract class Request
{
    /// <summary>Ended, well or not.</summary>
    public bool IsDone { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; protected set; }

    /// <summary>Why it failed; null while it has not.</summary>
    public string? Error { get; private set; }

    protected void Finish(string? error = null)
    {
        Error = error;
        Progress = 1;
        IsDone = true;
    }
}
