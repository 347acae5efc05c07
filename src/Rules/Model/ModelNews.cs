using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// What the player's data has to tell whoever shows it. The client hands it on to its screens; where there are none, as in
/// a server, nobody listens.
/// </summary>
public sealed class ModelNews
{
    /// <summary>Something was opened or won; with the path of its icon.</summary>
    public Action<string, string>? Announced;

    /// <summary>Something can't be done, for this reason.</summary>
    public Action<string>? Objected;

    public Action<Quest>? QuestAccomplished;
    public Action<Achieve>? AchieveAccomplished;

    /// <summary>The server has told how far an achievement is, whether or not that has changed.</summary>
    public Action<Achieve>? AchieveUpdated;

    public Action? AchievesRefreshed;

    /// <summary>The lobby's list of notices has one more, or one fewer.</summary>
    public Action<NotificationData>? NoticeAdded;
    public Action<NoticeType>? NoticeRemoved;

    /// <summary>A step that the makers count.</summary>
    public Action<AdjustEventType>? StepReached;

    /// <summary>The errand of this index has ended.</summary>
    public Action<long>? ErrandEnded;

    /// <summary>The subscription of this product gives its next part.</summary>
    public Action<uint>? SubscriptionDue;

    public Action? WorldBossTimeChanged;

    /// <summary>Stages no longer follow each other: what the scene has begun for the next one is to be dropped.</summary>
    public Action? ConsecutivePlayStopped;
}
