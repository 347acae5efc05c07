using System.Runtime.CompilerServices;
using Protocol.Packets;

namespace Game.Model;

/// <summary>
/// What outlives the program on this device, whoever plays on it. Each value is kept under a name of its own.
/// </summary>
partial class GameData
{
    // ---- Ways to sign in: for each the account that it led to last, and how the platform names the player

    public string TempAccount { get => Text("Account"); set => Preferences.Set("Account", value); }
    public string GoogleAccount { get => Text("Google"); set => Preferences.Set("Google", value); }
    public string FaceBookAccount { get => Text("FaceBook"); set => Preferences.Set("FaceBook", value); }
    public string AccountPlatformID { get => Text(); set => Keep(value); }
    public string GooglePlatformID { get => Text(); set => Keep(value); }
    public string FaceBookPlatformID { get => Text(); set => Keep(value); }
    public string GuestPlatformID { get => Text(); set => Keep(value); }

    /// <summary>What leads a guest back to his heroes.</summary>
    public static readonly string[] GuestKeys =
        [nameof(GuestPlatformID), nameof(OtherGuestPlatformID), nameof(AccountPlatformID), LastWayIn];

    const string LastWayIn = "PrevLoginType";

    // Guests whom a server of this service once knew, one a line. Nothing but these names leads back to their accounts.
    string OtherGuestPlatformID { get => Text(); set => Keep(value); }

    string[] Guests => $"{GuestPlatformID}\n{OtherGuestPlatformID}".Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whom to try when a server doesn't know a guest; null after the last of this device.</summary>
    public string? GuestAfter(string refused) => Guests.ElementAtOrDefault(Array.IndexOf(Guests, refused) + 1);

    /// <summary>Makes an account the guest of this device. Whoever was that until now is put aside.</summary>
    /// <param name="id">"" for one who has yet to be made.</param>
    public void PlayGuest(string id)
    {
        OtherGuestPlatformID = string.Join('\n', Guests.Where(guest => guest != id));
        GuestPlatformID = id;
    }

    public PlatformCode PrevPlatformCode
    {
        get => (PlatformCode)Preferences.GetInt(LastWayIn);
        set => Preferences.Set(LastWayIn, (int)value);
    }

    /// <summary>How the player signed in last; the game can do it again without asking.</summary>
    public LoginType GetPrevLoginType() => PrevPlatformCode switch
    {
        PlatformCode.FACEBOOK => LoginType.FaceBook,
        PlatformCode.GUEST => LoginType.Tavolen,
        PlatformCode.GAMECENTER => LoginType.GameCenter,
        PlatformCode.GOOGLEPLUS => LoginType.Google,
        _ => LoginType.None,
    };

    // ---- What the player has agreed to or seen

    public bool AgreementL { get => Flag(); set => Keep(value); }
    public bool IsConfirmReviewPopup { get => Flag(); set => Keep(value); }
    public bool IsShowFirstReviewPopup { get => Flag(); set => Keep(value); }
    public bool IsShowSecondReviewPopup { get => Flag(); set => Keep(value); }
    public bool ReverseStroyChapterOpen { get => Flag(); set => Keep(value); }

    public bool IsAlreadyWatchedVideo() => Preferences.GetBool("AlreadyWatched");

    public void WatchedVideo() => Preferences.Set("AlreadyWatched", "true");

    // ---- What the lists of the inventory are narrowed to

    /// <summary>Until the player says otherwise, the plainest weapons and red runes are what is sold.</summary>
    /// <param name="box">A bag and one of its boxes: "EquipGradeRare".</param>
    public bool GetFilter(string box)
    {
        var isPlainest = box.EndsWith("Weapon")
            || box.EndsWith("Normal")
            || box.EndsWith("None")
            || box.EndsWith("Red");
        return Preferences.GetBool(box, isPlainest);
    }

    public void SetFilter(string box, bool isTicked) => Preferences.Set(box, isTicked);

    // The name of a property is its key.

    static string Text([CallerMemberName] string key = "") => Preferences.GetText(key);

    static bool Flag([CallerMemberName] string key = "") => Preferences.GetBool(key);

    static void Keep(string value, [CallerMemberName] string key = "") => Preferences.Set(key, value);

    static void Keep(bool value, [CallerMemberName] string key = "") => Preferences.Set(key, value);
}
