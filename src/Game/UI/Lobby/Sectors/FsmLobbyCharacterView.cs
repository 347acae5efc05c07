using System.Numerics;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>
/// A studio whose camera paints somebody into a screen, while the lobby's own camera rests: one alone, or the hero with its
/// partner.
/// </summary>
public sealed class FsmLobbyCharacterView(LobbySectorFSM parent, ELobbySectorType type) : FsmLobbyBase(parent, type)
{
    const string CameraTemplate = "Scene/UIHDROutputCamera";

    // Away from the way, which goes on there.
    static readonly Vector3 place = new(50, 0, 0);

    readonly LobbySectorFSM parent = parent;
    LobbyPlayerLifeObject? m_viewCharacter;

    bool IsAlone => SectorType == ELobbySectorType.CharacterView;

    public override void OnEnter(object? oParam)
    {
        if (oParam is not CharacterViewContext context)
        {
            parent.GoToPreviousState();
            return;
        }
        if (SectorInfo == null)
            m_sectorInfo = LoadSectorObject(IsAlone ? "Lobby/CharacterView" : "Lobby/HeroInfoView");
        if (SectorInfo is not { } sector)
            return;
        sector.SetActive(true);
        sector.Transform.Position = place;
        SetEnvironment(sector);
        SetCharacters(sector, context);
        if (VezCameraManager.Instance.LobbyCamera is { } main)
            main.Enabled = false;
        if (PrepareRenderTexture(context) is { } camera)
            VezCameraManager.Place(camera, sector);
    }

    void SetCharacters(LobbySectorInfo sector, CharacterViewContext context)
    {
        if (!IsAlone)
        {
            foreach (var one in (ReadOnlySpan<LobbyPlayerLifeObject?>)[Hero, Spirit])
            {
                one?.GameObject.SetActive(true);
                one?.SetLobbySector(sector);
                one?.GoToState(eLobbyPlayerFsm.NIdle, null);
            }
            Follower?.GameObject.SetActive(false);
            return;
        }
        var players = VezPlayerManager.Instance;
        var seen = context.IsPlayer ? players.GetPlayer(context.Index) ?? players.GetFollower(context.Index) : players.GetFollower(context.Index);
        m_viewCharacter = seen?.Get<LobbyPlayerLifeObject>();
        Hero?.GameObject.SetActive(Hero == m_viewCharacter);
        Spirit?.GameObject.SetActive(Spirit == m_viewCharacter);
        if (!m_viewCharacter)
            return;
        m_viewCharacter.GameObject.SetActive(true);
        m_viewCharacter.SetLobbySector(sector);
        m_viewCharacter.SetFsmInputMsg(VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyFollowerPopupUI) ? eLobbyPlayerFsm.Event1
            : VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyPossessionPopupUI) ? eLobbyPlayerFsm.BIdle : eLobbyPlayerFsm.NIdle, null);
    }

    /// <summary>The camera that all studios share.</summary>
    Camera? PrepareRenderTexture(CharacterViewContext context)
    {
        var output = VezCameraManager.Instance.UiHDROutput;
        if (!output)
            output = VezAssetBundleManager.Instantiate(CameraTemplate, parent.Transform)?.GetBelow<UIHDROutput>(inactive: true);
        VezCameraManager.Instance.SetUIHdrCamera(output);
        if (!output)
            return null;
        output.GameObject.SetActive(true);
        output.Refresh(context.ViewRect, SectorType, IsAlone ? context.ViewType : eViewType.HoroLobby);
        return output.Get<Camera>();
    }

    public override void OnExit()
    {
        base.OnExit();
        if (VezCameraManager.Instance.UiHDROutput is var output && output)
            output.GameObject.SetActive(false);
        if (VezCameraManager.Instance.LobbyCamera is { } main)
            main.Enabled = true;
        VezPlayerManager.Instance.GetHeroObject()?.SetActive(true);
        VezPlayerManager.Instance.GetSpiritObject()?.SetActive(true);
    }
}
