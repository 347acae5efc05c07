using Game.App;

namespace Game.UI.Framework;

/// <summary>How far a download is, with a way to give it up.</summary>
public sealed class ProgressMessageDialog() : BaseMessage(PopupUIType.MsgProgress)
{
    public string confirmText = "";
    public string cancelText = "";

    /// <summary>The name of the bundle or asset that is fetched.</summary>
    public string requestName = "";

    public Request? asyncRequest;

    /// <summary>Lets go of it. Assets alone need no word: they go when nobody uses them.</summary>
    public override void OnCancelAction()
    {
        if (asyncRequest is AsyncBundleRequest)
            BundleManager.Instance.UnloadBundle(requestName, 1);
    }
}
