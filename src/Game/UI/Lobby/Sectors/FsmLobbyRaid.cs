namespace Game.UI.Lobby;

/// <summary>The room before a raid, where the partner has no place. Each raid names its own.</summary>
public sealed class FsmLobbyRaid(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.Raid)
{
    protected override void SetCharacterPosition(LobbySectorInfo sector)
    {
        Stand(Hero, sector);
        Stand(Follower, sector);
        Hide(Spirit);
    }
}
