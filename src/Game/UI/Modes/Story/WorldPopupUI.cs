/*
 * Leads to the story, to Zarn and to the reverse story, and shows how far the story has come.
 * OnRefreshWorldMap draws the lock and the progress from MyHero and the tables; it runs on opening
 * and when texts are replaced, and StoryPopupUI calls for it through the bus as it closes. The two
 * hot time modules are entered on opening, passed the events that arrive, and disposed of on
 * hiding.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The doors to the story, to Zarn and to the reverse story. Their dots look after themselves.</summary>
public sealed class WorldPopupUI : UIPopup
{
    const uint Title = 250010002, NextStage = 250050010, AllDone = 250050011;
    const uint OpensReverseStory = ReverseStoryRules.OpensWith, ZarnLesson = 15320;

    [Content] GameObject m_objReverseStoryModeLock;
    [Content] Text m_txtReverseStoryLock;
    [Content] HotTimeIconUIModule m_storyHotTimeIconModule = new(), m_zarnHotTimeIconModule = new();
    /// <summary>How far the story has come.</summary>
    [Content] Image m_imgStoryLand;
    [Content] Text m_txtStoryNext, m_txtStoryCount;
    [Content] Slider m_sldStory;

    /// <summary>
    /// The lock on the door and the click on it both use this test, so they can't disagree.
    /// </summary>
    static bool IsReverseStoryOpen => MyHero.ZarnStageInfoMap.ContainsKey((int)OpensReverseStory);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyWorldUI;

    /// <summary>Says that something waits for a stage of Zarn.</summary>
    public static string LockText(uint zarnStage)
    {
        // An id without a row gives an empty text instead of an error. StoryPopupUI shows the same
        // text when a stage of Zarn bars a start.
        if (Tables.Zarn.FindContext(zarnStage) is not { } row)
            return "";
        var dungeon = TemplateExtension.GetText(row.m_uTitleStringTIDRef);
        var level = GameData.GetZarnLevelText(row.m_eZarnLevel);
        return TemplateExtension.GetTextFormat(Texts.OpensAfterZarnStage, dungeon, level, row.m_iLevel);
    }

    /// <summary>The part of the lobby that a shortcut leads to: "STORY" for all that lead to the story.</summary>
    public static string GetLobbyMode(LobbyModeType lobbyMode) =>
        lobbyMode.ToString().Split('_').ElementAtOrDefault(1) ?? "";

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        OnRefreshWorldMap();
        m_storyHotTimeIconModule.OnEnter();
        m_zarnHotTimeIconModule.OnEnter();
    }

    protected override void OnHidePopup()
    {
        // Undoes the OnEnter calls of OnShowPopup; a module added there needs its counterpart
        // here.
        m_storyHotTimeIconModule.OnDispose();
        m_zarnHotTimeIconModule.OnDispose();
    }

    protected override void OnReplaceText() => OnRefreshWorldMap();

    public override void OnRefreshWorldMap()
    {
        m_objReverseStoryModeLock.SetActive(!IsReverseStoryOpen);
        m_txtReverseStoryLock.Value = LockText(OpensReverseStory);

        var stage = StoryPopupUI.StageInProgress;
        var all = StoryPopupUI.StageCount;
        // Cut to the number of stages, so that the slider stays within 1 and the test for the end
        // below can rely on equality.
        var done = Math.Min(MyHero.scenario_state.Count, all);
        CommonUtil.SetIcon(stage.m_szStageIcon, m_imgStoryLand);
        // The cast keeps the fraction: 12 of 40 gives 0.3, where a division of whole numbers would
        // give 0 until the very last stage.
        m_sldStory.Value = done / (float)all;
        m_txtStoryCount.Value = $"{done} / {all}";
        var number = TemplateExtension.GetText(stage.m_uStageNumStringTIDRef);
        var name = TemplateExtension.GetText(stage.m_uStageNameStringTIDRef);
        // Once all are done, StageInProgress falls back on the last stage, which is already won.
        // Its name would be wrong as the next one, so another text takes its place.
        m_txtStoryNext.Value = done == all
            ? TemplateExtension.GetText(AllDone)
            : TemplateExtension.GetTextFormat(NextStage, number, name);
    }

    public void OnUIClickStoryMode() => Bus?.ShowPopupUI(PopupUIType.LobbyStoryUI);

    /// <summary>
    /// Takes the same way as a press on the button, so a change to that method holds for the
    /// tutorial too.
    /// </summary>
    public override void OnTutoForceShowStoryMode() => OnUIClickStoryMode();

    public void OnUIClickReverseStoryMode()
    {
        // A press on the locked door does nothing; the reason is already written on the lock.
        if (IsReverseStoryOpen)
            Bus?.ShowPopupUI(PopupUIType.LobbyReverseStoryMapUI);
    }

    public void OnUIClickZarnMode()
    {
        Bus?.ShowPopupUI(PopupUIType.LobbyZarnEntrancePopupUI);
        Tutorials.CheckEndTutorial(ZarnLesson, TutoTermsType.BUTTON_CLICK, true);
    }

    public override void OnHotTimeStart(HotTimeEvent ev)
    {
        // Both modules get the event whatever its kind, as this popup doesn't sort events by mode.
        m_storyHotTimeIconModule.OnHotTimeStart(ev);
        m_zarnHotTimeIconModule.OnHotTimeStart(ev);
    }

    public override void OnHotTimeEnd(HotTimeEvent ev)
    {
        m_storyHotTimeIconModule.OnHotTimeEnd(ev);
        m_zarnHotTimeIconModule.OnHotTimeEnd(ev);
    }
}
