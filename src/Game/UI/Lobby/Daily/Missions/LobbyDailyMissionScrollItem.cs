/*
 * Shows one daily quest in the lobby and leads the player on when it is clicked.
 * LobbyDailyMissionUI hands it a quest through SetInfo, which GotoMissionStage later reads. A
 * waiting reward leads to the missions; otherwise PlaceOf names the mode for the quest's type and
 * tells whether the hero may enter it yet.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.LobbyModeType;

namespace Game.UI.Lobby;

/// <summary>A quest of today in the lobby. It leads to where it is done, or to its reward.</summary>
public sealed class LobbyDailyMissionScrollItem : Component
{
    const uint NotOpenYet = 200020135, FirstRaid = 101, Duels = 1;

    [Content] Image m_imgMission;
    [Content] GameObject m_imgReward;
    [Content] Text m_txtTitle, m_txtDesc;

    Quest? m_cMission;

    /// <param name="quest">None hides it.</param>
    public void SetInfo(Quest? quest)
    {
        m_cMission = quest;
        GameObject.SetActive(quest != null);
        if (quest == null)
            return;
        CommonUtil.SetIcon(quest.IconPath, m_imgMission);
        m_txtTitle.Value = MissionText.ComposeStringFromTemplate(quest, quest.NameStringId);
        m_txtDesc.Value = MissionText.ComposeStringFromTemplate(quest, quest.DescStringId);
        m_imgReward.SetActive(quest.CurrentState == MissionData.State.RewardAcceptable);
    }

    public void GotoMissionStage()
    {
        // The reward is looked at first, so a mode that is still closed cannot keep the player
        // from it.
        var (mode, isOpen) = m_cMission!.CurrentState == MissionData.State.RewardAcceptable
            ? (MODE_MISSON, true)
            : PlaceOf(m_cMission.QuestType);
        if (isOpen)
            Bus?.GotoLobbyUI(mode);
        else
            MessagePopupExtension.SystemDlg(NotOpenYet);
    }

    /// <summary>
    /// Modes that hang on progress bring their own test, and the others are open. A type without a
    /// case leads to the missions. If a table has no such row, the stage is null and the mode
    /// counts as closed.
    /// </summary>
    static (LobbyModeType Mode, bool IsOpen) PlaceOf(QuestType type) => type switch
    {
        QuestType.ZARN_COMPLETE => (MODE_ZARN_ENTERANCE, IsZarnOpen()),
        QuestType.RAID_COMPLETE =>
            (MODE_RAID_SELECT, IsCleared(Tables.RaidTemplate.FindContext(FirstRaid)?.m_uOpenZarnTIDRef)),
        QuestType.DAILYINVASION_COMPLETE =>
            (MODE_INVASION, IsCleared(Tables.DailyInvasion.FindContext(FirstRiftOfToday)?.m_uOpenZarnTIDRef)),
        QuestType.PVP_COMPLETE or QuestType.BATTLE_TEAM_COMPLETE =>
            (MODE_ARENA, IsCleared(Tables.Battle.FindContext(Duels)?.m_uOpenZarnTIDRef)),
        QuestType.STORY_COMPLETE => (MODE_STORY, true),
        QuestType.EQUIP_ENCHANT or QuestType.EQUIP_BREAK or QuestType.EQUIP_SELL => (MODE_LOBBYHEROINFO, true),
        QuestType.GOLD_USE or QuestType.CASH_USE or QuestType.STAMINA_BUY => (MODE_SHOP, true),
        _ => (MODE_MISSON, true),
    };

    /// <summary>
    /// Rows are numbered by day: a GetToday of 3 gives 301.
    /// </summary>
    static uint FirstRiftOfToday => (uint)VezDataManager.NetData.GetToday() * 100 + 1;

    /// <summary>
    /// The scenario must lie before the pending one: if 5 is needed, a pending 5 is still closed
    /// and 6 is open. Without any category it is closed.
    /// </summary>
    static bool IsZarnOpen() => Tables.Zarn.GetZarnCategoryInfo() is [var first, ..]
        && first.m_uOpenScenarioTIDRef < MyHero.PendingScenarioID;

    /// <summary>
    /// Having a state at all is enough, whatever that state is.
    /// </summary>
    static bool IsCleared(uint? zarnStage) => zarnStage is { } id && MyHero.GetZarnStageState(id) != null;
}
