/*
 * Shows the task that MainQuestPopupUI has selected, with a button to go there, a button for the
 * reward or a mark that it is done. SetInfo keeps the task, and both buttons act on it, so it must
 * come before any click.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A task of the main quest at large: what it asks, what it gives, and the way there or to its reward.</summary>
public sealed class MainQuestRewardModule : Component
{
    [Content] Text m_txtTitle, m_txtDesc;
    [Content] List<RewardItem> m_RewarditemList = [];
    [Content] GameObject m_btnGo, m_btnReceive, m_goComplete;
    [Content] EffectSpot m_effectsReward;

    MainQuestData? m_data;

    public void SetInfo(MainQuestData questData)
    {
        m_data = questData;
        var row = questData.MainQuestContext;
        // With a ClearValue of 5, a value of 3 is under way and 5 is due, until the task is
        // complete.
        var isDue = !questData.isComplete && questData.currentValue >= questData.ClearValue;
        m_txtTitle.SetText(row.m_uNameStringTIDRef);
        m_txtDesc.SetTextFormat(row.m_uDescStringTIDRef, questData.currentValue, questData.ClearValue);
        RewardItem.Fill(m_RewarditemList, questData.GetRewardInfoList());
        m_goComplete.SetActive(questData.isComplete);
        // Only the current task leads anywhere. A later one that is not due shows neither button
        // nor mark.
        m_btnGo.SetActive(!questData.isComplete && !isDue && questData == MyHero.currentMainQuestData);
        m_btnReceive.SetActive(isDue);
        m_effectsReward.Keep(isDue);
    }

    public void ReqComplete() => Web?.ReqCompleteMainQuest(m_data!.questId);

    public void GoToQuestUI()
    {
        var row = m_data!.MainQuestContext;
        // Taken before the popup is hidden, so that the calls after it do not depend on this
        // component still being in place.
        var bus = Bus;
        GetAbove<MainQuestPopupUI>()!.OnClickHidePopupUI();
        bus?.GotoLobbyUI(row.m_eLobbyModeType);
        // These two modes are also told what to aim at: the first gets the whole task, the story
        // only the reference in its row.
        if (row.m_eLobbyModeType == LobbyModeType.MODE_ZARN_ENTERANCE)
            bus?.OnTargetZarnInfo(m_data);
        else if (row.m_eLobbyModeType == LobbyModeType.MODE_STORY)
            bus?.OnTargetStoryInfo(row.m_uReferenceTIDRef);
    }
}
