using Server.Web;

namespace Server.Deeds;

/// <summary>
/// Which of a hero's missions have moved since its client last heard of them. Not every
/// reply has room for every kind, so they wait here for the next one that has.
/// </summary>
sealed class News
{
    // The first two by their indexes, the others by the ids of their rows.
    public HashSet<long> Quests = [], Achieves = [], Journeys = [], PlayEvents = [];
    public bool MainQuest;

    [At(Moment.Login)]
    static void Forget(Call call) => call.States.Remove<News>(call.Hero.HeroIdx);
}
