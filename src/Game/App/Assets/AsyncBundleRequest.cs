namespace Game.App;

/// <summary>
/// A bundle on its way, with all that it needs. One that is asked for before the manager is ready waits for it. Who
/// asked lets go of it with <see cref="BundleManager.UnloadBundle"/>.
/// </summary>
public sealed class AsyncBundleRequest(string name) : Request
{
    ManagedBundle? bundle;

    public override float Progress => IsDone ? 1 : bundle?.WithAllNeeded.Average(b => b.Progress) ?? 0;

    /// <summary>Ends the request at once: the manager had failed before it was asked.</summary>
    internal void Refuse(string error) =>
        Finish($"new AsyncBundleRequest() is failed. m_bundleName = '{name}', {error}");

    internal void Update(BundleManager manager)
    {
        if (IsDone)
            return;
        if (bundle == null)
        {
            if (manager.isError)
                Finish($"first Update() is failed. m_bundleName = '{name}', {manager.error}");
            else if (manager.GetManagedBundle(name) is not { } found)
            {
                VezLogManager.Error("LoadBundleAsync() is failed. '{0}' is not exist bundle.", name);
                Finish($"first Update() is failed. m_bundleName = '{name}'");
            }
            else
                (bundle = found).WithAllNeeded.ForEach(b => b.IncReferenceCounter());
        }
        if (bundle?.WithAllNeeded.Find(b => b.Error != "") is { } failed)
            Finish($"Update() is failed. m_bundleName = '{name}', {failed.Error}");
        else if (bundle != null && bundle.WithAllNeeded.TrueForAll(b => b.Folder != null))
            Finish();
        else if (bundle != null && !bundle.WithAllNeeded.Exists(b => b.IsDownloading))
            Finish($"{name} was given up"); // somebody else let go of it
    }
}
