/*
 * Lets the player look through the main quest by step and by task. All that Draw shows at large
 * follows from currentSelectItem, which starts at the hero's current quest. A click on a task sets
 * it through OnClickQuestItem, and so does a tab through OnStepToggle; both end in a redraw. When
 * a quest has been completed, the selection moves to the hero's current one.
 */
using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The line that leads through the game: a tab for each step, its tasks in a row, and one of them at large.
/// </summary>
public sealed class MainQuestPopupUI : ClaimPopup
{
    const uint FirstStepName = 220000101;

    /// <summary>
    /// The lists beside it go by the same index: there must be a clear mark for each tab, and no
    /// more effects than tabs.
    /// </summary>
    [Content] List<TabToggle> MainQuestStepToggle = [];

    /// <summary>One on each tab, for a step that is done.</summary>
    [Content] List<GameObject> m_stepClearMarks = [];
    [Content] List<EffectSpot> m_effectsTab = [];
    [Content] List<MainQuestItem> MainQuestItemList = [];
    [Content] MainQuestRewardModule rewardModuel;
    [Content] GameObject m_txtGetReward, m_goLastReward;
    [Content] List<RewardItem> m_RewarditemList = [];

    MainQuestData? currentSelectItem;

    protected override uint Title => 220000001;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyMainQuestUI;

    protected override void OnCreate()
    {
        foreach (var tab in MainQuestStepToggle)
            tab.OnTabSwitched = OnStepToggle;
    }

    protected override void OnOpen(object? argument) => currentSelectItem = MyHero.currentMainQuestData;

    protected override void Draw()
    {
        if (currentSelectItem == null || MyHero.currentMainQuestData is not { } current)
            return;
        foreach (var (i, tab) in MainQuestStepToggle.Index())
        {
            // A tab beyond the last step gets 0 and is hidden, so 0 cannot serve as a step.
            var step = MyHero.MainQuestDic.Keys.ElementAtOrDefault(i);
            tab.Show(step != 0);
            tab.SetTabID(step);
            // The names lie in a row: the first tab takes 220000101, the third 220000103.
            tab.SetButtonText(FirstStepName + (uint)i, 0);
            m_stepClearMarks[i].SetActive(MyHero.IsClearStep(step));
        }
        // The tabs need their IDs from the loop above. Should this raise OnTabSwitched,
        // OnStepToggle returns at once, since the step is already the selected one. The effects
        // below read IsOn and so come after it.
        MainQuestStepToggle.Find(tab => tab.TabID == currentSelectItem.questStep)?.IsOn = true;
        foreach (var (i, sparks) in m_effectsTab.Index())
            sparks.Keep(MainQuestStepToggle[i].IsOn);
        var tasks = MyHero.MainQuestDic[currentSelectItem.questStep].Values;
        foreach (var (i, item) in MainQuestItemList.Index())
            item.SetInfo(tasks.ElementAtOrDefault(i), currentSelectItem);
        rewardModuel.SetInfo(currentSelectItem);

        // This goes by the hero's current quest, not by the selected one, so looking at other
        // tasks does not change it.
        var isDue = !current.isComplete && current.currentValue >= current.ClearValue;
        m_txtGetReward.SetActive(isDue);
        m_goLastReward.SetActive(!isDue);
        var last = new MainQuestData(Tables.MainQuest.GetLastMainQuestInfo()!);
        RewardItem.Fill(m_RewarditemList, last.GetRewardInfoList());
    }

    public void OnClickQuestItem(MainQuestData quest)
    {
        currentSelectItem = quest;
        Redraw();
    }

    void OnStepToggle(TabToggle tab, bool isOn)
    {
        // Passes over the tab being left, the step already shown, and a step that has no tasks in
        // the hero's list.
        if (!isOn
            || tab.TabID == currentSelectItem?.questStep
            || !MyHero.MainQuestDic.TryGetValue(tab.TabID, out var quests))
            return;
        var next = MyHero.currentMainQuestData;
        // A step opens at the current quest if that is in it, otherwise at its first task.
        OnClickQuestItem(next != null && next.questStep == tab.TabID ? next : quests.Values.First());
    }

    public override void OnResCompleteMainQuest()
    {
        VezBadgeManager.Instance.UpdateValueOfAddress("MainQuest");
        OnClickQuestItem(MyHero.currentMainQuestData!);
        // No next quest and this one complete means that the whole line is done, and the lobby's
        // button has to follow.
        if (MyHero.currentMainQuestData is { nextQuestId: 0, isComplete: true })
            Bus?.OnLobbyMainQuestBtnSet();
    }
}
