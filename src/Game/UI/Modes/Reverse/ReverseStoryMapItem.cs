using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The door to a chapter of the reverse story.</summary>
public sealed class ReverseStoryMapItem : Component
{
    [Content] Text m_txtChapter, m_txtTitle;
    [Content] Image m_imgLand;
    ReverseStoryInfo m_ReverseInfo = null!;

    /// <param name="first">The chapter's first stage; none hides it.</param>
    public void SetInfo(ReverseStoryInfo? first)
    {
        GameObject.SetActive(first != null);
        if (first == null)
            return;
        m_ReverseInfo = first;
        m_txtChapter.Value = TemplateExtension.GetText(first.m_uChapterStringTIDRef);
        m_txtTitle.Value = TemplateExtension.GetText(first.m_uChapterTitleStringTIDRef);
        CommonUtil.SetIcon(first.m_szStageIcon, m_imgLand);
    }

    public void OnClickChapter() => ReverseStoryPopupUI.Open(m_ReverseInfo);
}
