namespace Game.UI.Framework;

/// <summary>What a row shows, in a list with tabs.</summary>
public class BaseScrollData
{
    /// <summary>The tab that it belongs to.</summary>
    public int TapID;
}
