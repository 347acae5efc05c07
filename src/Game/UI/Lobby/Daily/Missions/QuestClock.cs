using Engine.Core;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// Asks the server for new times when those of the quests have run out, wherever in the lobby the player is.
/// </summary>
public sealed class QuestClock : Component
{
    /// <summary>Between two requests, should the first fail or bring no times.</summary>
    const double m_fResetInterval = 10;

    double askedAt = double.NegativeInfinity;

    protected override void OnFrame()
    {
        if (Time.RealNow - askedAt < m_fResetInterval
            || !(IsOver(QuestDivision.DAILY) || IsOver(QuestDivision.WEEKLY) || IsOver(QuestDivision.MONTHLY)))
            return;
        askedAt = Time.RealNow;
        Web?.ReqQuestRemainSec();
    }

    static bool IsOver(QuestDivision division) => MyHero.GetQuestSecondsLeft(division) < 0;
}
