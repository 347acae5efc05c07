using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;

namespace Server.Storage;

/// <summary>
/// What families keep beside the records that travel. A state is any plain class: its public fields and
/// properties are kept, with lists, dictionaries and wire records in them. It is filed under the name
/// of its class, which therefore stays, and an index: of a hero, an account, a guild, or 0 for what
/// there is once. That of a hero or an account goes when they go.
/// <code>
/// sealed class RunningStage { public int Id; public DateTime Begun; }
/// call.State&lt;RunningStage&gt;().Id = request.ScenarioId;
/// </code>
/// </summary>
sealed class States : IChanges
{
    static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true, IgnoreReadOnlyProperties = true, Converters = { new Records() },
    };

    /// <param name="saved">Null for what the file doesn't hold.</param>
    sealed class Entry(object? state, string? saved)
    {
        public object? State = state;
        public string? Saved = saved;
    }

    readonly Store store;
    readonly Database database;
    readonly Dictionary<(string Kind, long Owner), Entry> open = [];
    readonly List<(string Kind, long Owner, string? Text)> changed = [];

    public States(Store store, Database database)
    {
        this.store = store;
        this.database = database;
        database.Run("""
            CREATE TABLE IF NOT EXISTS states (
                kind TEXT, owner INTEGER, state TEXT NOT NULL, PRIMARY KEY (kind, owner));
            CREATE INDEX IF NOT EXISTS states_of_owner ON states (owner)
            """);
    }

    /// <summary>Whether all states that a file holds can be read.</summary>
    public static bool IsSound(Database database) =>
        database.Value("SELECT 1 FROM states WHERE NOT json_valid(state) LIMIT 1") == null;

    /// <summary>A new one if there is none yet. That is kept as soon as it differs from a new one.</summary>
    public T Of<T>(long owner = 0) where T : class, new() => store.Run(() =>
    {
        var entry = Open<T>(owner);
        entry.State ??= new T();
        entry.Saved ??= Text(entry.State);
        return (T)entry.State;
    });

    public T? Find<T>(long owner) where T : class => store.Run(() => (T?)Open<T>(owner).State);

    /// <summary>Keeps a state in the place of whatever the owner had.</summary>
    public T Put<T>(long owner, T state) where T : class => store.Run(() => (T)(Open<T>(owner).State = state));

    public void Remove<T>(long owner) where T : class => store.Run(() => Open<T>(owner).State = null);

    /// <summary>All states of a kind, in the order of their owners.</summary>
    public List<(long Owner, T State)> All<T>() where T : class => store.Run(() =>
    {
        var kind = typeof(T).Name;
        var stored = database.Rows(
            "SELECT owner, state FROM states WHERE kind = $1", row => (row.GetInt64(0), row.GetString(1)), kind);
        foreach (var (owner, text) in stored)
            if (!open.ContainsKey((kind, owner)))
                open[(kind, owner)] = Read<T>(text);
        return open.Where(e => e.Key.Kind == kind && e.Value.State != null)
            .OrderBy(e => e.Key.Owner)
            .Select(e => (e.Key.Owner, (T)e.Value.State!))
            .ToList();
    });

    /// <summary>Deletes everything that is filed under an index.</summary>
    public void Forget(long owner) => store.Run(() =>
    {
        foreach (var kind in database.Rows("SELECT kind FROM states WHERE owner = $1", row => row.GetString(0), owner))
            open[(kind, owner)] = new(null, "");
        foreach (var entry in open.Where(e => e.Key.Owner == owner))
            entry.Value.State = null;
    });

    Entry Open<T>(long owner)
    {
        var kind = typeof(T).Name;
        if (open.TryGetValue((kind, owner), out var entry))
            return entry;
        var text = database.Value("SELECT state FROM states WHERE kind = $1 AND owner = $2", kind, owner);
        return open[(kind, owner)] = Read<T>((string?)text);
    }

    static Entry Read<T>(string? text) => new(text == null ? null : JsonSerializer.Deserialize<T>(text, format), text);

    static string Text(object state) => JsonSerializer.Serialize(state, state.GetType(), format);

    bool IChanges.Collect()
    {
        foreach (var ((kind, owner), entry) in open)
        {
            var text = entry.State == null ? null : Text(entry.State);
            if (text != entry.Saved)
                changed.Add((kind, owner, text));
        }
        return changed.Count > 0;
    }

    void IChanges.Write()
    {
        foreach (var (kind, owner, text) in changed)
            if (text == null)
                database.Run("DELETE FROM states WHERE kind = $1 AND owner = $2", kind, owner);
            else
                database.Run(
                    "INSERT INTO states VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET state = $3", kind, owner, text);
    }

    void IChanges.End(bool isKept)
    {
        open.Clear();
        changed.Clear();
    }

    /// <summary>Writes wire records as their bytes.</summary>
    sealed class Records : JsonConverter<IMessage>
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override IMessage Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var record = (IMessage)Activator.CreateInstance(type)!;
            record.MergeFrom(reader.GetBytesFromBase64());
            return record;
        }

        public override void Write(Utf8JsonWriter writer, IMessage record, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(record.ToByteArray());
    }
}
