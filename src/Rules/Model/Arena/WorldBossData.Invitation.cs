namespace Rules.Model;

/// <summary>The party of somebody else that the hero is about to join.</summary>
partial class WorldBossData
{
    /// <summary>The player has agreed: the boss's lobby goes to the inviter's server, and joins his party.</summary>
    public bool IsInvited;
    public ulong invitedPartyId;
    public uint invitedWorldBossID;

    public ulong invitedServerKey;
    public string invitedServerDns = "";
    public int invitedServerPort;

    /// <summary>False, and nothing is kept, unless the address is a plain host and a port: the session goes there.</summary>
    public bool SetInviteInfo(ulong party, ulong serverKey, string serverDns, int serverPort)
    {
        if (Uri.CheckHostName(serverDns) == UriHostNameType.Unknown || serverPort is < 1 or > ushort.MaxValue)
            return false;
        invitedPartyId = party;
        invitedServerKey = serverKey;
        invitedServerDns = serverDns;
        invitedServerPort = serverPort;
        return true;
    }
}
