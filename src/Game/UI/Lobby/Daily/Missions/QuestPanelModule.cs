/*
 * Shows the quests of the division that belongs to m_tabType, which Enter sets. The QUEST_COMPLETE
 * quest is taken out of the list and shown in an item of its own. The time left is checked each
 * frame, but written only when its minutes change or after a Refresh.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The quests of a day, a week or a month, the one for doing all the others, and the time until they begin anew.
/// </summary>
public sealed class QuestPanelModule : MissionPanelBase
{
    const uint TimeLeft = 205010010;

    [Content] MissionScrollItem m_divisionCompleteItem;
    [Content] Text m_textResetTime;

    int shownMinutes;

    QuestDivision Division => MissionData.FindQuestDivision(m_tabType);

    Quest? DivisionEntity =>
        MyHero.GetQuestEntities(Division).Find(quest => quest.QuestType == QuestType.QUEST_COMPLETE);

    public override void Refresh()
    {
        base.Refresh();
        SetDivisionItem(DivisionEntity);
        // The minutes are never below 0, so -1 makes ShowTime write even if another division has
        // just as many left.
        shownMinutes = -1;
        ShowTime();
    }

    void SetDivisionItem(Quest? entity)
    {
        // A division without such a quest hides the item; SetInfo then passes over the null.
        m_divisionCompleteItem.Show(entity != null);
        m_divisionCompleteItem.SetInfo(entity, null);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowTime();
    }

    protected override IEnumerable<IMissionEntity> GetScrollDataHandler() =>
        MyHero.GetQuestEntities(Division).Where(quest => quest != DivisionEntity);

    void ShowTime()
    {
        // Time that has run out stays at 0 until new times come. 176520 seconds are 2942 minutes,
        // shown as 2 days, 1 hour and 2 minutes.
        var left = TimeSpan.FromSeconds(Math.Clamp(MyHero.GetQuestSecondsLeft(Division), 0, int.MaxValue));
        if ((int)left.TotalMinutes == shownMinutes)
            return;
        shownMinutes = (int)left.TotalMinutes;
        m_textResetTime.SetTextFormat(TimeLeft, left.Days, left.Hours, left.Minutes);
    }
}
