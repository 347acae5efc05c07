using Engine.Device;

namespace Game.Tests;

/// <summary>A phone whose player has not signed in anywhere yet.</summary>
sealed class SlowServices : IPlatformServices
{
    public bool AreThere => true;
    public bool IsSignedIn(string service) => false;
    public void SignIn(string service, Action<bool> done) { }
    public string NewProof(string service) => "";
    public void SignOut(string service) { }
    public void Notify(int id, string title, string text, TimeSpan after) { }
    public void CancelNotification(int id) { }
    public void ReportAchievement(string id) { }
    public void ReportScore(string board, long score) { }
}
