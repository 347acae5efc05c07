using Engine.Core;

namespace Game.App;

/// <summary>
/// A bundle on its way, with all that it needs. One that is asked for before the manager is ready waits for it. Who asked
/// lets go of it with <see cref="BundleManager.UnloadBundle"/>.
/// </summary>
public sealed class AsyncBundleRequest(string name) : Request
{
    ManagedBundle? bundle;

    public override float Progress => IsDone ? 1 : bundle?.WithAllNeeded.Average(b => b.Progress) ?? 0;

    internal void Update(BundleManager manager)
    {
        if (IsDone)
            return;
        if (bundle == null)
        {
            if (manager.isError)
                Finish($"{name}: {manager.error}");
            else if (manager.GetManagedBundle(name) is not { } found)
                Finish($"there is no bundle {name}");
            else
                (bundle = found).WithAllNeeded.ForEach(b => b.Hold());
        }
        if (bundle?.WithAllNeeded.Find(b => b.Error != "") is { } failed)
            Finish($"{name}: {failed.Error}");
        else if (bundle != null && bundle.WithAllNeeded.TrueForAll(b => b.Folder != null))
            Finish();
        else if (bundle != null && !bundle.WithAllNeeded.Exists(b => b.IsDownloading))
            Finish($"{name} was given up"); // somebody else let go of it
    }
}
