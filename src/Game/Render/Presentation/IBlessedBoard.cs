namespace Game.Render;

/// <summary>A board of drawn cards that a blessing changes.</summary>
public interface IBlessedBoard
{
    /// <summary>The blessing covers the cards: now is the time to exchange them.</summary>
    void StartCardBless();
}
