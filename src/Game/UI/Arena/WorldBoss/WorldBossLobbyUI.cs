using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Net.Link;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

public enum eWorldBossLobbyState { Enter, Create, QuickStartCaptain, JointParty, StartGame }

/// <summary>
/// Where the player chooses how hard Erenos is to be, and gathers a party. The play link is up for as long as this is
/// shown.
/// </summary>
public sealed partial class WorldBossLobbyUI : UIPopup
{
    const uint Title = 257030003, NoMoreInvitations = 257020009;

    [Record]
    public sealed class DifficultyUi
    {
        public GameObject MainObject = null!, OnObject = null!, LockObject = null!;
        public Text txtWarPoint = null!;
    }

    /// <summary>The levels of difficulty, from the easiest on.</summary>
    [Content] List<DifficultyUi> difficultyList = [];

    [Content] Image m_imgBoss;
    [Content] Text m_txtBoss;
    [Content] ChattingTextLine m_chatTextLine;
    [Content] GameObject m_objInviteToggle, m_objBadge;
    [Content] Toggle m_toggleInvite;

    static WorldBossData Boss => VezDataManager.worldBossData;
    static WorldBossInfo? Chosen => Boss.currentSelectedBossInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossLobby;

    protected override void OnShowPopup(object? obj)
    {
        Boss.ClearWorldBossData();
        Boss.currentSelectedBossInfo = null;
        m_isLinked = false;
        m_isSettingOut = false;
        m_invitation = Boss.IsInvited ? (Boss.invitedPartyId, Boss.invitedWorldBossID) : null;
        Boss.IsInvited = false;
        ShowTitle(Title);
        Bus?.OnSetActiveMoneyType(MoneyType.WORLDBOSS_TICKET);
        m_toggleInvite.IsOn = MyHero.IsWorldBossInvite;
        FollowTheHour();
        LobbyState = eWorldBossLobbyState.Enter;
        OnChatting_Reflash();
        OnRefreshBadge();
        if (!Boss.IsCanEnterTimeState() || Chosen == null)
        {
            OnCloseWorldBossTime();
            return;
        }
        Now.PVP_MatchingState = MatchingState.WorldBoss;
        Web?.ReqRefreshGoods(MoneyType.WORLDBOSS_TICKET);
        Session.PVPGame.TcpClose(); // the arena may have left it open
        if (m_invitation != null)
            BaseTCPNet.ConnectGameServer(Boss.invitedServerPort, Boss.invitedServerDns, Boss.invitedServerKey);
        else
            Web?.ReqGetPvpServerDns(0);
    }

    /// <summary>Whatever hides it, nothing of a party stays behind; unless that is on its way to the fight.</summary>
    protected override void OnHidePopup()
    {
        if (m_isSettingOut)
            return;
        TCPPVPRequest.LeaveWorldBoss();
        Boss.ClearWorldBossData();
        ShowTitleBar(isInParty: false);
        Bus?.OnSetInactiveMoneyType();
        Bus?.ChangeLobbySector(ELobbySectorType.LoopBG);
    }

    static void ShowTitleBar(bool isInParty)
    {
        var bar = Screens.GetPopupTitleInfoUI();
        bar?.SetActiveTopRight(!isInParty, isInParty); // a notice would lead out of the party
        bar?.SetActiveTopWorldBossUi(isInParty);
    }

    public override void OnChatting_Reflash() => m_chatTextLine.OnRefresh();

    public override void OnRefreshBadge() =>
        m_objBadge.SetActive(Boss.IsGetWorldBossRankReward || Boss.IsGetWorldBossGuildReward);

    // ---- Which boss, and how hard: not at all, until the player says otherwise

    /// <summary>A party keeps the boss that it has come together for.</summary>
    public override void OnUpdateWorldBossTime()
    {
        if (LobbyState == eWorldBossLobbyState.Enter)
            FollowTheHour();
    }

    void FollowTheHour()
    {
        if (Boss.dicCurrentTimeBossInfo.GetValueOrDefault(WorldBossLevel.NORMAL) is { } row
            && row.m_eWorldBossType != Chosen?.m_eWorldBossType)
            Choose(row);
    }

    void Choose(WorldBossInfo row)
    {
        if (row.m_szLobbySector != Chosen?.m_szLobbySector)
            Bus?.ChangeLobbySector(ELobbySectorType.WorldBoss, row.m_szLobbySector);
        Boss.currentSelectedBossInfo = row;
        m_imgBoss.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(row.m_szBossImage);
        m_txtBoss.SetText(row.m_uTitleStringTIDRef);
        SetActiveDifficultyObject();
    }

    /// <summary>Shows the levels that can be chosen; in a party, only its own.</summary>
    void SetActiveDifficultyObject()
    {
        foreach (var (i, panel) in difficultyList.Index())
        {
            var level = WorldBossLevel.NORMAL + i;
            var row = Boss.dicCurrentTimeBossInfo.GetValueOrDefault(level);
            var isChosen = level == Chosen?.m_eWorldBossLevel;
            panel.MainObject.SetActive(row != null && (isChosen || LobbyState == eWorldBossLobbyState.Enter));
            panel.OnObject.SetActive(isChosen);
            panel.LockObject.SetActive(i > 0 && !Boss.IsCanEnterDifficulty(level, true));
            panel.txtWarPoint.SetTextFormat(WorldBossWords.Power, (row?.m_iBattlePowerLimit ?? 0).ToString("N0"));
        }
    }

    public void OnUiclickDifficulty(int level)
    {
        if (LobbyState != eWorldBossLobbyState.Enter
            || Boss.dicCurrentTimeBossInfo.GetValueOrDefault((WorldBossLevel)level) is not { } row)
            return;
        if (row.m_eWorldBossLevel != WorldBossLevel.NORMAL && WorldBossWords.WhyNot(row) is { } reason)
            MessagePopupExtension.SystemDlg(reason, 5);
        else
            Choose(row);
    }

    public override void OnCloseWorldBossTime()
    {
        if (LobbyState == eWorldBossLobbyState.StartGame)
            return;
        GoToEnterState();
        MessagePopupExtension.ConfirmDlg(Texts.ErenosIsAway, Screens.HideAllPopupUI);
    }

    // ---- What there is beside the party

    public void OnSwitchInvite(bool isOn)
    {
        if (isOn == MyHero.IsWorldBossInvite)
            return;
        Web?.ReqWorldBossInviteOn(isOn);
        if (!isOn)
            MessagePopupExtension.SystemDlg(NoMoreInvitations);
    }

    public void OnUiclickRank() => Bus?.ShowHighPopupUI(PopupUIType.WorldBossRanking);

    public void OnUiclickReward()
    {
        if (Chosen is { } row)
            WorldBossClearRewardUI.Open(row);
    }

    public void OnUiclickChat() => Bus?.ShowHighPopupUI(PopupUIType.ChattingPopupUI);
}
