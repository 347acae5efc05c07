using System.Numerics;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Game.Stage;

namespace Game.UI.Lobby;

/// <summary>A place whose camera paints somebody into a screen, while the lobby's own camera rests.</summary>
public abstract class FsmLobbyStudio(LobbySectorFSM parent, ELobbySectorType type, string template) : FsmLobbyBase(parent, type)
{
    const string CameraTemplate = "Scene/UIHDROutputCamera";

    // Away from whoever has been left standing elsewhere.
    static readonly Vector3 place = new(50, 0, 0);

    protected override LobbySectorInfo? FindSector(object? oParam) =>
        oParam is CharacterViewContext ? LoadSectorObject(template) : null;

    protected virtual eViewType GetViewType(CharacterViewContext context) => context.ViewType;

    protected abstract void SetCharacterPosition(LobbySectorInfo sector, CharacterViewContext context);

    protected override void SetSectorProperties(LobbySectorInfo sector, object? oParam)
    {
        var context = (CharacterViewContext)oParam!;
        sector.Transform.Position = place;
        if (PrepareRenderTexture(context) is { } camera)
            LobbyCameraMovement.Place(camera, sector);
        if (VezCameraManager.Instance.LobbyCamera is { } main)
            main.Enabled = false;
        SetEnvironment(sector);
        SetCharacterPosition(sector, context);
    }

    /// <summary>The camera that all studios share.</summary>
    Camera? PrepareRenderTexture(CharacterViewContext context)
    {
        var output = VezCameraManager.Instance.UiHDROutput;
        if (!output)
            output = VezAssetBundleManager.Instantiate(CameraTemplate, Parent.Transform)?.GetBelow<UIHDROutput>(inactive: true);
        VezCameraManager.Instance.SetUIHdrCamera(output);
        if (!output)
            return null;
        output.GameObject.SetActive(true);
        output.Refresh(context.viewRT, SectorType, GetViewType(context));
        return output.Get<Camera>();
    }

    public override void OnExit()
    {
        base.OnExit();
        var output = VezCameraManager.Instance.UiHDROutput;
        if (output)
            output.GameObject.SetActive(false);
        if (VezCameraManager.Instance.LobbyCamera is { } main)
            main.Enabled = true;
    }
}
