using System.Collections;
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

    /// <param name="obj">The group of the sentences.</param>
    protected override void OnShowPopup(object? obj)
    {
        m_txtText.Value = "";
        StopRoutines();
        talks = VezTemplateManager.MovieScript.GetMovieScriptGroup(Convert.ToUInt32(obj));
    }

    List<MovieScriptInfo> talks = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(Tell());
    }

    IEnumerator Tell()
    {
        foreach (var talk in talks)
        {
            var sentence = TemplateExtension.GetText(talk.m_uStringTIDRef);
            for (var time = 0f; time < talk.m_fDelay; time += Time.UnscaledDelta)
            {
                m_txtText.Value = sentence[..Math.Min(sentence.Length, (int)(time / m_writeWaitTime))];
                yield return Wait.Frame;
            }
        }
        m_txtText.Value = "";
    }
}
