/*
 * Draws the stages of one chapter on its map and leads on to the chapter's rewards. The first
 * stage, given to Open, stands for the whole chapter: its m_eChapter picks the name, the stage
 * list and the map. OnRefreshReverseStory does all the drawing, both on opening and on a new day.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The stages of one chapter of the reverse story, on its map.</summary>
public sealed class ReverseStoryPopupUI : UIPopup
{
    public const uint ChapterName = 145000005;

    const uint FirstTitle = 145000101, TitleStep = 100;

    [Content] Transform m_MapRoot;
    [Content] Text m_txtTitle;
    readonly MapShelf maps = new("UI/Lobby/Reverse/ReverseThemeMap");
    ReverseStoryInfo? m_cReverseInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyReverseStoryUI;

    public static void Open(ReverseStoryInfo firstStage) =>
        Bus?.ShowPopupUI(PopupUIType.LobbyReverseStoryUI, firstStage);

    /// <param name="obj">The chapter's first stage.</param>
    protected override void OnShowPopup(object? obj)
    {
        m_cReverseInfo = obj as ReverseStoryInfo;
        OnRefreshReverseStory();
    }

    public override void OnRefreshReverseStory()
    {
        if (m_cReverseInfo is not { m_eChapter: > ChapterSequence.NONE and var chapter } first)
            return;
        m_strPopupName = TemplateExtension.GetTextFormat(ChapterName, (int)chapter);
        // The titles of the first five chapters lie 100 apart: chapter 3 takes 145000101 + 2 * 100
        // = 145000301. A later chapter leaves the text as it was.
        if (chapter <= ChapterSequence.CHAPTER5)
            m_txtTitle.Value = TemplateExtension.GetText(FirstTitle + ((uint)chapter - 1) * TitleStep);

        var stages = Tables.ReverseStory.GetReverseChapterList(chapter);
        var opened = stages.FindAll(MyHero.IsReverseStageOpen);
        // The last open stage that isn't hidden carries the progress mark. If there is none, the
        // chapter's first stage does, so the list must not be empty then.
        var furthest = opened.FindLast(one => one.m_eStageType != ReverseStoryStageType.REVERSE_HIDDEN) ?? stages[0];
        // Marks and stages are paired by position, so their order on the map has to match that of
        // the stage list.
        foreach (var (button, stage) in maps.Show<ReverseStoryStageItem>((int)chapter, m_MapRoot).Zip(stages))
        {
            button.SetInfo(stage);
            // A hidden stage appears only once it is open. The others are in sight from the start
            // and grey until they open, but for the first, which is never grey.
            button.Show(stage.m_eStageType != ReverseStoryStageType.REVERSE_HIDDEN || opened.Contains(stage));
            button.SetButtonGray(stage != first && !opened.Contains(stage));
            button.SetProgressStage(stage == furthest);
        }
    }

    /// <summary>On a new day, each stage can be begun as often as before.</summary>
    public override void OnResQuestRemainSec() => OnRefreshReverseStory();

    public void OnClickHeroInventory() =>
        Screens.GetMainUI<LobbyMainUI>()?.OnGotoLobbyUI(LobbyModeType.MODE_LOBBYHEROINFO);

    public void OnClickFirstReward()
    {
        if (m_cReverseInfo is { } first)
            ReverseStoryFirstRewardPopupUI.Open(first);
    }
}
