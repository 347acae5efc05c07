using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Net.Link;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using static Game.UI.Arena.eWorldBossLobbyState;

namespace Game.UI.Arena;

// The party. It is the server's list of members that leads into one, so a refusal leaves all as it was.
partial class WorldBossLobbyUI
{
    const uint ReallyLeave = 257020018, NoParty = 257020022;
    const uint StartOne = 257030004, JoinOne = 257030005, Leave = 257030018;
    const uint Invite = 257030020, QuickStart = 257030021, SetOut = 257030039;
    const float SecondsToSeeNewcomers = 2;

    [Content] ExtendedButton m_btnLeft, m_btnRight;

    /// <summary>The captain's first.</summary>
    [Content] List<WorldBossMatchingItem> worldBossMatchingItemList = [];

    [Content] GameObject m_objMachingPanel, m_objCountDown;
    [Content] Text m_txtCount;

    /// <summary>The way that the player has agreed to. Whoever else invites him meanwhile changes nothing about it.</summary>
    (ulong Party, uint Boss)? m_invitation;

    bool m_isLinked, m_isSettingOut;
    Routine? m_lock, m_count;

    static TCPPVPRequest? Link => VezNetworkManger.TCP_PVP;

    public eWorldBossLobbyState LobbyState
    {
        get;
        private set
        {
            field = value;
            SetButton();
        }
    }

    /// <summary>The player waits with a party: the way back leads out of that first.</summary>
    public bool IsGoToEnterState() => LobbyState is Create or QuickStartCaptain or JointParty;

    void SetButton()
    {
        m_lock?.Stop();
        m_btnLeft.SetActive(LobbyState is Enter or Create);
        m_btnRight.SetActive(LobbyState != StartGame);
        m_btnLeft.interactable = m_btnRight.interactable = m_isLinked;
        m_btnLeft.SetText(LobbyState == Enter ? StartOne : Invite);
        m_btnRight.SetText(LobbyState switch { Enter => JoinOne, Create => QuickStart, QuickStartCaptain => SetOut, _ => Leave });
        m_objMachingPanel.SetActive(LobbyState == QuickStartCaptain && !Boss.IsPartyFull);
        m_objInviteToggle.SetActive(LobbyState != StartGame);
        if (LobbyState != StartGame)
        {
            m_count?.Stop();
            m_objCountDown.SetActive(false);
        }
        ShowTitleBar(LobbyState != Enter);
        SetActiveDifficultyObject();
        List<PVPOtherHero> members = LobbyState == Enter ? [Boss.DescribeOwnHero()] : [.. Boss.Members];
        foreach (var (i, place) in worldBossMatchingItemList.Index())
            place.SetInfo(members.ElementAtOrDefault(i), isLookedFor: LobbyState == QuickStartCaptain);
    }

    // ---- What the player does

    public void OnUiclickLeft()
    {
        if (LobbyState == Enter)
            OnUiclickCreate();
        else
            OnUiclickInvite();
    }

    public void OnUiclickRight()
    {
        switch (LobbyState)
        {
            case Enter:
                OnUiclickJoin();
                break;
            case Create:
                OnUiclickQuickStart();
                break;
            case QuickStartCaptain:
                OnUiclickEnterGame();
                break;
            case JointParty:
                OnUiclickLeave();
                break;
        }
    }

    static void OnUiclickCreate()
    {
        if (HasTicket() && Chosen is { } row)
            Link?.ReqTcpCreateParty((int)row.m_uID);
    }

    static void OnUiclickInvite() => Bus?.ShowHighPopupUI(PopupUIType.WorldBossInvite);

    static void OnUiclickJoin()
    {
        if (HasTicket() && Chosen is { } row)
            MessagePopupExtension.ConfirmDlg(WorldBossWords.AskToJoin(row), () => Link?.ReqTcpFindParty((int)row.m_uID), null);
    }

    void OnUiclickQuickStart()
    {
        LobbyState = QuickStartCaptain;
        m_lock = StartRoutine(LockRightButton()); // from now on it sets out, and a double click doesn't mean that
        Link?.ReqTcpAllowParticipateParty();
    }

