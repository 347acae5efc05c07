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
    public void SignIn(string service, Action<bool> done) => (this.service, waiting) = (service, done);
    public string NewProof(string service) => ProofsToWaitFor-- > 0 || !signedIn.Contains(service) ? "" : $"secret {service} {++proofs}";
    public void SignOut(string service) => signedIn.Remove(service);
    public void Notify(int id, string title, string text, TimeSpan after) { }
    public void CancelNotification(int id) { }
    public void ReportAchievement(string id) { }
    public void ReportScore(string board, long score) { }
}
