using Engine.Device;
using Game.App;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>
/// What the player's device tells, and what its store offers: messages while the game does not run, achievements.
/// </summary>
public sealed partial class VezGameServicesManager : MonoSingleton<VezGameServicesManager>
{
    const string UnknownCountry = "ZZ";
    static readonly TimeSpan dayBegins = TimeSpan.FromHours(9), dayEnds = TimeSpan.FromHours(20);

    bool m_IsPushAddEvent;

    /// <summary>Tells the time; tests have their own.</summary>
    public Func<DateTime> Now { get; set; } = () => DateTime.Now;

    // ---- The device

    /// <summary>Two capital letters.</summary>
    public static string GetISOCode() =>
        VezAndroidManager.GetISOCode() is not "" and var country ? country : UnknownCountry;

    public static string GetTimeZone() => VezAndroidManager.GetTimeZone();

    /// <summary>Two letters, or "" if it is not known.</summary>
    public static string GetLanguageCode() => VezAndroidManager.GetLanguageCode();

    /// <summary>Free bytes where the game keeps its downloads.</summary>
    public static long GetRemainMemorySize() => VezAndroidManager.GetInternalMemorySize();

    // ---- Steps that are counted

    /// <summary>There is nobody to count them here, but the log has them.</summary>
    public void SetAdjustEvent(AdjustEventType type) => VezLogManager.Info("Adjust Event : {0}", type);

    // ---- Messages of the makers

    /// <summary>The server learns with the next login where they reach this device.</summary>
    public void InitPushNotification()
    {
        if (m_IsPushAddEvent)
            return;
        m_IsPushAddEvent = true;
        VezLogManager.Debug("VezGameServicesManager : InitPushNotification!!!");
        IPlatformServices.Current.ListenForMessages(OnTokenReceived, OnMessageReceived);
    }

    static void OnTokenReceived(string token) => VezLoginManager.Instance.PushToken = token;

    static void OnMessageReceived(string sender, string id)
    {
        VezLogManager.Debug("Received a new message from: {0}", sender);
        VezLogManager.Debug("Received a new message MessageId: {0}", id);
    }

    // ---- The game's own messages, while it does not run

    /// <summary>Shows the message of a kind when it is due.</summary>
    /// <param name="lRemainSec">Until a companion is back from his errand; the other kinds know their time.</param>
    public void LocalPushRegister(LocalPushType type, long lRemainSec)
    {
        if (type == LocalPushType.NONE)
            return;
        var option = VezDataManager.Option;
        if (!option.DayTimePushAllow && !option.NightPushAllow)
        {
            CancelLocalPushAll();
            return;
        }
        if (Tables.LocalPush.GetLocalPushInfo(type) is not { m_bIsUse: true } row
            || TemplateExtension.GetText(row.m_uTitleStringTIDRef) is not { Length: > 0 } title
            || TemplateExtension.GetText(row.m_uDescStringTIDRef) is not { Length: > 0 } text)
            return;
        var now = Now();
        var delay = type switch
        {
            LocalPushType.SET_TIME => UntilHour(now, row.m_iTime),
            LocalPushType.FLLOWER_REQUEST_COMPLETE => TimeSpan.FromSeconds(lRemainSec),
            _ => TimeSpan.FromDays(1),
        };
        Preferences.Set(type.ToString(), now.TimeOfDay > dayBegins && now.TimeOfDay < dayEnds ? 1 : 0);
        VezAndroidManager.Instance.SetLocalPush((int)row.m_uID, title, text, (long)delay.TotalSeconds);
    }

    /// <summary>Today if it lies ahead, else tomorrow.</summary>
    static TimeSpan UntilHour(DateTime now, int hour)
    {
        var due = now.Date.AddHours(hour);
        return (due > now ? due : due.AddDays(1)) - now;
    }

    public void CancelLocalPush(LocalPushType type)
    {
        Preferences.Remove(type.ToString());
        if (Tables.LocalPush.GetLocalPushInfo(type) is { } row)
            VezAndroidManager.Instance.CancelLocalPush((int)row.m_uID);
    }

    public void CancelLocalPushAll()
    {
        foreach (var row in Tables.LocalPush.Collection.Values)
            if (row.m_bIsUse)
                CancelLocalPush(row.m_eLocalPushType);
    }

    /// <summary>Withdraws what the options don't allow any more.</summary>
    public void RefreshLocalPush()
    {
        var option = VezDataManager.Option;
        foreach (var row in Tables.LocalPush.Collection.Values)
        {
            var key = row.m_eLocalPushType.ToString();
            var isByDay = Preferences.GetInt(key) == 1;
            var isAllowed = isByDay ? option.DayTimePushAllow : option.NightPushAllow;
            if (row.m_bIsUse && Preferences.Has(key) && !isAllowed)
                CancelLocalPush(row.m_eLocalPushType);
        }
    }

    /// <summary>After a login: the daily reminder begins anew, and who has come back needs no invitation.</summary>
    public void InitLocalPush()
    {
        foreach (var row in Tables.LocalPush.Collection.Values)
            if (row is { m_bIsUse: true, m_eLocalPushType: LocalPushType.SET_TIME })
                LocalPushRegister(LocalPushType.SET_TIME, 0);
        if (VezDataManager.Option.FirstSignUp)
            VezDataManager.Option.FirstSignUp = false;
        else
            CancelLocalPush(LocalPushType.INDUCE_CONNECTION_NEWBIE);
    }
}
