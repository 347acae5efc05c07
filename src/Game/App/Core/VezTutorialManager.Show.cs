using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.Tables;
using Game.UI.Framework;

namespace Game.App;

// What a step shows: the screen is blocked but for one thing, and an arrow points at that.
partial class VezTutorialManager
{
    const string Layer = "UI/Tutorial/Tutorial";
    const uint Below = 180;

    Transform? m_trLayer, m_trPrevent, m_trArrow;

    // The thing that was lifted above the block, and where it belongs.
    Transform? m_trOriUIPrefab, m_trOriUIParent;
    int m_iOriUISiblingIndex;

    /// <summary>The screen is blocked but for one thing.</summary>
    public bool IsTutorialFocusing() => m_trPrevent && m_trPrevent.GameObject.ActiveSelf;

    void ShowStart(TutorialInfo step)
    {
        CheckTutorialPanel();
        if (step.m_szTutoUIPrefab != None)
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
        if (m_trLayer || VezUIManager.Instance.GetTutorialPanel() is not { } panel || VezAssetBundleManager.Instantiate(Layer, panel) is not { } made)
            return;
        m_trLayer = made.Transform;
        m_trPrevent = m_trLayer.Find("Panel(Prevent)");
        m_trArrow = m_trLayer.Find("Tutorial_Arrow");
    }

    /// <summary>Lifts a thing above the block. Its path begins below the main canvas.</summary>
    public Transform? SetFocusingUIPrefab(string szPrefabName, uint uiArrowAngle)
    {
        if (VezUIManager.Instance.GetMainUI<BaseMainUI>() is not { } screen || screen.Transform.Find(szPrefabName) is not { } thing || !m_trPrevent)
            return null;
        m_trPrevent.GameObject.SetActive(true);
        StartRoutine(Lift((RectTransform)thing, uiArrowAngle));
        return thing;
    }

    IEnumerator Lift(RectTransform thing, uint uiArrowAngle)
    {
        yield return Wait.EndOfFrame; // its screen may still be arranging it
        (m_trOriUIPrefab, m_trOriUIParent, m_iOriUISiblingIndex) = (thing, thing.Parent, thing.SiblingIndex);
        if (m_trOriUIParent!.Get<LayoutGroup>() is { } row)
            row.Enabled = false; // the others close no ranks
        SetOwnSorting(thing, false);
        thing.SetParent(m_trLayer, keepWorld: true);

        var arrow = (RectTransform)m_trArrow!;
        arrow.SetParent(thing, keepWorld: false);
        var distance = (thing.Size.Y + arrow.Size.Y) / 2;
        arrow.LocalAngles = new(0, 0, uiArrowAngle == Below ? 180 : 0);
        arrow.AnchoredPosition = new(0, uiArrowAngle == Below ? -distance : distance);
        arrow.LocalScale = Vector3.One;
        arrow.GameObject.SetActive(true);
        VezUIManager.Instance.ShowCanvasGroup(CanvasGroupType.Tutorial);
    }

    void ReSetTutorialPrefab()
    {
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
            SetOwnSorting(m_trOriUIPrefab, true);
            if (m_trOriUIParent.Get<LayoutGroup>() is { } row)
                row.Enabled = true;
        }
        m_trOriUIPrefab = null;
    }

    static void SetOwnSorting(Transform thing, bool isOn)
    {
        if (thing.GetBelow<Canvas>(inactive: true) is { } canvas)
            canvas.OverrideSorting = isOn;
    }

    /// <summary>Shows or hides things by their paths below the main canvas, with commas between them.</summary>
    public void SetShowUIPrefab(string szPrefabGroupName, bool bShow)
    {
        if (szPrefabGroupName == None || VezUIManager.Instance.GetMainUI<BaseMainUI>() is not { } screen)
            return;
        if (VezUIManager.Instance.IsHideCanvasGroup(CanvasGroupType.Tutorial))
            VezUIManager.Instance.ShowCanvasGroup(CanvasGroupType.Tutorial);
        foreach (var path in szPrefabGroupName.Split(','))
            screen.Transform.Find(path)?.GameObject.SetActive(bShow);
    }

    /// <summary>The curtain of the tutorial, over the popups.</summary>
    public void ShowChangeSceneUI()
    {
        if (!m_trLayer || m_trLayer.Find("Panel(ChangeScene)") is not { } curtain || VezUIManager.Instance.GetDynamicPanel() is not { } popups)
            return;
        curtain.SetParent(popups, keepWorld: false);
        curtain.GameObject.SetActive(false);
        curtain.GameObject.SetActive(true);
    }
}
