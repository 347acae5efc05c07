namespace Engine.Device;

/// <summary>
/// What phones offer to their games: accounts, messages that come when the game is not running, achievements.
/// </summary>
public interface IPlatformServices
{
    /// <summary>The services of the system that the game runs on.</summary>
    static IPlatformServices Current { get; set; } = new DesktopServices();

    /// <summary>Whether this system has any of these services.</summary>
    bool AreThere { get; }

    bool IsSignedIn(string service);

    /// <summary>Lets the player sign in, and answers whether it came to anything.</summary>
    void SignIn(string service, Action<bool> done);

    /// <summary>
    /// What proves to a server who is signed in. Each may be good for one request only; "" while there is none.
    /// </summary>
    string NewProof(string service);

    void SignOut(string service);

    /// <summary>Shows a message after some time. One with the same number is replaced.</summary>
    void Notify(int id, string title, string text, TimeSpan after);

    void CancelNotification(int id);

    /// <summary>When messages that others send may be shown.</summary>
    void AllowMessages(bool byDay, bool atNight);

    /// <param name="onAddress">Hears, at any time, where others can send messages to this device.</param>
    /// <param name="onMessage">Hears the sender and the id of each that comes while the game runs.</param>
    void ListenForMessages(Action<string> onAddress, Action<string, string> onMessage);

    /// <summary>A short shake of the device.</summary>
    void Vibrate();

    bool IsPermitted(string permission);

    void AskPermission(string permission);

    void ReportAchievement(string id);

    void ShowAchievements();

    void ReportScore(string board, long score);

    void ShowScores(string board);
}
