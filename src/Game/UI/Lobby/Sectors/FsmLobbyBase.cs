using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;

namespace Game.UI.Lobby;

/// <summary>A place of the lobby: its object, and what it does to camera, light and those who stand there.</summary>
public abstract class FsmLobbyBase(LobbySectorFSM parent, ELobbySectorType type) : FSMState
{
    protected LobbySectorInfo? m_sectorInfo;

    public LobbySectorInfo? SectorInfo => m_sectorInfo ? m_sectorInfo : null;

    public ELobbySectorType SectorType => type;

    protected static LobbyPlayerLifeObject? Hero => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>();
    protected static LobbyPlayerLifeObject? Spirit => VezPlayerManager.Instance.GetSpiritScript<LobbyPlayerLifeObject>();
    protected static LobbyPlayerLifeObject? Follower => VezPlayerManager.Instance.GetFollowerScript<LobbyPlayerLifeObject>();

    public override void OnExit() => SectorInfo?.SetActive(false);

    /// <summary>Makes its object, or none if there is no such template; the log says so then.</summary>
    protected LobbySectorInfo? LoadSectorObject(string path)
    {
        if (VezAssetBundleManager.Instantiate(path, parent.Transform)?.Get<LobbySectorInfo>() is { } made)
            return made;
        VezLogManager.Error("The lobby has no place {0}", path);
        return null;
    }

    /// <summary>Shows it as it is meant to be seen.</summary>
    protected void Show(LobbySectorInfo sector)
    {
        sector.SetActive(true);
        VezCameraManager.Instance.SetLobbySector(sector);
        SetEnvironment(sector);
        World.Current.Service<Drawing>().Sky = sector.SkyBoxMaterial;
        SetCharacterPosition(sector);
    }

    protected static void SetEnvironment(LobbySectorInfo sector)
    {
        var look = VezDataManager.Option.GameGraphic == GraphicOptionValue.Low ? sector.EnvLowOpt : sector.EnvHighOpt;
        if (VezObjectManager.Instance.World is not { } world || !world)
            return;
        if (world.GetBelow<Light>() is { } light)
        {
            (light.Color, light.Strength) = (look.directionalLightColor, look.directionalLightIntensity);
            light.Transform.LocalRotation = Angles.Rotation(sector.DirectionalLightRotate);
        }
        if (world.GetBelow<Fog>() is { } fog)
            (fog.Color, fog.Height, fog.Density, fog.Near, fog.Far) = (look.fogColor, look.fogHeight, look.fogDensity, look.fogStart, look.fogEnd);
    }

    static void SetCharacterPosition(LobbySectorInfo sector)
    {
        Hero?.SetLobbySector(sector);
        Spirit?.SetLobbySector(sector);
        Follower?.SetLobbySector(sector);
    }
}
