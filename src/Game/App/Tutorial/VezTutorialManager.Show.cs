using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.Net;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.App;

// What a step shows: the screen is blocked but for one thing, and an arrow points at that.
partial class VezTutorialManager
{
    const string Layer = "UI/Tutorial/Tutorial";
    const uint Below = 180;

    /// <summary>How long a lesson does without the thing that it points at.</summary>
    const float PatienceSeconds = 1.5f;

    Transform? m_trLayer, m_trPrevent, m_trArrow, m_trChangeScene, m_trSkip;

    // The thing that was lifted above the block, and where it belongs.
    Transform? m_trOriUIPrefab, m_trOriUIParent;
    int m_iOriUISiblingIndex;
    (Vector2 Position, Vector2 Size, Vector3 Scale) m_oriPlace;
    Canvas? m_ownSorting;
    LayoutGroup? m_row;
    Routine? m_lifting;

    /// <summary>The screen is blocked but for one thing.</summary>
    public bool IsTutorialFocusing() => m_trPrevent && m_trPrevent.GameObject.ActiveSelf;

    void ShowStart(TutorialInfo step)
    {
        CheckTutorialPanel();
        if (m_trSkip)
            m_trSkip.GameObject.SetActive(IsOptional(step));
        if (step.m_szTutoUIPrefab != None && IsOptional(step))
            m_lifting = StartRoutine(Accompany(step));
        else if (step.m_szTutoUIPrefab != None)
            SetFocusingUIPrefab(step.m_szTutoUIPrefab, step.m_uArrowAngle);
        SetShowUIPrefab(step.m_szStartShowUIPrefab, true);
        SetShowUIPrefab(step.m_szStartHideUIPrefab, false);
    }

    void ShowEnd(TutorialInfo step)
    {
        if (step.m_szTutoUIPrefab != None)
            ReSetTutorialPrefab();
        SetShowUIPrefab(step.m_szEndShowUIPrefab, true);
        SetShowUIPrefab(step.m_szEndHideUIPrefab, false);
    }

    /// <summary>Makes the layer on the scene's canvas, if it is not there yet.</summary>
    void CheckTutorialPanel()
    {
        if (m_trLayer
            || Screens.GetTutorialPanel() is not { } panel
            || VezAssetBundleManager.Instantiate(Layer, panel) is not { } made)
            return;
        m_trLayer = made.Transform;
        m_trPrevent = m_trLayer.Find("Panel(Prevent)");
        m_trArrow = m_trLayer.Find("Tutorial_Arrow");
        m_trChangeScene = m_trLayer.Find("Panel(ChangeScene)");
        m_trSkip = m_trPrevent!.Find("SkipLesson");
        m_trSkip!.Get<ExtendedButton>()!.AddListener(SkipLesson);
    }

    /// <summary>The popup to which the thing belongs that is lifted now.</summary>
    public IPopupUI? LiftedFrom => m_trOriUIPrefab && m_trOriUIParent ? m_trOriUIParent.GetAbove<IPopupUI>() : null;

    /// <summary>Lifts a thing above the block. Its path begins below the main canvas.</summary>
    public Transform? SetFocusingUIPrefab(string szPrefabName, uint uiArrowAngle)
    {
        if (Screens.GetMainUI<BaseMainUI>() is not { } screen
            || Locate(screen.Transform, szPrefabName) is not { } thing
            || !m_trPrevent)
            return null;
        ReSetTutorialPrefab(); // a step that was passed by may have left something lifted
        m_trPrevent.GameObject.SetActive(true);
        m_lifting = StartRoutine(Lift((RectTransform)thing, uiArrowAngle));
        return thing;
    }

    /// <summary>
    /// Points at the thing of a lesson that can be done without. A list may still be making it; if it doesn't come, or
    /// its screen closes, the lesson is given up.
    /// </summary>
    IEnumerator Accompany(TutorialInfo step)
    {
        Transform? thing = null;
        // Dialogs and results block the screen by themselves.
        var isInDialog = step.m_szTutoUIPrefab.Split('/')[0] is not ("Static" or "Dynamic" or "Top");
        if (m_trPrevent && Screens.GetMainUI<BaseMainUI>() is { } screen)
        {
            m_trPrevent.GameObject.SetActive(!isInDialog);
            for (var waited = 0f; waited < PatienceSeconds && !thing && screen; waited += Time.UnscaledDelta)
            {
                yield return Wait.Frame;
                thing = screen ? Locate(screen.Transform, step.m_szTutoUIPrefab) : null;
            }
        }
        if (thing is RectTransform found && found.Parent is { } home)
        {
            if (isInDialog)
                PointAt(found, step.m_uArrowAngle);
            else
                yield return Lift(found, step.m_uArrowAngle);
            for (var missed = 0f; missed < PatienceSeconds && found && home; missed += Time.UnscaledDelta)
            {
                if (found.GameObject.ActiveSelf && home.GameObject.ActiveInHierarchy || ClientNet.IsLockView)
                    missed = 0;
                yield return Wait.Frame;
            }
        }
        m_lifting = null;
        SetCompleteTutorialGroup(step.m_iGroupID); // until the next sign-in
        DropStep();
    }

