using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// What is said in passing, while the fight goes on. It waits while the game is paused or its screen is hidden.
/// </summary>
public sealed class SmallTalkUI : UIEventMessageHandler
{
    const float LetterSeconds = 0.05f, Hold = 2;

    [Content] Image m_CharacterImage;
    [Content] Text m_TalkText;
    readonly TalkVoice voice = new();
    bool m_bPause;

    static bool IsBlocked =>
        Screens.GetCanvasGroup(CanvasGroupType.Static) is { Alpha: < 1 } || VezControllerManager.Instance.GamePauseFlag;

    /// <param name="strID">The group of which one talk is drawn.</param>
    public void InitDialogue(string? strID)
    {
        GameObject.Replay();
        if (!IsActive)
            return;
        var lines = uint.TryParse(strID, out var group)
            ? Tables.Script.FindAllContext(PickIngameGroupID(group))
            : [];
        StartRoutine(Say(lines));
    }

    /// <summary>
    /// The lines of one of a group's talks, by their chances and for the hero that is played; 0 if nothing is said this
    /// time.
    /// </summary>
    public static uint PickIngameGroupID(uint group)
    {
        var talks = Tables.IngameTalk.FindAllContext(group);
        return Lots.Draw($"talk {group}", talks.Select(talk => (LinesOf(talk), talk.m_iChance)));
    }

    static uint LinesOf(IngameTalkInfo talk) => MyHero.Type switch
    {
        CharacterConstant.RESIAK or CharacterConstant.TOOTH => talk.m_uResiakScriptTGIDRef,
        CharacterConstant.SINA or CharacterConstant.SHADOW => talk.m_uSinaScriptTGIDRef,
        CharacterConstant.RAI or CharacterConstant.WISE => talk.m_uRaiScriptTGIDRef,
        _ => 0,
    };

    IEnumerator Say(List<ScriptInfo> lines)
    {
        var typing = new Typewriter(m_TalkText, LetterSeconds);
        if (lines.Count > 0)
        {
            typing.Begin("");
            m_CharacterImage.GameObject.SetActive(false);
            // Beside the fight, which goes on.
            yield return Preloading.AtOnce<Sprite>(lines.Select(line => line.m_szCharacterImage).Distinct());
            m_CharacterImage.GameObject.SetActive(true);
        }
        foreach (var line in lines)
        {
            var words = TemplateExtension.GetText(line.m_uScriptStringTIDRef);
            CommonUtil.SetIcon(line.m_szCharacterImage, m_CharacterImage);
            typing.Begin(words);
            while (IsBlocked)
                yield return Wait.Frame;
            var spoken = voice.Play(line);
            var typed = words.Length * LetterSeconds;
            var end = typed + Hold + (spoken > 0 ? Math.Max(spoken - typed, typed) : 0);
            while (typing.Seconds < end)
            {
                yield return Wait.Frame;
                PauseVoices(IsBlocked);
                if (!m_bPause)
                    typing.Advance(Time.Delta);
            }
        }
        GameObject.SetActive(false);
    }

    protected override void OnDisconnect() => PauseVoices(false);

    void PauseVoices(bool isPaused)
    {
        if (m_bPause == isPaused || !VezSoundManager.IsInstance())
            return;
        m_bPause = isPaused;
        if (isPaused)
            VezSoundManager.Instance.PauseSound(nameof(eAudioCategory.Voice));
        else
            VezSoundManager.Instance.UnPauseSound(nameof(eAudioCategory.Voice));
    }
}
