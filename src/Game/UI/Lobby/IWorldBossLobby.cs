namespace Game.UI.Lobby;

/// <summary>The screen before a world boss, as the title bar knows it: the way back leads out of a party first.</summary>
public interface IWorldBossLobby
{
    /// <summary>The player waits with a party.</summary>
    bool IsGoToEnterState();

    void OnUiclickLeave();
}
