/*
 * Lets the player browse the story's chapters, choose a stage and start it. Opening selects the
 * stage in progress, and its chapter becomes the furthest that can be browsed. Choosing and
 * browsing are separate: Select sets m_scenarioInfo and moves to its chapter, while Browse moves
 * only m_groupNumber_Cur and leaves the chosen stage and its start button alone. A start sends a
 * request, and OnResStartScenario loads the scene.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.StoryRules;

namespace Game.UI.Modes;

/// <summary>One chapter of the story at a time, and beside it the chosen stage with its start.</summary>
public sealed class StoryPopupUI : UIPopup
{
    const uint Title = 250020001, Begin = 250030007, OnceMore = 250030008, Chapter = 250050012;
    const uint FirstReview = 7, SecondReview = 15;
    const int RoomForReplay = 2;

    static readonly uint[] lessons = [12010, 13010, 14010];

    [Content] RecommendModule m_recommendModule = new();
    [Content] List<ChapterItem> m_dicStage = [];
    [Content] RewardItem[] m_rewordItems = [];
    [Content] Text m_cThemeNumber, m_cThemeName, m_cDescription, m_txtChapter;
    [Content] Image m_imgChapter;
    [Content] ExtendedButton m_btnPrev, m_btnNext, m_btnStart;

    // Chapters count from 0; nobody browses beyond the one in progress.
    int m_groupNumber_Max, m_groupNumber_Cur;
    /// <summary>
    /// Null until OnShowPopup has called Select; whatever reads it has to run after that.
    /// </summary>
    ScenarioInfo m_scenarioInfo = null!;

    public static int StageCount => (int)Tables.Scenario.FindScenarioMaxCount(ModeType.STORY);

    /// <summary>The next to be played, or the last when all are done.</summary>
    public static ScenarioInfo StageInProgress =>
        Tables.Scenario.FindContext(Math.Min(MyHero.PendingScenarioID, (uint)StageCount), true)!;

    /// <summary>A stage as maps call it: "2-5" and not 10.</summary>
    public static string NumberOf(uint stage) => Tables.Scenario.FindContext(stage) is { } row
        ? TemplateExtension.GetText(row.m_uStageNumStringTIDRef)
        : "";

    /// <summary>
    /// The pending stage itself is no replay: with 10 pending, 9 is one and 10 is not.
    /// </summary>
    bool IsReplay => m_scenarioInfo.m_uID < MyHero.PendingScenarioID;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyStoryUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        Select(StageInProgress);
        // Select has just set the current chapter, which is now the limit as well. It also drew
        // the chapter buttons, but against the old limit, so they are drawn once more below.
        m_groupNumber_Max = m_groupNumber_Cur;
        SetChapterButton();
        ShowReviewPopup();
    }

    protected override void OnHidePopup() => Bus?.OnRefreshWorldMap();

    protected override void ConnectEventListener() =>
        m_dicStage.ForEach(stage => stage.GetTabToggle.OnTabSwitched = OnToggleTab);

    protected override void DisConnectEventListener() =>
        m_dicStage.ForEach(stage => stage.GetTabToggle.OnTabSwitched = null);

    public override void OnShowChangeWarPoint() => m_recommendModule.OnChangeWarPoint();

    // ---- Choosing

    /// <summary>Whether a stage lies in a chapter that is behind the hero.</summary>
    public bool IsCheckTheme(uint stageID) => stageID <= StagesInChapter * m_groupNumber_Max;

    void OnToggleTab(TabToggle tab, bool isOn)
    {
        // ChapterItem.SetInfo switches on the toggle of the chosen stage. Should that raise this
        // event, the comparison ends it here; without it, redrawing could select and redraw again.
        if (isOn && tab.TabID != m_scenarioInfo.m_uID)
            OnTargetStoryInfo((uint)tab.TabID);
    }

    public override void OnTargetStoryInfo(uint id)
    {
        // A stage beyond the pending one is ignored, and so is an id without a row.
        if (id <= MyHero.PendingScenarioID && Tables.Scenario.FindContext(id) is { } stage)
            Select(stage);
    }

    public void OnClickPrevChapter() => Browse(-1);

    public void OnClickNextChapter() => Browse(1);

    void Browse(int step)
    {
        // At either end a step changes nothing: one back from chapter 0 stays at 0.
        m_groupNumber_Cur = Math.Clamp(m_groupNumber_Cur + step, 0, m_groupNumber_Max);
        SetChapterButton();
    }

    void Select(ScenarioInfo stage)
    {
        m_scenarioInfo = stage;
        // m_eChapter counts from 1 and this field from 0, so chapter 2 becomes 1. It must be set
        // before OnReplaceText, which draws the chapter from it.
        m_groupNumber_Cur = (int)stage.m_eChapter - 1;
        SetStartButton(stage);
        SetRewordItem(stage);
        OnReplaceText();
    }

    void SetStartButton(ScenarioInfo stage) =>
        m_btnStart.interactable = IsOpen(stage.m_uID, MyHero.scenario_state.Count);

    void SetRewordItem(ScenarioInfo stage)
    {
        RewardItem.Fill(m_rewordItems,
            [.. FirstRewards(stage).Select(gift => new RewardInfo(RewardType.MATERIAL, gift.Material, gift.Count))]);
        // IsReplay looks at m_scenarioInfo, so Select has to store the stage before it calls this.
        foreach (var slot in m_rewordItems)
            slot.SetSelect(IsReplay);
    }

    void SetChapterButton()
    {
        // Stage ids run on through the chapters. If a chapter had 5 stages, the one at index 2
        // would begin with 2 * 5 + 1 = 11.
        var first = (uint)(m_groupNumber_Cur * StagesInChapter + 1);
        for (var i = 0u; i < m_dicStage.Count; i++)
            m_dicStage[(int)i].SetInfo(first + i, first + i == m_scenarioInfo.m_uID);
        m_btnPrev.SetActive(m_groupNumber_Cur > 0);
        m_btnNext.SetActive(m_groupNumber_Cur < m_groupNumber_Max);
        // Rows of this table count from 1, hence the + 1. Without a row the former title and
        // picture stay, though stages and arrows are already updated.
        if (Tables.WorldMap.FindContext((uint)m_groupNumber_Cur + 1) is not { } land)
            return;
        var title = TemplateExtension.GetText(land.m_uChapterTitleStringTIDRef);
        m_txtChapter.Value = TemplateExtension.GetTextFormat(Chapter, m_groupNumber_Cur + 1, title);
        CommonUtil.SetIcon(land.m_szThemeImage, m_imgChapter);
    }

    protected override void OnReplaceText()
    {
        m_cThemeNumber.Value = TemplateExtension.GetText(m_scenarioInfo.m_uStageNumStringTIDRef);
        m_cThemeName.Value = TemplateExtension.GetText(m_scenarioInfo.m_uStageNameStringTIDRef);
        m_cDescription.Value = TemplateExtension.GetText(m_scenarioInfo.m_uStoryDescStringTIDRef);
        m_btnStart.SetText(IsReplay ? OnceMore : Begin);
        m_recommendModule.SetInfo(m_scenarioInfo.m_iOfferPower);
        SetChapterButton();
    }

    // ---- Starting

    public void OnClickStageStart()
    {
        // A key of 0 means that no stage of Zarn is needed. Any other must be among the hero's
        // Zarn stages, or a message names it and no request is sent.
        if (m_scenarioInfo.m_uOpenZarnTIDRef is not 0 and var key && !MyHero.ZarnStageInfoMap.ContainsKey((int)key))
        {
            MessagePopupExtension.SystemDlg(WorldPopupUI.LockText(key));
            return;
        }
        // Room is asked for only when a stage is played again; a first play goes ahead without
        // this test.
        if (IsReplay && Refuse.Room(RewardType.NONE, RoomForReplay))
            return;
        Web?.ReqStartScenario(m_scenarioInfo.m_uID);
        foreach (var lesson in lessons)
            Tutorials.CheckEndTutorial(lesson, TutoTermsType.BUTTON_CLICK, true);
    }

    public override void OnResStartScenario(uint uStageID)
    {
        // The stage is noted before the scene is loaded, so that it is known there from the start.
        Now.SetGamePlayInfo(ContentType.SCENARIO, uStageID);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, uStageID);
    }

    /// <summary>Twice on the way, the player is asked how the game is, if there is a page to say so.</summary>
    static void ShowReviewPopup()
    {
        if (Now.IsConfirmReviewPopup || VezPathManager.Instance.GetReviewUrl() == "")
            return;
        // Each flag is set before the popup is shown, so opening this screen again at the same
        // stage doesn't ask twice. The pending stage must match exactly: a hero who opens it at 6
        // and next at 8 isn't asked the first time round.
        if (MyHero.PendingScenarioID == FirstReview && !Now.IsShowFirstReviewPopup)
            Now.IsShowFirstReviewPopup = true;
        else if (MyHero.PendingScenarioID == SecondReview && !Now.IsShowSecondReviewPopup)
            Now.IsShowSecondReviewPopup = true;
        else
            return;
        Bus?.ShowHighPopupUI(PopupUIType.Review);
    }
}
