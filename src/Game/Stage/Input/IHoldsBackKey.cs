namespace Game.Stage;

/// <summary>A popup that the back key can't always close, such as the search for a match once one is found.</summary>
public interface IHoldsBackKey
{
    /// <summary>The key was pressed. True keeps the popup open.</summary>
    bool HoldsBackKey();
}