    /// <summary>
    /// "Dynamic//Start" is the first active thing of that name, however deep it lies in that panel; "//Start" in any.
    /// </summary>
    static Transform? Locate(Transform canvas, string path)
    {
        if (path.Split("//") is not [var panel, var name])
            return canvas.Find(path);
        var top = panel == "" ? canvas : canvas.Find(panel);
        return top?.GameObject.GetAllBelow<RectTransform>().Find(thing => thing.Name == name);
    }

    IEnumerator Lift(RectTransform thing, uint uiArrowAngle)
    {
        yield return Wait.EndOfFrame; // its screen may still be arranging it
        for (var waited = 0f; waited < PatienceSeconds && thing && IsComingIn(thing); waited += Time.UnscaledDelta)
            yield return Wait.EndOfFrame;
        if (!thing || !m_trLayer)
            yield break;
        m_trOriUIPrefab = thing;
        m_trOriUIParent = thing.Parent;
        m_iOriUISiblingIndex = thing.SiblingIndex;
        m_oriPlace = (thing.AnchoredPosition, thing.SizeDelta, thing.LocalScale);
        if (m_trOriUIParent!.Get<LayoutGroup>() is { Enabled: true } row)
            (m_row = row).Enabled = false; // the others close no ranks
        if (thing.GetBelow<Canvas>(inactive: true) is { OverrideSorting: true } canvas)
            (m_ownSorting = canvas).OverrideSorting = false; // or it would stay below the block
        thing.SetParent(m_trLayer, keepWorld: true);
        PointAt(thing, uiArrowAngle);
        Screens.ShowCanvasGroup(CanvasGroupType.Tutorial);
    }

    /// <summary>Whether a thing is still on its way to its place, or something around it is.</summary>
    static bool IsComingIn(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (at.Get<TweenPosition>() is { IsActive: true, IsPlaying: true, Repeat: TweenRepeat.Once })
                return true;
        return false;
    }

    /// <summary>What the arrow points at grows for some seconds of game time: then it moves above that again.</summary>
    public IEnumerator ResetPosArrow(float fDelayTime, RectTransform trParent)
    {
        yield return Wait.Seconds(fDelayTime);
        if (trParent && IsTutorialFocusing())
            PointAt(trParent, 0);
    }

    void PointAt(RectTransform thing, uint uiArrowAngle)
    {
        var arrow = (RectTransform)m_trArrow!;
        arrow.SetParent(thing, keepWorld: false);
        var distance = (thing.Size.Y + arrow.Size.Y) / 2;
        arrow.LocalAngles = new(0, 0, uiArrowAngle == Below ? 180 : 0);
        arrow.AnchoredPosition = new(0, uiArrowAngle == Below ? -distance : distance);
        arrow.LocalScale = Vector3.One;
        arrow.GameObject.SetActive(true);
    }

    /// <summary>Puts back what was lifted, and frees the screen.</summary>
    public void ReSetTutorialPrefab()
    {
        m_lifting?.Stop(); // a step may end in the frame in which it began
        if (m_trArrow && m_trPrevent)
        {
            m_trArrow.SetParent(m_trLayer, keepWorld: false);
            m_trArrow.GameObject.SetActive(false);
            m_trPrevent.GameObject.SetActive(false);
        }
        if (m_trOriUIPrefab && m_trOriUIParent)
        {
            m_trOriUIPrefab.SetParent(m_trOriUIParent, keepWorld: true);
            m_trOriUIPrefab.SiblingIndex = m_iOriUISiblingIndex;
            var thing = (RectTransform)m_trOriUIPrefab;
            // Its window may have grown meanwhile.
            (thing.AnchoredPosition, thing.SizeDelta, thing.LocalScale) = m_oriPlace;
        }
        if (m_ownSorting)
            m_ownSorting.OverrideSorting = true;
        if (m_row)
            m_row.Enabled = true;
        m_trOriUIPrefab = null;
        m_ownSorting = null;
        m_row = null;
    }

    /// <summary>Shows or hides things by their paths below the main canvas, with commas between them.</summary>
    public void SetShowUIPrefab(string szPrefabGroupName, bool bShow)
    {
        if (szPrefabGroupName == None || Screens.GetMainUI<BaseMainUI>() is not { } screen)
            return;
        if (Screens.IsHideCanvasGroup(CanvasGroupType.Tutorial))
            Screens.ShowCanvasGroup(CanvasGroupType.Tutorial);
        foreach (var path in szPrefabGroupName.Split(','))
            screen.Transform.Find(path)?.GameObject.SetActive(bShow);
    }

    /// <summary>Shows the curtain of the tutorial, over the popups.</summary>
    public void ShowChangeSceneUI()
    {
        if (m_trChangeScene is not { } curtain || !curtain || Screens.GetDynamicPanel() is not { } popups)
            return;
        curtain.SetParent(popups, keepWorld: false);
        curtain.GameObject.SetActive(false);
        curtain.GameObject.SetActive(true);
    }
}
