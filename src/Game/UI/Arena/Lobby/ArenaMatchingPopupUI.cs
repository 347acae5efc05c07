using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Waits for the others, shows them when they are there, and counts down to the match.</summary>
public sealed class ArenaMatchingPopupUI : UIPopup
{
    const uint Looking = 255070003, Found = 255070004, StopLooking = 255070007;
    const float SecondsToOffer = 300, LongestCount = 5500;

    [Content] Text m_MatchingInfoText, m_CountNumber;
    [Content] GameObject m_CountObject;

    /// <summary>The player, the mate, and two opponents.</summary>
    [Content] List<FighterCard> MatchPlayerList = [];

    float m_NoMatchingTime;
    bool m_IsStartCount;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static PopupTitleInfoUI? TitleBar => Screens.GetPopupTitleInfoUI();

    /// <summary>All are there: who leaves the league now has given the match up.</summary>
    public static bool IsRoomFull => Screens.FindActivePopupUI(PopupUIType.ArenaMatchingUI) && Match.IsMatchingComplete();

    public override PopupUIType GetPopupUIType() => PopupUIType.ArenaMatchingUI;

    protected override CanvasGroupType Hides => CanvasGroupType.Dynamic;

    protected override void OnShowPopup(object? obj)
    {
        m_NoMatchingTime = 0;
        m_IsStartCount = false;
        Match.PVP_TimeState = ArenaTimeState.MatchingTime;
        TitleBar?.SetActiveTopRight(false, false);
        TitleBar?.AddBackButtonEvent(OnMatchingCancelEvent);
        m_MatchingInfoText.SetText(Looking);
        m_CountObject.SetActive(false);
        foreach (var (i, card) in MatchPlayerList.Index())
        {
            card.Show(i % 2 == 0 || MyHero.currentBattleType == BattleType.TEAM);
            card.SetInfo(i == 0 ? FighterCard.Own(MyHero.SyncPvpInfo) : null);
        }
    }

    protected override void OnHidePopup()
    {
        TitleBar?.SetActiveTopRight(true, false);
        TitleBar?.ReSetBackButton();
    }

    protected override void OnFrame()
    {
        if (m_IsStartCount || (m_NoMatchingTime += Time.Delta) <= SecondsToOffer)
            return;
        m_NoMatchingTime = 0;
        MessagePopupExtension.ConfirmDlg(StopLooking, OnMatchingCancelEvent, null);
    }

    /// <summary>The server's answer closes this. Once the room is full, there is no way back.</summary>
    public void OnMatchingCancelEvent()
    {
        if (Match.IsMatchingComplete())
            return;
        VezNetworkManger.TCP_PVP?.ReqTcpPvpMatchCancel();
        TitleBar?.SetTitleArena();
    }

    public void OnUIClickChat() => Bus?.ShowHighPopupUI(PopupUIType.ChattingPopupUI);

    public override void OnChangeMatchingState()
    {
        var enemies = Match.GetEnemyHeroLoadingInfoList();
        MatchPlayerList[1].SetInfo(Match.GetOtherHeroLoadingInfo(Match.GetMyTeamHeroIdx()));
        MatchPlayerList[2].SetInfo(enemies.ElementAtOrDefault(0));
        MatchPlayerList[3].SetInfo(enemies.ElementAtOrDefault(1));
        FighterCard.SetValidTopRankCheck(MatchPlayerList);
    }

    public override void OnWaitForCreateCharacter()
    {
        StopRoutines();
        StartRoutine(WaitForCharacterLoad());
    }

    static IEnumerator WaitForCharacterLoad()
    {
        while (Match.LoadCharacterCount < Match.Members.Count)
            yield return Wait.Frame;
        VezNetworkManger.TCP_PVP?.ReqTcpPVPMatchingResorceLoadEnd(Match.eBattleType);
        Actors.AllLobbyPlayerChangeFsm(eLobbyPlayerFsm.Matching);
    }

    public override void OnShowMatchingCount(int Sec) => m_MatchingInfoText.SetText(Found);

    /// <param name="sec">Milliseconds.</param>
    public override void SetArenaPvPMatchRemainSce(int sec)
    {
        m_IsStartCount |= sec <= LongestCount;
        var number = Math.Min(sec / 1000, 5).ToString();
        if (!m_IsStartCount || sec < 1000)
            m_CountObject.SetActive(false);
        else if (!m_CountObject.ActiveSelf || m_CountNumber.Value != number)
            m_CountObject.Replay();
        m_CountNumber.Value = number;
    }

    public override void OnMatchComplate() => VezSceneManager.Instance.LoadScene(SceneType.ArenaScene, 0);
}
