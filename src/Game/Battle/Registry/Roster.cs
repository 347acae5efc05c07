namespace Game.Battle;

/// <summary>
/// Actors by their ids, in the order in which they came. It may change while it is walked, and passes over destroyed
/// ones.
/// </summary>
public sealed class Roster
{
    readonly OrderedDictionary<long, BaseLifeObject> actors = [];

    public BaseLifeObject? this[long id] => actors.TryGetValue(id, out var actor) && actor ? actor : null;

    public BaseLifeObject? Find(Func<BaseLifeObject, bool> isMeant)
    {
        foreach (var actor in this)
            if (isMeant(actor))
                return actor;
        return null;
    }

    public List<BaseLifeObject> ToList() => [.. actors.Values.Where(actor => actor)];

    public Walk GetEnumerator() => new(actors);

    internal void Add(long id, BaseLifeObject actor) => actors[id] = actor;

    internal BaseLifeObject? Remove(long id) => actors.Remove(id, out var actor) && actor ? actor : null;

    internal List<BaseLifeObject> RemoveAll()
    {
        var all = ToList();
        actors.Clear();
        return all;
    }

    public struct Walk(OrderedDictionary<long, BaseLifeObject> actors)
    {
        int at = -1;

        public BaseLifeObject Current { get; private set; } = null!;

        public bool MoveNext()
        {
            if (at >= 0 && (at >= actors.Count || !ReferenceEquals(actors.GetAt(at).Value, Current)))
                at--; // somebody has left, and the next one has moved up
            while (++at < actors.Count)
            {
                Current = actors.GetAt(at).Value;
                if (Current)
                    return true;
            }
            return false;
        }
    }
}
