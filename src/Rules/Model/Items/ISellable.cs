namespace Rules.Model;

public interface ISellable : INetData, IStackedDrawable, IGradable
{
    bool IsSellable { get; }

    /// <summary>Gold for each piece.</summary>
    int SellPrice { get; }
}
