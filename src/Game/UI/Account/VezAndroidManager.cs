using Game.App;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>What a phone has and a desktop lacks: permissions, notifications, vibration. Everything here is granted, and nothing happens.</summary>
public sealed class VezAndroidManager : MonoSingleton<VezAndroidManager>
{
    public bool CheckPermissionState(string permission) => true;

    /// <summary>A short word at the edge of the screen.</summary>
    public void ToastMessage(string message) => MessagePopupExtension.SystemDlg(message);
}
