using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Render;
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

    /// <summary>The world takes over the light and the air of the place, for every quality.</summary>
    protected static void SetEnvironment(LobbySectorInfo sector)
    {
        if (VezRendererManager.Instance.Environment is not { GraphicOption: { } levels })
            return;
        sector.EnvHighOpt.CopyTo(levels.HighGraphicOption);
        sector.EnvLowOpt.CopyTo(levels.LowGraphicOption);
        if (GraphicOptionSetting.GetCurrentDirectionalLight() is { } light)
            light.Transform.LocalRotation = Angles.Rotation(sector.DirectionalLightRotate);
        VezRendererManager.Instance.RefreshEnvironment();
    }

    static void SetCharacterPosition(LobbySectorInfo sector)
    {
        Hero?.SetLobbySector(sector);
        Spirit?.SetLobbySector(sector);
        Follower?.SetLobbySector(sector);
    }
}
