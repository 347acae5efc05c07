namespace Game.UI.Lobby;

/// <summary>What shortcuts press on the screen of all fights against other players.</summary>
public interface IBattleHub
{
    void OnUIClickPVP();

    void OnUIClickArena();

    void OnUIClickSyncPvP();
}
