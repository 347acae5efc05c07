namespace Base;

/// <summary>An asset on its way. Missing ones end too, with an error and no asset.</summary>
public sealed class AssetRequest<T> : Request where T : class
{
    readonly AssetLoad load;

    internal AssetRequest(AssetLoad load)
    {
        this.load = load;
        load.Then(() =>
        {
            Asset = (T?)load.Asset;
            Finish(load.Error);
        });
    }

    public T? Asset { get; private set; }

    public override float Progress => load.Progress;
}
