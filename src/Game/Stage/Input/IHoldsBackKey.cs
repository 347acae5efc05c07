namespace Game.Stage;

/// <summary>A popup that the back key doesn't always close: something in it may have to go first.</summary>
public interface IHoldsBackKey
{
    /// <summary>The key was pressed. True keeps the popup open.</summary>
    bool HoldsBackKey();
}
