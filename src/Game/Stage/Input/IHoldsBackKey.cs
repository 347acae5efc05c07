namespace Game.Stage;

/// <summary>A screen that the back key doesn't always close: something in it may have to go first.</summary>
public interface IHoldsBackKey
{
    /// <summary>The key was pressed in this screen, or in a panel of it. True keeps both open.</summary>
    bool HoldsBackKey();
}
