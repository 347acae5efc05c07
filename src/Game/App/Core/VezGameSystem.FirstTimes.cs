using Game.UI.Account;
using Rules.Model;

namespace Game.App;

// Steps that are counted once for each installation: whether each has been.
partial class VezGameSystem
{
    static readonly Dictionary<AdjustEventType, string> firstTimeKeys = new()
    {
        [AdjustEventType.FIRST_OPEN] = "FirstOpen",
        [AdjustEventType.TAVOLENMOK_LOGO] = "TasvolenmokLogo",
        [AdjustEventType.PATCH_DOWNLOAD_CONFIRM] = "PatchDownloadConfirm",
        [AdjustEventType.VOICE_DOWNLOAD_CONFIRM] = "VoiceDownloadConfirm",
        [AdjustEventType.PLUG_MENU] = "PlugMenu",
    };

    public bool FirstOpen => IsCounted(AdjustEventType.FIRST_OPEN);
    public bool TavolenLogo => IsCounted(AdjustEventType.TAVOLENMOK_LOGO);
    public bool PatchDownloadConfirm => IsCounted(AdjustEventType.PATCH_DOWNLOAD_CONFIRM);
    public bool VoiceDownloadConfirm => IsCounted(AdjustEventType.VOICE_DOWNLOAD_CONFIRM);
    public bool PlugMenu => IsCounted(AdjustEventType.PLUG_MENU);

    static bool IsCounted(AdjustEventType step) => Preferences.GetBool(firstTimeKeys[step]);

    /// <summary>Counts one of these five, unless it has been before.</summary>
    public static void CountFirstTime(AdjustEventType step)
    {
        if (IsCounted(step))
            return;
        VezGameServicesManager.Instance.SetAdjustEvent(step);
        Preferences.Set(firstTimeKeys[step], true);
    }
}
