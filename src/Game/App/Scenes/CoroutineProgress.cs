namespace Game.App;

/// <summary>How far a long routine is. The routine yields it first, then keeps it up to date.</summary>
public sealed class CoroutineProgress
{
    /// <summary>From 0 to 1.</summary>
    public float Progress { get; set; }

    public bool IsDone { get; set; }
}
