using Game.Battle;

namespace Game.UI.Lobby;

/// <summary>A place that stands still: the hideout, the hall of wishes, the room before a raid. Each raid has a room of its own.</summary>
public sealed class FsmLobbyRoom(LobbySectorFSM parent, ELobbySectorType type) : FsmLobbyBase(parent, type)
{
    readonly Dictionary<string, LobbySectorInfo> m_dicSectorInfo = [];

    public override void OnEnter(object? oParam)
    {
        var path = SectorType switch
        {
            ELobbySectorType.Normal => "Lobby/Lobby_Azit",
            ELobbySectorType.Gacha => "Gotcha/Gotcha",
            _ => oParam as string ?? "",
        };
        if (m_dicSectorInfo.TryGetValue(path, out var known))
            m_sectorInfo = known;
        else if (LoadSectorObject(path) is { } made)
            m_dicSectorInfo[path] = m_sectorInfo = made;
        if (SectorInfo is not { } sector)
            return;
        Show(sector);
        if (SectorType == ELobbySectorType.Gacha)
            return;
        Hero?.SetFsmInputMsg(eLobbyPlayerFsm.NIdle, null);
        if (SectorType == ELobbySectorType.Normal)
            Spirit?.SetFsmInputMsg(eLobbyPlayerFsm.NIdle, null);
        else
            VezPlayerManager.Instance.GetSpiritObject()?.SetActive(false);
    }
}
