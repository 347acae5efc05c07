using Engine.Core;
using Game.App;

namespace Game.Net;

/// <summary>
/// What all network clients share: where the servers are, and the lock that keeps a player from acting meanwhile.
/// </summary>
public abstract class ClientNet : Component
{
    const int WebPort = 22000;

    /// <summary>Where every web request goes, as the service information told last; "" before it did.</summary>
    public static string WebServerURI => QRVUtility.QRVSetting.WebServerDNS switch
    {
        "" => "",
        var server => $"http://{server}{(server.Contains(':') ? "" : $":{WebPort}")}/Game/Receive",
    };

    public static string ChattingServerURI { get; set; } = "";
    public static int ChattingServerTCPPort { get; set; } = 22001;

    /// <summary>The server of arena matches and world bosses.</summary>
    public static string GameServerURI { get; set; } = "";

    public static int GameServerTCPPort { get; set; } = 22002;
    public static int GameServerUDPPort { get; set; } = 22003;

    /// <summary>Tells the game server that <see cref="GameServerURI"/> names from the others.</summary>
    public static ulong pvpServerKey { get; set; }

    public static eChatServerState eChatState { get; set; }

    /// <summary>A request is out that wants the player to wait: the back key does nothing.</summary>
    public static bool IsLockView { get; private set; }

    /// <summary>
    /// A request of the chat, or of the game itself, that asks for neither tint nor icon leaves the player free.
    /// </summary>
    protected static void LockUI(bool isLockView, bool isLoadingIconView, bool isForChatting)
    {
        IsLockView = isLockView;
        if (isLockView || isLoadingIconView || !isForChatting)
            Bus?.LockUI(true, isLockView, isLoadingIconView, false);
    }

    protected static void UnLoackUI()
    {
        IsLockView = false;
        Bus?.LockUI(false, true, true, false);
    }
}
