using Engine.Device;

namespace Game.Tests;

/// <summary>A phone whose player has not signed in anywhere yet, and does not answer until the test does it for him.</summary>
sealed class PretendedServices : IPlatformServices
{
    readonly HashSet<string> signedIn = [];
    Action<bool>? waiting;
    string service = "";
    int proofs;

    /// <summary>How often a service has no proof yet.</summary>
    public int ProofsToWaitFor { get; set; }

    /// <summary>When each of those is due that wait.</summary>
    public Dictionary<int, TimeSpan> Notifications { get; } = [];

    /// <summary>What else the game has wanted of it.</summary>
    public List<string> Told { get; } = [];

    public bool IsAsked => waiting != null;

    /// <summary>The player has signed in, or would rather not.</summary>
    public void Answer(bool isSignedIn)
    {
        if (isSignedIn)
            signedIn.Add(service);
        var done = waiting!;
        waiting = null;
        done(isSignedIn);
    }

    public bool AreThere => true;
    public bool IsSignedIn(string service) => signedIn.Contains(service);
    public void SignIn(string service, Action<bool> done)
    {
        this.service = service;
        waiting = done;
    }
    public string NewProof(string service) =>
        ProofsToWaitFor-- > 0 || !signedIn.Contains(service) ? "" : $"secret {service} {++proofs}";
    public void SignOut(string service) => signedIn.Remove(service);
    public void Notify(int id, string title, string text, TimeSpan after) => Notifications[id] = after;
    public void CancelNotification(int id) => Notifications.Remove(id);
    public void AllowMessages(bool byDay, bool atNight) => Told.Add($"messages {byDay} {atNight}");
    public void ListenForMessages(Action<string> onAddress, Action<string, string> onMessage) =>
        onAddress("this phone");
    public bool IsPermitted(string permission) => Told.Contains($"permit {permission}");
    public void Vibrate() => Told.Add("vibrate");
    public void AskPermission(string permission) => Told.Add($"permit {permission}");
    public void ReportAchievement(string id) => Told.Add($"achieved {id}");
    public void ShowAchievements() => Told.Add("achievements");
    public void ReportScore(string board, long score) => Told.Add($"score {score}");
    public void ShowScores(string board) => Told.Add("scores");
}
