using Engine.Device;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>
/// The game's one road to the device. What only a phone has, permissions and messages while the game does not run, goes
/// on to <see cref="IPlatformServices"/>.
/// </summary>
public sealed class VezAndroidManager : MonoSingleton<VezAndroidManager>
{
    bool isPushByDay = true, isPushAtNight = true;

    // ---- Messages

    public void SetPushState(bool isDayTimeActive, bool isNightTimeActive)
    {
        isPushByDay = isDayTimeActive;
        isPushAtNight = isNightTimeActive;
        IPlatformServices.Current.AllowMessages(isPushByDay, isPushAtNight);
    }

    public void SetDayTimePushState(bool active) => SetPushState(active, isPushAtNight);

    public void SetNightTimePushState(bool active) => SetPushState(isPushByDay, active);

    public void SetLocalPush(int iID, string strTitle, string strMsg, long lSecondsFromNow) =>
        IPlatformServices.Current.Notify(iID, strTitle, strMsg, TimeSpan.FromSeconds(lSecondsFromNow));

    public void CancelLocalPush(int iID) => IPlatformServices.Current.CancelNotification(iID);

    /// <summary>A short word at the edge of the screen.</summary>
    public void ToastMessage(string szMsg) => Screens.ShowToast(new() { message = szMsg });

    // ---- Permissions

    public bool CheckPermissionState(string strPermission) => IPlatformServices.Current.IsPermitted(strPermission);

    /// <summary>Lets the device ask the player. Nobody hears the answer.</summary>
    public void CheckPermission(string strPermission) => IPlatformServices.Current.AskPermission(strPermission);

    // ---- Where it stands

    /// <summary>The country in two capital letters; "" if it is not known.</summary>
    public static string GetISOCode() => ThisDevice.Country;

    public static string GetTimeZone() => ThisDevice.TimeZone;

    /// <summary>Two letters; "" if it is not known.</summary>
    public static string GetLanguageCode() => ThisDevice.Language;

    // ---- Its storage, in bytes: the game keeps its downloads in the internal one, the player his files in the external

    public static long GetInternalMemorySize() => ThisDevice.FreeSpace(UserFolder.Root);

    public static long GetTotalInternalMemorySize() => ThisDevice.TotalSpace(UserFolder.Root);

    public static long GetExternalMemorySize() => ThisDevice.FreeSpace(Home);

    public static long GetTotalExternalMemorySize() => ThisDevice.TotalSpace(Home);

    static string Home => Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is not "" and var home
        ? home
        : UserFolder.Root;
}
