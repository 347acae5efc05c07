namespace Game.UI.Lobby;

/// <summary>What shortcuts press on the screen of the challenges.</summary>
public interface IChallengeHub
{
    void OnClickDaily();
}
