using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A door of the challenges. Its dot looks after itself.</summary>
[Record]
public sealed class ChallengeScroll
{
    [Content] ExtendedButton m_btnChallenge = null!;
    [Content] GameObject m_goLock = null!;
    [Content] Text m_txtClearTerms = null!;
    [Content] public HotTimeIconUIModule m_hotTimeIconModule = new();

    /// <param name="zarnStage">What opens it.</param>
    public void SetInfo(uint zarnStage)
    {
        var isOpen = MyHero.ZarnStageInfoMap.ContainsKey((int)zarnStage);
        m_btnChallenge.interactable = isOpen;
        m_goLock.SetActive(!isOpen);
        m_txtClearTerms.Value = WorldPopupUI.LockText(zarnStage);
        m_hotTimeIconModule.OnEnter();
    }
}

/// <summary>The doors to the raids, the rifts and the towers.</summary>
public sealed class ChallengePopupUI : ChallengeScreen
{
    const uint Title = 200020009, FirstRaid = 101, RaidLesson = 27020, CardLesson = 27030;

    /// <summary>In that order.</summary>
    [Content] List<ChallengeScroll> m_scrolls = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyChallengeUI;

    protected override void OnShowPopup(object? obj)
    {
        var firstRift = (uint)VezDataManager.NetData.GetToday() * 100 + 1;
        m_scrolls[0].SetInfo(Tables.RaidTemplate.FindContext(FirstRaid, true)!.m_uOpenZarnTIDRef);
        m_scrolls[1].SetInfo(Tables.DailyInvasion.FindContext(firstRift, true)!.m_uOpenZarnTIDRef);
        m_scrolls[2].SetInfo(ChallengeRules.OpensTowers);
        ShowTitle(Title);
    }

    /// <summary>It steps aside for the room of a raid, and hears of no hot times meanwhile.</summary>
    public void SetCovered(bool isCovered)
    {
        GameObject.SetActive(m_bEnabled && !isCovered);
        m_scrolls.ForEach(door => door.m_hotTimeIconModule.OnRefresh());
    }

    public void OnClickRaid()
    {
        Bus?.ShowPopupUI(PopupUIType.RaidUI);
        EndLesson(RaidLesson);
        Tutorials.CheckStartTutorial(CardLesson, TutoTermsType.BUTTON_CLICK, "Btn_1");
    }

    public void OnClickDaily() => Bus?.ShowPopupUI(PopupUIType.LobbyDailyDungeonUI);

    public void OnClickInfinity() => Web?.ReqInfiniteTowerInfo();

    public override void OnHotTimeStart(HotTimeEvent ev) =>
        m_scrolls.ForEach(door => door.m_hotTimeIconModule.OnHotTimeStart(ev));

    public override void OnHotTimeEnd(HotTimeEvent ev) =>
        m_scrolls.ForEach(door => door.m_hotTimeIconModule.OnHotTimeEnd(ev));
}
