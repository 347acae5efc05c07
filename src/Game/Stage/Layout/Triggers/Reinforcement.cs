namespace Game.Stage;

/// <summary>Calls help, once: those on its object's points come to the side of whoever has set it off.</summary>
public sealed class Reinforcement : OneTimeTrigger
{
    /// <summary>Plays when they come.</summary>
    public EventScene? m_triggerEvent;

    protected override void Fire()
    {
        Get<SpawnSummoner>()?.StartSpawn(false);
        if (m_triggerEvent)
            m_triggerEvent.PlayScene(false);
    }
}
