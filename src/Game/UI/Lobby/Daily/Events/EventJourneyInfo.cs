using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A task of the journey at large, or the reward of a step, which is due when all of its tasks are taken.</summary>
public sealed class EventJourneyInfo : ClaimItem
{
    JourneyEventData? m_data;

    /// <param name="data">None hides it.</param>
    public void SetInfo(JourneyEventData? data)
    {
        m_data = data;
        GameObject.SetActive(data != null);
        if (data is not { JourneyEventContext: var row })
            return;
        var (count, goal) = data.journeyType == JourneyType.CHAIN
            ? (data.currentValue, data.clearValue)
            : (MyHero.GetCurrentStepClearCount(data.journeyStep), HeroData.JourneyTasks);
        var title = TemplateExtension.GetText(row.m_uNameStringTIDRef);
        var text = TemplateExtension.GetTextFormat(row.m_uInfoStringTIDRef, goal);
        Show(new(title, text, row.m_szIconBg, count, goal, data.rewarded, data.GetRewardInfo()));
        m_slider.Show(data.journeyType != JourneyType.FINAL_REWARD);
    }

    protected override void Take()
    {
        MyHero.currentRequestJourenyData = m_data;
        Web?.ReqCompleteJourneyEvent(m_data!.journeyId, m_data.groupId);
    }
}
