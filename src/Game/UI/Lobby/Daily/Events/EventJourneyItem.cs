using Engine.Core;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>A task on the path of the journey.</summary>
public sealed class EventJourneyItem : Component
{
    [Content] RewardItem rewardItem;

    /// <summary>Seen while the reward can be taken.</summary>
    [Content] GameObject checkObject;
    [Content] GameObject selectObject;

    /// <summary>Lit once the way to the next task is gone.</summary>
    [Content] GameObject arrowObject;

    JourneyEventData? m_data;

    /// <param name="data">None hides it.</param>
    public void SetInfo(JourneyEventData? data, JourneyEventData? selected)
    {
        m_data = data;
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        rewardItem.SetInfo(data.GetRewardInfo(), false);
        rewardItem.SetSelect(data.rewarded);
        checkObject.SetActive(!data.rewarded && data.currentValue >= data.clearValue);
        selectObject.SetActive(data == selected);
        arrowObject.SetActive(data.rewarded);
    }

    public void OnUiClick() => GetAbove<EventJourneyModule>()!.OnClickJourneyItem(m_data!);
}
