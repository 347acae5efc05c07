/*
 * Shows one card for each raid group and swaps the cards for that raid's room when one is clicked.
 * A click fades the screen, and ShowRaidLobby then hides the list and opens RaidLobby, which calls
 * OnShowRaidList on closing to bring the cards back. OnRetryRaidStage goes to the room without a
 * fade.
 */
using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A card for each raid. It leads to the room before that raid, and is out of sight meanwhile.</summary>
public sealed class RaidPopupUI : ChallengeScreen
{
    const uint CardLesson = 27030, RoomLesson = 27031;
    const float FadeSeconds = 1;

    [Content] RaidListUI m_cListUI;

    public override PopupUIType GetPopupUIType() => PopupUIType.RaidUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Raids);
        OnShowRaidList();
    }

    /// <summary>
    /// The first level stands for its whole raid on the card, so each group needs at least one
    /// level.
    /// </summary>
    public override void OnShowRaidList() =>
        m_cListUI.SetInfo([.. MyHero.dicRaidGroupData.Values.Select(levels => levels[0])]);

    public override void OnClickRaidStage(uint uGroupID)
    {
        if (!MyHero.dicRaidGroupData.TryGetValue(uGroupID, out var levels))
        {
            VezLogManager.Debug("존재하지 않는 레이드 그룹 아이디 입니다. groupID : {0}", uGroupID);
            return;
        }
        EndLesson(CardLesson);
        AutoFade.Instance.Fade(FadeSeconds, () => ShowRaidLobby(levels), FadeSeconds);
    }

    /// <summary>Back to the raid that was played last, at its level.</summary>
    public override void OnRetryRaidStage()
    {
        if (Tables.RaidTemplate.FindContext(Now.SelectedRaidID) is not { } raid)
        {
            VezLogManager.Debug("존재하지 않는 레이드 그룹 아이디 입니다.");
            return;
        }
        ShowRaidLobby(MyHero.dicRaidGroupData[raid.m_uGroupID]);
        // The room opens at its last open level, so the level that was played has to be set after
        // that.
        Screens.FindPopupUI<RaidLobby>(PopupUIType.RaidLobby)?.SetRaidLevel(raid.m_eRaidLevel);
    }

    void ShowRaidLobby(List<RaidInfo> levels)
    {
        if (!m_bEnabled)
            return; // closed during the fade
        m_cListUI.Show(false);
        RaidLobby.Open(levels);
        Tutorials.CheckStartTutorial(RoomLesson, TutoTermsType.BUTTON_CLICK, "100");
        EndLesson(RoomLesson);
    }
}
