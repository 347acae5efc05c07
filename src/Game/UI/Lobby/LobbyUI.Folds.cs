using Engine.Animation;
using Engine.Core;
using Game.Model;
using Game.UI.Account;

namespace Game.UI.Lobby;

// Buttons that fold out.
partial class LobbyUI
{
    const string State = "state", StoreIsOpen = "Center_Open";
    const float HalfWay = 0.5f;

    // What the row at the bottom is told to do.
    const int MoveRight = 2, MoveLeft = 3;

    [Content] StatePlayer m_aBottomButtonGroupAnimator, m_GoogleButtonAnimator, m_AppleButtonAnimator;
    [Content] Transform m_tAnimationTransfom;

    // ---- The row at the bottom

    bool IsBottomOpen => m_aBottomButtonGroupAnimator[State] == MoveRight;

    public void OnUIClickBottomGroupAnimation()
    {
        if (!m_aBottomButtonGroupAnimator.Enabled || m_aBottomButtonGroupAnimator.NormalizedTime <= HalfWay)
            return;
        FoldBottom(!IsBottomOpen);
        Now.IsOpendLobbyBottomMenu = IsBottomOpen;
    }

    /// <summary>For this visit only: the player's own choice is kept for the next.</summary>
    public void OpenLobbyBottomMenu() => FoldBottom(true);

    public override void OnOpenLobbyBottomMenu() => OpenLobbyBottomMenu();

    /// <summary>The tutorial holds the row still while it points at a button there.</summary>
    public override void OnActiveLobbyBottomGroupAnimator(bool bActive)
    {
        if (m_aBottomButtonGroupAnimator.Enabled == bActive)
            return;
        var state = m_aBottomButtonGroupAnimator.Current;
        m_aBottomButtonGroupAnimator.Enabled = bActive;
        if (bActive)
            m_aBottomButtonGroupAnimator.Play(state, 1);
    }

    void FoldBottom(bool open)
    {
        m_aBottomButtonGroupAnimator[State] = open ? MoveRight : MoveLeft;
        m_tAnimationTransfom.LocalAngles = new(0, 0, open ? 180 : 0);
    }

    // ---- Achievements and ranks in a phone's store

    /// <summary>Only whoever has signed in with a store has any.</summary>
    public void OnActiveAchieveAndLeaderBoardButton()
    {
        m_GoogleButtonAnimator.GameObject.SetActive(VezGameServicesManager.HasBoards);
        m_AppleButtonAnimator.GameObject.SetActive(VezLoginManager.Instance.LoginType == LoginType.GameCenter);
    }

    public void ToggleGoogleButton(bool IsOpen) => FoldOut.Set(m_GoogleButtonAnimator, StoreIsOpen, IsOpen);
    public void ToggleAppleButton(bool IsOpen) => FoldOut.Set(m_AppleButtonAnimator, StoreIsOpen, IsOpen);
    public void OnClickGoogleButton() => FoldOut.Flip(m_GoogleButtonAnimator, StoreIsOpen);
    public void OnClickAppleButton() => FoldOut.Flip(m_AppleButtonAnimator, StoreIsOpen);
    public void OnClickAchieve() => VezGameServicesManager.Instance.ShowAchieveBoard();
    public void OnClickLeaderBoard() => VezGameServicesManager.Instance.ShowLeaderBoard();
}
