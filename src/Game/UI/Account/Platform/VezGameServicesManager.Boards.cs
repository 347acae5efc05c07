using Engine.Device;
using Game.Model;
using Rules.Model;

namespace Game.UI.Account;

// Achievements and the best times, as the platform keeps them for those who are signed in to it.
partial class VezGameServicesManager
{
    const string RaidTimes = "raid_time";

    bool m_IsAchieveAddEvent;

    /// <summary>Whether the platform has boards to show to this player.</summary>
    public static bool HasBoards => IPlatformServices.Current.IsSignedIn(LoginGoogle.ServiceName);

    static bool IsReported => HasBoards && VezLoginManager.Instance.LoginType != LoginType.Tavolen;

    /// <summary>Achievements are reported from the first login on.</summary>
    public void InitAchievementAndLeaderBoard()
    {
        if (!m_IsAchieveAddEvent)
            VezLogManager.Debug("VezGameServicesManager : InitAchievement!!!");
        m_IsAchieveAddEvent = true;
    }

    /// <summary>Hears of every change; the platform hears of those that are complete and have a name there.</summary>
    public void OnConfirmAchieve(Achieve achieve)
    {
        if (m_IsAchieveAddEvent && IsReported && achieve.PlatformAchieveId != "" && achieve.IsAccomplished)
            IPlatformServices.Current.ReportAchievement(achieve.PlatformAchieveId);
    }

    /// <param name="value">Seconds that a raid took.</param>
    public void OnConfirmLeaderBoard(long value)
    {
        if (IsReported)
            IPlatformServices.Current.ReportScore(RaidTimes, value * 1000);
    }

    public void ShowAchieveBoard()
    {
        if (HasBoards)
            IPlatformServices.Current.ShowAchievements();
    }

    public void ShowLeaderBoard()
    {
        if (HasBoards)
            IPlatformServices.Current.ShowScores(RaidTimes);
    }
}
