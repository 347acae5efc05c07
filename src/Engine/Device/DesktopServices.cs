namespace Engine.Device;

/// <summary>
/// The platform's services on a desktop, which has none: a sign-in comes to nothing, and the rest is left undone, with
/// a line in the log.
/// </summary>
sealed class DesktopServices : IPlatformServices
{
    public bool AreThere => false;

    public bool IsSignedIn(string service) => false;

    public void SignIn(string service, Action<bool> done)
    {
        Say($"a {service} account");
        done(false);
    }

    public string NewProof(string service) => "";

    public void SignOut(string service) { }

    public void Notify(int id, string title, string text, TimeSpan after) =>
        Say("messages while the game is not running");

    public void CancelNotification(int id) { }

    public void AllowMessages(bool byDay, bool atNight) { }

    public void ListenForMessages(Action<string> onAddress, Action<string, string> onMessage) { }

    public void Vibrate() { }

    /// <summary>A program may do what its user may.</summary>
    public bool IsPermitted(string permission) => true;

    public void AskPermission(string permission) { }

    public void ReportAchievement(string id) => Say("achievements");

    public void ShowAchievements() => Say("achievements");

    public void ReportScore(string board, long score) => Say("score boards");

    public void ShowScores(string board) => Say("score boards");

    static void Say(string what) => Log.Info($"this system has no place for {what}");
}
