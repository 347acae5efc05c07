/*
 * Turns a quest or an achievement into the row that ClaimItem shows, and sends the claim for its
 * reward. SetInfo keeps the mission for the clicks that follow. Besides the rows of a list,
 * QuestPanelModule has one such item of its own, filled without a receiver.
 */
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.LobbyModeType;

namespace Game.UI.Lobby;

/// <summary>A quest or an achievement.</summary>
public sealed class MissionScrollItem : ClaimItem
{
    IMissionEntity? m_scrollData;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        // A null ends here as well, and the item keeps its former mission. QuestPanelModule hides
        // the item in that case.
        if (data is not IMissionEntity mission)
            return;
        m_scrollData = mission;
        var title = MissionText.ComposeStringFromTemplate(mission, mission.NameStringId);
        var text = MissionText.ComposeStringFromTemplate(mission, mission.DescStringId);
        Show(new(title, text, mission.IconPath, mission.CurrentValue, mission.MaxValue, mission.IsComplete, mission.RewardInfo));
    }

    protected override void Take()
    {
        // The two kinds are claimed by different numbers: an achievement by its ServerIdx, a quest
        // by its TemplateId.
        if (m_scrollData!.Tab == MissionData.TabType.Achieve)
            Web?.ReqCompleteAchieve(m_scrollData.ServerIdx);
        else
            Web?.ReqCompleteQuest(m_scrollData.TemplateId);
    }

    /// <summary>
    /// Leads to where the mission is done. Its button is out of use: the lobby's list of the day does that.
    /// </summary>
    public void OnClickShortcut()
    {
        // The popup closes in any case, even if there is no bus or the shortcut is none of those
        // below.
        Screens.HidePopupUI(PopupUIType.LobbyMissionPopupUI);
        if (Bus is not { } bus)
            return;
        // The words must match exactly, capitals included. A null or an unknown one leads nowhere.
        switch (m_scrollData?.Shortcut)
        {
            case "DAILYINVASION": bus.GotoLobbyUI(MODE_INVASION); break;
            case "STORY": bus.GotoLobbyUI(MODE_STORY); break;
            case "PVP": bus.GotoLobbyUI(MODE_PVP); break;
            case "FOLLOWER": bus.GotoLobbyUI(MODE_FOLLOWER); break;
            case "SHOP" or "TIME_SHOP": bus.GotoLobbyUI(MODE_SHOP); break;
            case "QUEST" or "ACHIEVE": bus.GotoLobbyUI(MODE_MISSON); break;
            case "ZARN": bus.GotoLobbyUI(MODE_ZARN_ENTERANCE); break;
            case "ZARN_NORMAL": OpenZarn(ZarnCategory.FIRST); break;
            case "ZARN_EXPERT": OpenZarn(ZarnCategory.SECOND); break;
            case "ZARN_MASTER": OpenZarn(ZarnCategory.THIRD); break;
            // The four words are not told apart: each opens the challenges and then the raids.
            case "RAID" or "RAID_IFRIT" or "RAID_HIDDEN" or "RAID_GRIMREAPER":
                bus.ShowPopupUI(PopupUIType.LobbyChallengeUI);
                bus.ShowPopupUI(PopupUIType.RaidUI);
                break;
        }

        void OpenZarn(ZarnCategory category)
        {
            // The lobby is sent to the entrance first, and only then is the popup opened at the
            // category.
            bus.GotoLobbyUI(MODE_ZARN_ENTERANCE);
            ZarnLevelPopupUI.Open(category);
        }
    }
}
