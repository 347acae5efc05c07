namespace Engine.Graphics;

/// <summary>A number that stands for the name of a shader's value, the same as long as the program runs.</summary>
public readonly record struct PropertyId(int Value)
{
    static readonly Dictionary<string, int> known = [];
    static readonly List<(string Name, int Place)> all = [];

    public string Name
    {
        get
        {
            lock (known)
                return all[Value].Name;
        }
    }

    /// <summary>The value that says which part of a texture is laid on: its scale, then its offset.</summary>
    public PropertyId Place
    {
        get
        {
            lock (known)
            {
                var (name, place) = all[Value];
                if (place < 0)
                {
                    place = Find(name + "Place");
                    all[Value] = (name, place);
                }
                return new(place);
            }
        }
    }

    public static implicit operator PropertyId(string name)
    {
        lock (known)
            return new(Find(name));
    }

    public static implicit operator PropertyId(int id) => new(id);

    static int Find(string name)
    {
        if (!known.TryGetValue(name, out var id))
        {
            known[name] = id = all.Count;
            all.Add((name, -1));
        }
        return id;
    }
}
