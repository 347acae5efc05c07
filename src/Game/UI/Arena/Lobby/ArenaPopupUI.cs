using System.Collections;
using Engine.Core;
using Game.App;
using Game.Net.Link;
using Game.Render;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The league of live duels, or that of teams. The play link is kept for as long as this is open.</summary>
public sealed class ArenaPopupUI : LeaguePopupUI
{
    const uint OpensIn = 255020024;
    const string ArenaSectorPath = "Lobby/ArenaMatchingSector";

    /// <summary>Lies over the match button outside the hours.</summary>
    [Content] ExtendedButton m_LimitButton;

    BattleType type = BattleType.SYNC_DUEL;
    int secondsShown;

    protected override BattleType battleType => type;
    protected override uint Title => type == BattleType.TEAM ? Texts.TeamArena : Texts.LiveDuel;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;

    public override PopupUIType GetPopupUIType() => PopupUIType.ArenaPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        type = obj is (int)BattleType.TEAM ? BattleType.TEAM : BattleType.SYNC_DUEL;
        base.OnShowPopup(obj);
        Now.EndMatch();
        secondsShown = -1;
        m_LimitButton.SetActive(!MyHero.SyncPvpInfo.ArenaOpen);
        m_LimitButton.interactable = false;
        if (Match.IsResultStateMatch)
            Screens.StartRoutine(WaitLoadingScene());
        Match.IsResultStateMatch = false;
    }

    IEnumerator WaitLoadingScene()
    {
        while (VezSceneManager.Instance.IsLoading)
            yield return Wait.Frame;
        yield return Wait.Seconds(1);
        if (this && m_bEnabled && !m_LimitButton.GameObject.ActiveSelf)
            OnStartMatch();
    }

    protected override void OnHidePopup()
    {
        TCPPVPRequest.Leave();
        Bus?.ChangeLobbySector(ELobbySectorType.LoopBG);
        base.OnHidePopup();
    }

    protected override void OnPhysicsStep()
    {
        if (type != BattleType.TEAM)
            return;
        var now = VezDataManager.NetData.ServerTime;
        m_LimitButton.SetActive(!MatchRules.IsOpen(type, now));
        var wait = MatchRules.UntilOpening(now);
        if (!m_LimitButton.GameObject.ActiveSelf || (int)wait.TotalSeconds == secondsShown)
            return;
        secondsShown = (int)wait.TotalSeconds;
        m_LimitButton.SetText(TemplateExtension.GetTextFormat(OpensIn, $"{wait.Hours:D2}", $"{wait.Minutes:D2}", $"{wait.Seconds:D2}"));
    }

    /// <summary>
    /// Asks for a match. Without a link it asks for the server's address, and the login that follows does the rest.
    /// </summary>
    protected override void StartMatch()
    {
        if (Now.PVP_MatchingState == MatchingState.Matching && Session.PVPGame.TCPConnected)
            return;
        Now.PVP_MatchingState = MatchingState.Matching;
        if (Session.PVPGame.TCPConnected)
            VezNetworkManger.TCP_PVP?.ReqTCPPVPMatching((int)type);
        else
            Web?.ReqGetPvpServerDns(0);
    }

    public override void OnMatchingSectorFadeChange()
    {
        VezEffectManager.Instance.StopDelayTimeEffect();
        Bus?.ChangeLobbySector(ELobbySectorType.ArenaMatching, ArenaSectorPath);
    }
}