    static void OnUiclickEnterGame()
    {
        VezSoundManager.Instance.PlayUISound("button_play");
        Link?.ReqStartWorldBoss();
    }

    static bool HasTicket()
    {
        if (MyHero.worldBossTicket < 1)
            MessagePopupExtension.SystemDlg(Texts.NoBossTickets);
        return MyHero.worldBossTicket >= 1;
    }

    public void OnUiclickLeave() => MessagePopupExtension.ConfirmDlg(ReallyLeave, GoToEnterState, null);

    /// <summary>Leaves the party, also one that counts down already, but not one that is on its way.</summary>
    public void GoToEnterState()
    {
        if (LobbyState == Enter || m_isSettingOut)
            return;
        Link?.ReqTcpLeaveParty();
        Boss.ClearWorldBossData();
        Bus?.OnLeaveWorldBossParty();
        FollowTheHour();
        LobbyState = Enter;
    }

    public override void OnInputEscape()
    {
        if (Screens.GetActivePopup() != GetPopupUIType())
            return;
        if (LobbyState is Create or QuickStartCaptain)
            GoToEnterState();
        else
            Screens.GetPopupTitleInfoUI()?.OnClickHidePopupUI();
    }

    // ---- What the server says

    public override void OnResPvpLogin()
    {
        Bus?.LockUI(false, true, true, false);
        m_isLinked = true;
        SetButton();
        if (m_invitation is not var (party, boss))
            return;
        Boss.partyId = party;
        Link?.ReqTcpJoinParty((int)boss, party);
    }

    public override void OnRequestFindParty(bool IsFindFail)
    {
        if (IsFindFail)
            MessagePopupExtension.ConfirmDlg(NoParty, OnUiclickCreate, null);
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgTcppvpJoinParty)
            m_invitation = null;
        if (id == MsgID.MsgTcppvpAllowParticipateParty && LobbyState == QuickStartCaptain)
            LobbyState = Create;
        if (code == ErrorCode.TcpErrorPartyErrorOpenScenarioLow
            && Chosen is { } row
            && WorldBossWords.WhyNot(row) is { } reason)
            MessagePopupExtension.SystemDlg(reason, 2);
    }

    public override void OnJoinWorldBossParty()
    {
        if (m_invitation is var (_, boss) && Tables.WorldBoss.FindContext(boss) is { } row)
            Choose(row);
        m_invitation = null;
        LobbyState = LobbyState switch
        {
            StartGame => StartGame,
            _ when !Boss.IsMyCharacterCaptain() => JointParty,
            QuickStartCaptain => QuickStartCaptain,
            _ => Create,
        };
        if (Boss.IsPlayerIn && Boss.Members.Count > 1)
            m_lock = StartRoutine(LockRightButton());
    }

    IEnumerator LockRightButton()
    {
        m_btnRight.interactable = false;
        yield return Wait.Seconds(SecondsToSeeNewcomers);
        m_btnRight.interactable = true;
        Boss.IsPlayerIn = false;
    }

    public override void ResStartWorldBoss() => LobbyState = StartGame;

    /// <param name="Sec">Milliseconds.</param>
    public override void OnShowMatchingCount(int Sec)
    {
        if (LobbyState != StartGame)
            return; // the player has left at the last moment
        m_count?.Stop();
        m_count = StartRoutine(Count(Sec / 1000));
    }

    IEnumerator Count(int from)
    {
        for (var left = from; left > 0; left--)
        {
            m_txtCount.Value = left.ToString();
            m_objCountDown.Replay();
            yield return Wait.Seconds(1);
        }
        m_objCountDown.SetActive(false);
    }

    public override void OnMatchComplate()
    {
        if (LobbyState != StartGame)
            return;
        m_isSettingOut = true;
        Now.SetGamePlayInfo(ContentType.WORLDBOSS, null);
        VezSceneManager.Instance.LoadScene(SceneType.WorldBossScene, 0);
    }
}
