using System.Text.Json;

namespace Rules.Model;

/// <summary>
/// The only hero on this machine, if no options lead to him any more. The server that comes with the game leaves this note
/// in its folder, and the game offers him to whoever would begin anew. Both are the player's own, and only he can read the
/// note.
/// </summary>
/// <param name="PlatformId">All that it takes to play him.</param>
public sealed record LostGuest(string PlatformId, string Nickname, int Level)
{
    const string Note = "lost-guest.json";

    public static LostGuest? FindIn(string folder)
    {
        try
        {
            return JsonSerializer.Deserialize<LostGuest>(File.ReadAllBytes(Path.Combine(folder, Note)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    public void LeaveIn(string folder) =>
        AtomicFile.Write(Path.Combine(folder, Note), JsonSerializer.SerializeToUtf8Bytes(this), isPrivate: true);

    public static void ForgetIn(string folder) => File.Delete(Path.Combine(folder, Note));
}
