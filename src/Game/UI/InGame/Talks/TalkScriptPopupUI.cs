using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>
/// A talk of the story or of the tutorial, line by line, while the battle stands still. A click ends the typing of a line,
/// and the next one goes on.
/// </summary>
public sealed partial class TalkScriptPopupUI : UIPopup, IPointerClick
{
    [Record]
    public sealed class TalkWord
    {
        public GameObject m_TalkBox;
        public Text m_cActorName, m_cScriptWord;
    }

    const string ActorTemplate = "UI/Character/TalkActor";
    const uint FirstStoryTalk = 1_000_000;
    const float LetterSeconds = 0.05f, ReadSeconds = 10, TapSeconds = 2;

    [Content] ExtendedButton m_cSkip;
    [Content] TalkWord m_cActorTalk = new();

    /// <summary>Darkens the battle and takes the clicks.</summary>
    [Content] Tween m_cTweenAlphaBG;

    /// <summary>The parents of those who stand at the sides, and last that of the speaker.</summary>
    [Content] List<Transform> m_liPosition = [];

    /// <summary>Marks where each of them stands.</summary>
    [Content] List<RectTransform> m_actorPos = [];

    /// <summary>The parent of one who has just come in; it makes the entrance.</summary>
    [Content] Transform m_focusTransform;

    readonly Dictionary<string, ActorItem> m_dicCharacter = [];
    readonly Dictionary<int, ActorItem> m_dicPosition = [];
    readonly TalkVoice voice = new();
    List<ScriptInfo> m_liContext = [];
    Typewriter? typing;
    ActorItem? m_cCurrentActor;
    uint m_uiCurScriptGrouplID;
    int m_iTakeOrderCount;
    bool m_bIsTalkExit;

    bool IsStory => m_uiCurScriptGrouplID >= FirstStoryTalk;

    /// <summary>It teaches in the middle of a fight. What is said after the boss's fall goes along with his last scene.</summary>
    public bool IsLesson => !IsStory && !Tutorials.IsAfterBoss;

    bool IsOnTop => Screens.GetActivePopup() == GetPopupUIType();

    bool IsClosing => !m_cSkip.GameObject.ActiveSelf;

    public override PopupUIType GetPopupUIType() => PopupUIType.TalkScriptPopupUI;

    public static void Open(uint group) => Bus?.ShowPopupUI(PopupUIType.TalkScriptPopupUI, group);

    /// <param name="obj">The group of its lines.</param>
    protected override void OnShowPopup(object? obj)
    {
        ClearActors();
        GameObject.Replay();
        m_uiCurScriptGrouplID = Convert.ToUInt32(obj);
        m_liContext = Tables.Script.FindAllContext(m_uiCurScriptGrouplID);
        m_iTakeOrderCount = 0;
        m_bIsTalkExit = false;
        typing = new(m_cActorTalk.m_cScriptWord, LetterSeconds);
        m_cSkip.SetActive(true);
        m_cTweenAlphaBG.GameObject.SetActive(true);
        Freeze();
        ShowBlur(true, 4);
        TalkNext();
    }

    protected override void OnHidePopup()
    {
        ClearActors();
        voice.Stop();
        if (isFrozen) // somebody has closed it in the midst of a word
            BreakOff();
    }

    public void OnPointerClick(PointerEvent e) => OnClickTalkEvent();

    public override void OnTalkEscape() => OnClickTalkEvent();

    protected override void OnFrame()
    {
        if (!IsOnTop || !Keys.WentDown(Key.Space) && !VezControllerManager.Agrees)
            return;
        VezControllerManager.TakeAgreement();
        Keys.Take(Key.Space);
        OnClickTalkEvent();
    }

    public void OnClickTalkEvent()
    {
        if (IsClosing || typing == null)
            return;
        StopRoutines();
        if (m_bIsTalkExit)
            OnExitTalk();
        else if (typing.IsDone)
            TalkNext();
        else
        {
            typing.Finish();
            m_cActorTalk.m_TalkBox.SetActive(true);
            WaitAutoTalk();
        }
    }

    void WaitAutoTalk() => StartRoutine(GoOnAfter(TapSeconds));

    /// <summary>Nobody reads while the pause lies over it.</summary>
    IEnumerator GoOnAfter(float seconds)
    {
        for (; seconds > 0; seconds -= IsOnTop ? Time.UnscaledDelta : 0)
            yield return Wait.Frame;
        OnLineRead();
    }

