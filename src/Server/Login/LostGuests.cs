using Rules.Model;
using Server.Storage;

namespace Server.Login;

/// <summary>
/// Looks at each start whether the player's options still lead to his heroes. They lie beside the server's folder.
/// </summary>
static class LostGuests
{
    public static void LookFor(GameServer server, string folder)
    {
        try
        {
            Program.ReadOptions(folder);
            if (server.Accounts.OnlyPlayer() is var (id, hero) && !Preferences.Mention(id))
                new LostGuest(id, hero.Nickname, hero.Level).LeaveIn(folder);
            else
                LostGuest.ForgetIn(folder);
        }
        catch (Exception e) when (Mishaps.Explain(e) is { } words)
        {
            Log.Warning($"Whether a hero is lost can't be told. {words}");
        }
    }
}
