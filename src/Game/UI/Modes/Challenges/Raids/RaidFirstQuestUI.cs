/*
 * Lists the missions of one raid level and fills a line for each. Open hands over the level's row,
 * OnShowPopup keeps it, and OnRefrashRaid draws from it again whenever the missions or their
 * rewards change.
 */
using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The missions of one level of a raid, whose row it is opened with.</summary>
public sealed class RaidFirstQuestUI : ChallengeScreen
{
    const uint ClaimLesson = 27060, NextLesson = 27070;

    [Content] List<RaidFirstQuestModule> m_listModule = [];

    RaidInfo raid = null!;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRaidFirstQuest;

    public static void Open(RaidInfo raid) =>
        Screens.ShowSubPopupUI<RaidFirstQuestUI>(PopupUIType.LobbyRaidFirstQuest, raid);

    protected override void OnShowPopup(object? obj)
    {
        raid = (RaidInfo)obj!;
        OnRefrashRaid();
    }

    protected override void OnHidePopup()
    {
        EndLesson(ClaimLesson);
        Tutorials.CheckStartTutorial(NextLesson, TutoTermsType.BUTTON_CLICK, "Button_Ok");
    }

    public override void OnShowRaidMissionReward(uint uRaidGroupId) => OnRefrashRaid();

    public override void OnRefrashRaid()
    {
        // A mission without a table row is dropped here, so the counts and line positions below
        // rest on known missions alone.
        var missions = MyHero.GetRaidMissionList(raid.m_uRaidMissionTGIDRef)
            .Select(state => (State: state, Row: Tables.RaidMission.FindContext((uint)state.MissionId)!))
            .Where(one => one.Row != null).ToList();
        // ALL_CLEAR is left out so that it doesn't count itself.
        var others = missions.Count(one => one.State.IsCleared && one.Row.m_eRaidMission != RaidMission.ALL_CLEAR);
        foreach (var (i, line) in m_listModule.Index())
        {
            // Lines past the last mission are hidden: with 3 missions, the lines from index 3 on.
            line.Show(i < missions.Count);
            if (i < missions.Count)
                line.SetInfo(missions[i].State, missions[i].Row, others, (int)raid.m_uID);
        }
    }
}
