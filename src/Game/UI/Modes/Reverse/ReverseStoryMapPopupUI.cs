/*
 * Shows a door for each chapter that the hero has reached and hides the other doors. Opening sends
 * a request for the story's state and draws at once from what MyHero already holds;
 * OnRefreshReverseStory can then draw again on the same map, which the shelf keeps.
 */
using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The chapters of the reverse story that the hero has come to.</summary>
public sealed class ReverseStoryMapPopupUI : UIPopup
{
    const uint Title = 145000000;
    const int ClearsForNextChapter = 7;

    [Content] Transform m_objThemaParent;
    readonly MapShelf maps = new("UI/Lobby/Reverse/ReverseMap");

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyReverseStoryMapUI;

    protected override void OnShowPopup(object? obj)
    {
        m_strPopupName = TemplateExtension.GetText(Title);
        Web?.ReqReverseStoryInfo();
        OnRefreshReverseStory();
    }

    public override void OnRefreshReverseStory()
    {
        var chapters = Tables.ReverseStory.GetReverseCategoryInfo();
        var entries = maps.Show<ReverseStoryMapItem>((int)ThemeMapType.THEME_MAP_DESERT, m_objThemaParent);
        // Doors and chapters are paired by position. A door with no chapter, or with one not
        // reached, gets null and hides itself.
        for (var i = 0; i < entries.Count; i++)
            entries[i].SetInfo(i < chapters.Count && IsReached(chapters[i].m_eChapter) ? chapters[i] : null);
        Now.ReverseStroyChapterOpen = false;
    }

    static bool IsReached(ChapterSequence chapter)
    {
        var played = MyHero.ReverseStoryDataDic;
        // A chapter without data needs 7 won stages in the one before it. If that one has no data
        // either, the count is null and the comparison false.
        return chapter == ChapterSequence.CHAPTER1 || played.ContainsKey(chapter)
            || played.GetValueOrDefault(chapter - 1)?.Count(stage => stage.bClear) >= ClearsForNextChapter;
    }
}
