using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The journey: a tab for each step, its tasks as a path, one of them at large, and what the whole step gives.
/// </summary>
public sealed class EventJourneyModule : BaseEventContentPage
{
    const uint StepNumber = 218000102;

    [Content] List<TabToggle> JourneyStepToggle = [];
    [Content] List<EventJourneyItem> JourneyItemList = [];
    [Content] EventJourneyInfo journeyInfo, clearInfo;

    int step;
    JourneyEventData? selected;

    IEnumerable<JourneyEventData> Entries =>
        MyHero.journeyEventDic.GetValueOrDefault(step)?.Values ?? Enumerable.Empty<JourneyEventData>();

    List<JourneyEventData> Tasks => [.. Entries.Where(entry => entry.journeyType == JourneyType.CHAIN)];

    protected override void OnCreate()
    {
        foreach (var tab in JourneyStepToggle)
            tab.OnTabSwitched = OnStepToggle;
    }

    public override void SetEventInfo(EventContentInfo info) => Open(MyHero.GetCurrentJourneyStep());

    public override void Refresh()
    {
        foreach (var (i, tab) in JourneyStepToggle.Index())
        {
            var number = MyHero.journeyEventDic.Keys.ElementAtOrDefault(i);
            var name = TemplateExtension.GetTextFormat(StepNumber, number);
            tab.Show(number != 0);
            tab.SetTabID(number);
            tab.SetButtonText(name, name);
        }
        JourneyStepToggle.Find(tab => tab.TabID == step)?.IsOn = true;
        var tasks = Tasks;
        foreach (var (i, item) in JourneyItemList.Index())
            item.SetInfo(tasks.ElementAtOrDefault(i), selected);
        journeyInfo.SetInfo(selected);
        clearInfo.SetInfo(FirstOpen([.. Entries.Except(tasks)]));
    }

    public void OnClickJourneyItem(JourneyEventData task)
    {
        selected = task;
        Refresh();
    }

    /// <summary>The choice moves on along the path.</summary>
    public void OnResCompleteJourneyEvent()
    {
        if (MyHero.currentRequestJourenyData is { journeyType: JourneyType.CHAIN } taken)
            selected = Tasks.Find(task => task.journeyId == taken.nextJourneyId) ?? Tasks.LastOrDefault();
    }

    void OnStepToggle(TabToggle tab, bool isOn)
    {
        if (!isOn || tab.TabID == step)
            return;
        Open(tab.TabID);
        Refresh();
    }

    void Open(int number)
    {
        step = number;
        selected = FirstOpen(Tasks);
    }

    /// <summary>The last one when all are taken.</summary>
    static JourneyEventData? FirstOpen(List<JourneyEventData> entries) =>
        entries.Find(entry => !entry.rewarded) ?? entries.LastOrDefault();
}
