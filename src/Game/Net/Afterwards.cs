namespace Game.Net;

public enum Afterwards
{
    GoOn,
    RestartGame,
    GotoLobby,
    /// <summary>The list of the guild was out of date.</summary>
    AskForGuildMembers,
    LeaveTower,
}
