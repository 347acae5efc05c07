/*
 * Lists the daily quests that are still open, with a count of those done. The events only set
 * isChanged, and OnLateFrame then draws once, however many of them came in the frame. The button
 * folds the list while quests are open, and after that leads to the missions.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// What is left to do today, in the lobby. Its button folds the list away, and leads to the last reward when all is
/// done.
/// </summary>
public sealed class LobbyDailyMissionUI : UIEventMessageHandler
{
    [Content] Text m_txtCount;
    [Content] GameObject m_objClearMark, m_goList;
    [Content] List<LobbyDailyMissionScrollItem> m_items = [];

    bool isFolded, isChanged;

    static List<Quest> Quests => MyHero.GetQuestEntities(QuestDivision.DAILY);

    /// <summary>
    /// The QUEST_COMPLETE quest is for doing the others, so it is kept out of the list and of the
    /// count.
    /// </summary>
    static List<Quest> Open =>
        Quests.FindAll(quest => quest.QuestType != QuestType.QUEST_COMPLETE && !quest.IsComplete);

    protected override void OnConnect() => isChanged = true;

    protected override void OnLateFrame()
    {
        if (!isChanged)
            return;
        isChanged = false;
        var open = Open;
        var all = Quests.Count(quest => quest.QuestType != QuestType.QUEST_COMPLETE);
        // With 5 quests and 2 of them open, the numbers are 3 and 5.
        m_txtCount.SetTextFormat(Texts.OutOf, all - open.Count, all);
        m_objClearMark.SetActive(open.Count == 0);
        m_goList.SetActive(!isFolded && open.Count > 0);
        // Items beyond the open quests get null and hide. Quests beyond the items are counted but
        // not shown.
        foreach (var (i, item) in m_items.Index())
            item.SetInfo(open.ElementAtOrDefault(i));
    }

    public void OnUiClickDailyMission()
    {
        // With none open, only the QUEST_COMPLETE quest can be unfinished. Once that is complete
        // too, a click does nothing.
        if (Open.Count > 0)
        {
            isFolded = !isFolded;
            isChanged = true;
        }
        else if (Quests.Exists(quest => !quest.IsComplete))
            Bus?.GotoLobbyUI(LobbyModeType.MODE_MISSON);
    }

    public override void OnRefreshLobbyDailyMission() => isChanged = true;

    public override void OnResQuestRemainSec() => isChanged = true;

    public override void OnChangeActiveHero() => isChanged = true;

    protected override void OnReplaceText() => isChanged = true;
}
