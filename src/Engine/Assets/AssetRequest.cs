using Engine.Core;

namespace Engine.Assets;

/// <summary>An asset on its way. Missing ones end too, with an error and no asset.</summary>
public sealed class AssetRequest<T> : Request where T : class
{
    public T? Asset { get; private set; }

    internal void End(T? asset, string? error)
    {
        Asset = asset;
        Finish(error);
    }
}
