using System.Text.Json;

namespace Server;

/// <summary>Where the servers listen. It is kept, so that games find them there again.</summary>
sealed record Ports(int Web, int Chat, int Play)
{
    const string FileName = "ports.json";
    const int Last = ushort.MaxValue;

    /// <summary>Zeros if they never ran, or nobody can tell any more; the system chooses then.</summary>
    public static Ports Read(string folder)
    {
        try
        {
            var ports = JsonSerializer.Deserialize<Ports>(File.ReadAllBytes(Path.Combine(folder, FileName)));
            return ports is { Web: >= 0 and <= Last, Chat: >= 0 and <= Last, Play: >= 0 and <= Last }
                ? ports
                : new(0, 0, 0);
        }
        catch (Exception e) when (e is IOException or JsonException)
        {
            return new(0, 0, 0);
        }
    }

    /// <summary>Only if they have moved: a server on a full disk still starts where it was.</summary>
    public void Write(string folder)
    {
        if (this != Read(folder))
            AtomicFile.Write(Path.Combine(folder, FileName), JsonSerializer.SerializeToUtf8Bytes(this));
    }
}
