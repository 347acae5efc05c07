/*
 * Fills one line of a raid's mission list from the hero's progress and the mission's table row,
 * and asks the server for the reward when its button is clicked. SetInfo has to run first, since
 * it stores the two ids that the click sends.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The line of one mission of a raid.</summary>
public sealed class RaidFirstQuestModule : Component
{
    const uint Receive = 200010019, Done = 252020014;

    [Content] RewardItem m_rewardItem;
    [Content] Text m_txtTitle;
    [Content] RaidGauge m_cClearProgress = new();
    [Content] GameObject m_goComplateBoard;
    [Content] ExtendedButton m_btnCurrentState;

    int m_iRaidID, m_iMissionID;

    /// <param name="others">How many of the other missions are done.</param>
    public void SetInfo(ContentsMission mission, RaidMissionInfo row, int others, int raidID)
    {
        m_iRaidID = raidID;
        m_iMissionID = mission.MissionId;
        m_txtTitle.SetTextFormat(row.m_uDescStringTIDRef, row.m_iMissionValue);
        m_rewardItem.SetInfo(new(row.KindOfReward(), row.m_uRewardTIDRef, row.m_iRewardValue), true);
        // ALL_CLEAR counts the other missions, so with 2 of them done and a value of 3 it reads
        // 2/3. Another mission is simply done or not, 1/1 or 0/1, whatever its value.
        if (row.m_eRaidMission == RaidMission.ALL_CLEAR)
            m_cClearProgress.Show(others, row.m_iMissionValue);
        else
            m_cClearProgress.Show(mission.IsCleared ? 1 : 0, 1);
        m_goComplateBoard.SetActive(mission.IsRewardDone);
        m_btnCurrentState.interactable = mission is { IsCleared: true, IsRewardDone: false };
        // IsRewardDone is tested first because a claimed mission is cleared as well and would
        // otherwise still offer its reward.
        m_btnCurrentState.SetText(mission switch
        {
            { IsRewardDone: true } => Done,
            { IsCleared: true } => Receive,
            _ => Texts.UnderWay,
        });
    }

    public void OnClickMissionReward() => Web?.ReqRaidMissionReward(m_iMissionID, m_iRaidID);
}
