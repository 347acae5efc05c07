using System.Numerics;
using Engine.Graphics;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The studio for one alone: a hero, a partner, a follower or a spirit.</summary>
public sealed class FsmLobbyCharacterView(LobbySectorFSM parent)
    : FsmLobbyStudio(parent, ELobbySectorType.CharacterView, "Lobby/CharacterView")
{
    /// <summary>How far above the pedestal somebody hovers at most.</summary>
    const float Highest = 0.4f;

    LobbyPlayerLifeObject? m_viewCharacter;

    protected override void SetCharacterPosition(LobbySectorInfo sector, CharacterViewContext context)
    {
        m_viewCharacter = GetCharacter(context.characterIdx, context.m_bPlayer);
        foreach (var other in (ReadOnlySpan<LobbyPlayerLifeObject?>)[Hero, Spirit, Follower])
            if (other != m_viewCharacter)
                Hide(other);
        if (!m_viewCharacter)
            return;
        m_viewCharacter.GameObject.SetActive(true);
        m_viewCharacter.SetLobbySector(sector);
        ComeDown(m_viewCharacter);
        // The camera gives way instead of the model, whose feet stay on the floor.
        if (VezCameraManager.Instance.UiHDROutput is { } output)
            output.Transform.Position -= new Vector3(m_viewCharacter.ViewOffset, 0);
        // A wish only: who has just been called finishes its entrance.
        m_viewCharacter.SetFsmInputMsg(PoseForScreen(), null);
    }

    /// <summary>Another model of the same one stands there now.</summary>
    public void Replace(LobbyPlayerLifeObject made)
    {
        m_viewCharacter = made;
        ComeDown(made);
    }

    static eLobbyPlayerFsm PoseForScreen()
    {
        if (Screens.FindActivePopupUI(PopupUIType.LobbyFollowerPopupUI))
            return eLobbyPlayerFsm.Event1;
        return Screens.FindActivePopupUI(PopupUIType.LobbyPossessionPopupUI)
            ? eLobbyPlayerFsm.BIdle
            : eLobbyPlayerFsm.NIdle;
    }

    /// <summary>Who flies beside a hero's head comes down to the pedestal.</summary>
    static void ComeDown(LobbyPlayerLifeObject model)
    {
        var lowest = model.GameObject.GetAllBelow<SkinnedMeshRenderer>()
            .Min(part => part.Mesh ? part.Mesh.Bounds.Moved(part.Transform.ToWorld).Lowest.Y : (float?)null);
        model.Transform.Position -= Vector3.UnitY * Math.Max(0, (lowest ?? 0) - model.Transform.Position.Y - Highest);
    }

    static LobbyPlayerLifeObject? GetCharacter(long idx, bool player)
    {
        var found = player ? Actors.GetPlayer(idx) : null;
        return (found ?? Actors.GetFollower(idx))?.Get<LobbyPlayerLifeObject>();
    }

    public override void OnExit()
    {
        base.OnExit();
        // The next place brings back its own; anybody else would be left standing beside the road.
        if (m_viewCharacter)
            Hide(m_viewCharacter);
    }
}