    public void OnUIClickTalkSkip() => OnExitTalk();

    void TalkNext()
    {
        if (m_iTakeOrderCount == m_liContext.Count)
        {
            OnExitTalk();
            return;
        }
        var line = m_liContext[m_iTakeOrderCount++];
        m_bIsTalkExit = false;
        m_cActorTalk.m_cActorName.Value = TemplateExtension.GetText(line.m_uNameStringTIDRef);
        typing!.Begin(TemplateExtension.GetText(line.m_uScriptStringTIDRef));
        StartRoutine(ScriptStream(line, NextCharacter(line)));
    }

    IEnumerator ScriptStream(ScriptInfo line, float delay)
    {
        if (delay > 0)
        {
            m_cActorTalk.m_TalkBox.SetActive(false); // until its speaker has come forward
            yield return Wait.RealSeconds(delay);
        }
        voice.Play(line);
        m_cActorTalk.m_TalkBox.SetActive(true);
        while (!typing!.IsDone)
        {
            yield return Wait.Frame;
            typing.Advance(Time.UnscaledDelta);
        }
        yield return GoOnAfter(ReadSeconds);
    }

    /// <summary>The next one comes by itself. But what the tutorial says last stays until the player has seen it.</summary>
    void OnLineRead()
    {
        if (IsStory || m_iTakeOrderCount < m_liContext.Count)
            TalkNext();
        else
            m_bIsTalkExit = true;
    }

    // ---- Who speaks

    /// <summary>Brings the speaker of a line forward, and answers how long that takes.</summary>
    float NextCharacter(ScriptInfo line)
    {
        var slot = Math.Clamp(line.m_iCharacterImagePos, 1, m_liPosition.Count - 1);
        if (FindOrMake(line.m_szCharacterImage, slot) is not { } speaker)
            return 0;
        var isNew = !m_dicPosition.TryGetValue(slot, out var before);
        if (before && before != speaker)
            before.OnActive(false);
        m_dicPosition[slot] = speaker;
        foreach (var other in m_dicCharacter.Values.Where(actor => actor != speaker && actor.IsActive))
        {
            other.SetFocus(false);
            other.SetGoBackTransfrom();
            other.ShowToPos();
        }
        if (speaker == m_cCurrentActor)
            return 0;
        m_cCurrentActor = speaker;
        speaker.HideTween();
        speaker.OnActive(true);
        speaker.SetPosition(m_liPosition[slot - 1], slot);
        speaker.SetFocus(true);
        speaker.SetChangeTransform(isNew ? m_focusTransform : m_liPosition[^1]);
        if (isNew)
            m_focusTransform.GetBelow<Tween>()?.Restart();
        else
            speaker.ShowToCenter();
        return speaker.GetTweenCenterTime();
    }

    ActorItem? FindOrMake(string picture, int slot)
    {
        if (m_dicCharacter.TryGetValue(picture, out var actor))
            return actor;
        actor = VezAssetBundleManager.Instantiate(ActorTemplate, m_liPosition[slot - 1])?.Get<ActorItem>();
        if (actor == null)
            return null;
        actor.SetActorPosition(new(m_actorPos[slot - 1].AnchoredPosition, 0));
        actor.SetActorCenter(new(m_actorPos[^1].AnchoredPosition, 0));
        actor.OnInit(picture);
        m_dicCharacter.Add(picture, actor);
        return actor;
    }

    void ClearActors()
    {
        foreach (var actor in m_dicCharacter.Values)
            actor.OnDispose();
        m_dicCharacter.Clear();
        m_dicPosition.Clear();
        m_cCurrentActor = null;
        m_cActorTalk.m_TalkBox.SetActive(false);
    }

    // ---- Its end

    void OnExitTalk()
    {
        if (IsClosing)
            return;
        StopRoutines();
        voice.Stop();
        ShowBlur(false, 6);
        m_cSkip.SetActive(false);
        ClearActors();
        StartRoutine(FadeOut());
    }

    IEnumerator FadeOut()
    {
        m_cTweenAlphaBG.PlayBack();
        yield return Wait.RealSeconds(m_cTweenAlphaBG.Duration);
        m_cTweenAlphaBG.GameObject.SetActive(false);
        if (IsStory)
            yield return ThawStory();
        else
            ThawTutorial();
    }
}
