namespace Game.Net.Link;

public enum E_SessionType
{
    /// <summary>The play link: arena matches and world bosses.</summary>
    GameServer = 0,
    /// <summary>The chat link.</summary>
    ChattingServer = 1,
}
