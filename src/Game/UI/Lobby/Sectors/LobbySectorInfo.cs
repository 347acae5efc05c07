using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A place of the lobby: where the camera stands, who stands where, light and sky.</summary>
public sealed class LobbySectorInfo : Component
{
    [Content] List<LobbyCharacterSpawnInfo> m_listSpawn = [];
    [Content] List<LobbyArenaMatchingCharacterSpawnInfo> m_listArenaSpawn = [];
    [Content] List<LobbyWorldBossCharacterSpawnInfo> m_listWorldBossSpawn = [];
    [Content] List<LobbyFollowerSpawnInfo> m_listFollowerSpawn = [];
    [Content] Transform m_trCameraPosition, m_trCameraLookat;
    [Content] float m_cameraFar = 100, m_fFov = 24;
    [Content] Material? m_skyBoxMaterial;
    [Content] Vector3 m_vDirectionalLightRotate;
    [Content] LobbySectorEnvironment m_envHighOpt = new();
    [Content] LobbySectorEnvironment m_envLowOpt = new();

    /// <summary>Those who stand here have names on a screen, below them.</summary>
    [Content] bool m_goesWithScreen;

    /// <summary>What belongs to it although it stands elsewhere.</summary>
    [Content] List<GameObject> m_BackgroundObjList = [];

    public Transform PositionDummy => m_trCameraPosition;
    public Transform LookatDummy => m_trCameraLookat;
    public float CameraFar => m_cameraFar;
    public float Fov => Math.Clamp(m_fFov, 1, 179);
    public bool GoesWithScreen => m_goesWithScreen;
    public Material? SkyBoxMaterial => m_skyBoxMaterial;
    public Vector3 DirectionalLightRotate => m_vDirectionalLightRotate;
    public LobbySectorEnvironment EnvHighOpt => m_envHighOpt;
    public LobbySectorEnvironment EnvLowOpt => m_envLowOpt;

    /// <summary>Heroes and partners have places of their own, or none; anybody else gets the first.</summary>
    public LobbyCharacterSpawnInfo? GetSpawnInfo(CharacterConstant type)
    {
        foreach (var spawn in m_listSpawn)
            if (spawn.type == type)
                return spawn;
        var isOwn = type is >= CharacterConstant.RESIAK and <= CharacterConstant.RAI
            or >= CharacterConstant.TOOTH and <= CharacterConstant.WISE;
        return isOwn ? null : m_listSpawn.FirstOrDefault();
    }

    /// <summary>All followers stand in the same place.</summary>
    public LobbyFollowerSpawnInfo? GetFollwerSpwanInfo(uint id) =>
        m_listFollowerSpawn.Count > 0 ? m_listFollowerSpawn[0] : null;

    public LobbyArenaMatchingCharacterSpawnInfo? GetArenaMatchingSpawnInfo(int index) =>
        m_listArenaSpawn.Find(s => s.index == index);

    public LobbyWorldBossCharacterSpawnInfo? GetWorldBossSpawnInfo(int index) =>
        m_listWorldBossSpawn.Find(s => s.index == index);

    public bool IsArenaSpawnPlayer(int index) => GetArenaMatchingSpawnInfo(index) is { heroIdx: not 0 };

    public bool IsWorldBossSpawnPlayer(long heroIdx) =>
        heroIdx != 0 && m_listWorldBossSpawn.Exists(s => s.heroIdx == heroIdx);

    /// <summary>The places for several players, of either kind.</summary>
    public IEnumerable<LobbyNumberedSpawnInfo> PartySpawns =>
        m_listArenaSpawn.Concat<LobbyNumberedSpawnInfo>(m_listWorldBossSpawn);

    public LobbyNumberedSpawnInfo? FindPlaceOf(long heroIdx) =>
        heroIdx == 0 ? null : PartySpawns.FirstOrDefault(s => s.heroIdx == heroIdx);

    public void SetActive(bool isActive)
    {
        foreach (var other in m_BackgroundObjList)
            other.SetActive(isActive);
        GameObject.SetActive(isActive);
    }
}
