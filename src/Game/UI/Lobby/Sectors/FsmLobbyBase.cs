using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Render;
using Game.Stage;

namespace Game.UI.Lobby;

/// <summary>A kind of place in the lobby: its objects, and what it does to camera, light and those who stand there.</summary>
public abstract class FsmLobbyBase(LobbySectorFSM parent, ELobbySectorType type) : FSMState
{
    readonly Dictionary<string, LobbySectorInfo> m_dicSectorInfo = [];
    LobbySectorInfo? m_sectorInfo, next;

    /// <summary>The one that it shows, or has shown last; none before that.</summary>
    public LobbySectorInfo? SectorInfo => m_sectorInfo ? m_sectorInfo : null;

    public ELobbySectorType SectorType => type;

    protected LobbySectorFSM Parent => parent;

    protected static LobbyPlayerLifeObject? Hero => Actors.GetHeroScript<LobbyPlayerLifeObject>();
    protected static LobbyPlayerLifeObject? Spirit => Actors.GetSpiritScript<LobbyPlayerLifeObject>();
    protected static LobbyPlayerLifeObject? Follower => Actors.GetFollowerScript<LobbyPlayerLifeObject>();

    /// <summary>Gets ready to be entered. False if it has nothing to show for that parameter.</summary>
    public bool Prepare(object? oParam) => (next = FindSector(oParam)) != null;

    /// <summary>Most kinds have many rooms, and are told the path of one.</summary>
    protected virtual LobbySectorInfo? FindSector(object? oParam) => LoadSectorObject(oParam as string ?? "");

    /// <summary>Each template is made once. None if there is no such one; the log says so then.</summary>
    protected LobbySectorInfo? LoadSectorObject(string path)
    {
        if (m_dicSectorInfo.TryGetValue(path, out var known) && known)
            return known;
        if (VezAssetBundleManager.Instantiate(path, parent.Transform)?.Get<LobbySectorInfo>() is { } made)
            return m_dicSectorInfo[path] = made;
        VezLogManager.Error("The lobby has no place {0}", path);
        return null;
    }

    public override void OnEnter(object? oParam)
    {
        m_sectorInfo = next;
        if (SectorInfo is not { } sector)
            return;
        sector.SetActive(true);
        SetSectorProperties(sector, oParam);
    }

    public override void OnExit() => SectorInfo?.SetActive(false);

    /// <summary>Shows it as it is meant to be seen.</summary>
    protected virtual void SetSectorProperties(LobbySectorInfo sector, object? oParam)
    {
        SetCamera(sector);
        SetEnvironment(sector);
        SetSkybox(sector);
        SetCharacterPosition(sector);
    }

    static void SetCamera(LobbySectorInfo sector) => VezCameraManager.Instance.SetLobbySector(sector);

    static void SetSkybox(LobbySectorInfo sector) => World.Current.Service<Drawing>().Sky = sector.SkyBoxMaterial;

    /// <summary>The world takes over the light and the air of the place, for every quality.</summary>
    protected static void SetEnvironment(LobbySectorInfo sector)
    {
        if (VezRendererManager.Instance.Environment is not { GraphicOption: { } levels })
            return;
        sector.EnvHighOpt.CopyEnvironmentSetting(levels.HighGraphicOption);
        sector.EnvLowOpt.CopyEnvironmentSetting(levels.LowGraphicOption);
        if (GraphicOptionSetting.GetCurrentDirectionalLight() is { } light)
            light.Transform.LocalRotation = Angles.Rotation(sector.DirectionalLightRotate);
        VezRendererManager.Instance.RefreshEnvironment();
    }

    /// <summary>
    /// Says of hero, partner and follower whether they are here, and what they do. They come as the last place has left
    /// them.
    /// </summary>
    protected virtual void SetCharacterPosition(LobbySectorInfo sector)
    {
        Stand(Hero, sector);
        Stand(Spirit, sector);
        Stand(Follower, sector);
    }

    protected static void Stand(
        LobbyPlayerLifeObject? one, LobbySectorInfo sector, eLobbyPlayerFsm state = eLobbyPlayerFsm.NIdle)
    {
        if (one == null)
            return;
        one.GameObject.SetActive(true);
        one.SetLobbySector(sector);
        one.GoToState(state, 0f);
    }

    protected static void Hide(LobbyPlayerLifeObject? one) => one?.GameObject.SetActive(false);
}
