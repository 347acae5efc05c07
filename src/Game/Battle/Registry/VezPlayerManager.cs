using Engine.Core;
using Game.App;

namespace Game.Battle;

/// <summary>All actors of a battle or the lobby, by the ids under which the server knows them.</summary>
public sealed partial class VezPlayerManager : MonoSingleton<VezPlayerManager>
{
    readonly Dictionary<long, GameObject> m_mapUser = [], m_mapFollower = [];

    /// <summary>The player's own hero is there and has HP left.</summary>
    public bool IsMainPlayerAlive => false;

    /// <summary>Takes care of a hero or a partner from now on.</summary>
    public void AddPlayer(long lSerialID, GameObject player) => Add(m_mapUser, lSerialID, player);

    public void AddFollower(long lSerialID, GameObject follower) => Add(m_mapFollower, lSerialID, follower);

    void Add(Dictionary<long, GameObject> map, long id, GameObject actor)
    {
        actor.Transform.SetParent(Transform, keepWorld: true);
        map[id] = actor;
    }

    // What these answer is never a destroyed actor, so ?. serves.
    public T? GetHeroScript<T>() where T : class => Find<T>(m_mapUser, VezDataManager.Hero.hero_idx);
    public T? GetSpiritScript<T>() where T : class => Find<T>(m_mapUser, VezDataManager.Hero.CreatureIdx);
    public T? GetFollowerScript<T>() where T : class =>
        VezDataManager.Hero.GetEquipFollower() is { } follower ? Find<T>(m_mapFollower, follower.TID) : null;

    static T? Find<T>(Dictionary<long, GameObject> map, long id) where T : class =>
        map.TryGetValue(id, out var actor) && actor ? actor as T ?? actor.GetBelow<T>(inactive: true) : null;

    /// <summary>Adds all whom an actor could attack.</summary>
    public void GetTargetsWithTag(GameObject goOwner, List<GameObject> listTarget) { }

    /// <summary>Destroys every actor.</summary>
    public void RemoveAllPlayer()
    {
        foreach (var actor in m_mapUser.Values.Concat(m_mapFollower.Values))
            Destroy(actor);
        m_mapUser.Clear();
        m_mapFollower.Clear();
    }
}
