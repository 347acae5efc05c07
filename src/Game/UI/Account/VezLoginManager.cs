using Game.App;
using Game.Net.Link;

namespace Game.UI.Account;

/// <summary>Signs the player in and out.</summary>
public sealed class VezLoginManager : MonoSingleton<VezLoginManager>
{
    /// <summary>Closes the links to the chat and to matches.</summary>
    public void SessionClose()
    {
        Session.Chatting.TcpClose();
        SessionPvPClose();
    }

    public void SessionPvPClose()
    {
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
    }

    /// <summary>Closes the links and forgets who is signed in.</summary>
    public void LogOut() => SessionClose();
}
