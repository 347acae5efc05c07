using Engine.Core;
using Engine.UI;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>Subtitles of a movie: one sentence after the other, each typed out and then left standing for its time.</summary>
public sealed class MovieTalkPopupUI : UIPopup
{
    const float m_writeWaitTime = 0.02f;

    public Text m_txtText;

    public override PopupUIType GetPopupUIType() => PopupUIType.MovieTalkUI;

    List<MovieScriptInfo> m_Talks = [];
    string sentence = "";
    int at;
    float time;

    /// <param name="obj">The group of the sentences.</param>
    protected override void OnShowPopup(object? obj)
    {
        m_Talks = VezTemplateManager.MovieScript.GetMovieScriptGroup(Convert.ToUInt32(obj));
        Begin(0);
    }

    void Begin(int sentenceAt)
    {
        (at, time) = (sentenceAt, 0);
        sentence = at < m_Talks.Count ? TemplateExtension.GetText(m_Talks[at].m_uStringTIDRef) : "";
        m_txtText.Value = "";
    }

    protected override void OnFrame()
    {
        if (at >= m_Talks.Count)
            return;
        time += Time.UnscaledDelta;
        if (m_txtText.Value.Length < sentence.Length)
            m_txtText.Value = sentence[..Math.Min(sentence.Length, (int)(time / m_writeWaitTime))];
        if (time >= m_Talks[at].m_fDelay)
            Begin(at + 1);
    }
}
