using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// Subtitles of a movie, each typed out and left standing for its time. After the last they go on with the second.
/// </summary>
public sealed class MovieTalkPopupUI : UIPopup
{
    const float m_writeWaitTime = 0.02f;

    public Text m_txtText;
    /// <summary>The whole sentence, as the shade behind what is typed.</summary>
    public Text m_BGText;

    List<MovieScriptInfo> m_Talks = [];
    Typewriter? typing;
    int at;

    public override PopupUIType GetPopupUIType() => PopupUIType.MovieTalkUI;

    public static void Open(uint group) => Bus?.ShowPopupUI(PopupUIType.MovieTalkUI, group);

    /// <summary>Opens the subtitles of a movie that plays over the popups.</summary>
    public static void OpenHigh(uint group) => Bus?.ShowHighPopupUI(PopupUIType.MovieTalkUI, group);

    /// <param name="obj">The group of the sentences.</param>
    protected override void OnShowPopup(object? obj) => ShowTalk(Convert.ToUInt32(obj));

    /// <summary>Shows it by itself, without a place among the open popups.</summary>
    public void ShowTalk(uint groupID)
    {
        GameObject.SetActive(true);
        m_Talks = Tables.MovieScript.GetMovieScriptGroup(groupID);
        typing = new(m_txtText, m_writeWaitTime, keepsRoom: true);
        Begin(0);
    }

    public void HideTalk() => GameObject.SetActive(false);

    void Begin(int sentenceAt)
    {
        at = sentenceAt;
        var sentence = at < m_Talks.Count ? TemplateExtension.GetText(m_Talks[at].m_uStringTIDRef) : "";
        m_BGText.Value = sentence;
        typing!.Begin(sentence);
    }

    protected override void OnFrame()
    {
        if (typing == null || at >= m_Talks.Count)
            return;
        typing.Advance(Time.UnscaledDelta);
        if (typing.Seconds >= m_Talks[at].m_fDelay)
            Begin(at + 1 < m_Talks.Count ? at + 1 : Math.Min(1, at));
    }
}
