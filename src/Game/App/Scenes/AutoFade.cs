using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;

namespace Game.App;

/// <summary>
/// Covers the screen, lets something happen behind that, and uncovers it again. Meanwhile nothing can be touched. It
/// takes the player's time, not the game's, so that no pause can hold it.
/// </summary>
public sealed class AutoFade : Component
{
    const int OverAllOthers = 32767;
    const float SecondsCovered = 1;

    static AutoFade? m_instance;

    // Fades may overlap: the strongest is seen, and the last to end frees the screen.
    readonly List<Cover> m_covers = [];
    Image m_fadeImage = null!;
    Func<IEnumerator>? m_asyncAction;
    Action? m_action, m_callback;

    sealed class Cover
    {
        public float Alpha;
    }

    public static AutoFade Instance
    {
        get
        {
            if (m_instance)
                return m_instance;
            var screen = RectTransform.Create("AutoFade");
            screen.GameObject.MakePersistent();
            return m_instance = screen.GameObject.Add<AutoFade>();
        }
    }

    /// <summary>A fade runs: the back key does nothing.</summary>
    public static bool isFade => m_instance && m_instance.m_covers.Count > 0;

    protected override void OnCreate()
    {
        GameObject.Layer = Layers.UI; // a battle does away with all other cameras, and a canvas has one
        var canvas = GameObject.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = OverAllOthers;
        canvas.SortingLayer = SortingLayers.Names[^1];
        m_fadeImage = GameObject.GetOrAdd<Image>();
        m_fadeImage.Color = Color.Black;
        Show();
    }

    /// <summary>Covers the screen, runs a routine to its end, and uncovers the screen again.</summary>
    public void FadeWithAsyncAction(float outLength, Func<IEnumerator> asyncAction, float inLength,
        Action? callback = null, bool isWhite = false)
    {
        SetFadeColor(isWhite ? Color.White : Color.Black);
        SetCallback(asyncAction, null, callback);
        StartFade(outLength, inLength);
    }

    /// <summary>Covers the screen, does something, and uncovers the screen again.</summary>
    public void Fade(float outLength, Action action, float inLength, Action? callback = null)
    {
        SetCallback(null, action, callback);
        StartFade(outLength, inLength);
    }

    /// <summary>Changes the colour of the cover. How much it covers stays as it is.</summary>
    public void SetFadeColor(Color color) => m_fadeImage.Color = color with { A = m_fadeImage.Color.A };

    /// <summary>
    /// For the next fade: a routine or else an action behind the cover, and what follows when that is gone.
    /// </summary>
    public void SetCallback(Func<IEnumerator>? asyncAction, Action? action, Action? callback)
    {
        m_asyncAction = asyncAction;
        m_action = action;
        m_callback = callback;
    }

    public void ClearCallback() => SetCallback(null, null, null);

    /// <summary>It takes along what has been set, so that a fade that overlaps it has its own.</summary>
    public Routine StartFade(float fadeOutLength, float fadeInLength)
    {
        var asyncAction = m_asyncAction;
        var action = m_action;
        var callback = m_callback;
        ClearCallback();
        return StartRoutine(FadeSequence(fadeOutLength, asyncAction?.Invoke() ?? Act(), fadeInLength, callback));

        IEnumerator Act()
        {
            if (action == null)
                yield break;
            action();
            yield return Wait.RealSeconds(SecondsCovered);
        }
    }

    /// <summary>The game is back from the background: a fade was no moment to offer a pause.</summary>
    public void ResumeGame()
    {
        if (isFade)
            Screens.HidePopupUI(PopupUIType.InGamePauseUI);
    }

    IEnumerator FadeSequence(float outLength, IEnumerator behind, float inLength, Action? callback)
    {
        var cover = new Cover();
        m_covers.Add(cover);
        Bus?.LockUI(true, false, false, true);
        Show();
        yield return Move(cover, 1, outLength);
        yield return behind;
        yield return Move(cover, 0, inLength);
        m_covers.Remove(cover);
        Show();
        if (m_covers.Count == 0)
            Bus?.LockUI(false, true, true, false);
        callback?.Invoke();
    }

    IEnumerator Move(Cover cover, float to, float length)
    {
        var from = cover.Alpha;
        for (var t = 0f; t < 1;)
        {
            yield return Wait.EndOfFrame;
            t = length > 0 ? Math.Min(1, t + Math.Min(Time.UnscaledDelta, Time.LongestFrame) / length) : 1;
            cover.Alpha = float.Lerp(from, to, t);
            Show();
        }
    }

    void Show()
    {
        var alpha = 0f;
        foreach (var cover in m_covers)
            alpha = Math.Max(alpha, cover.Alpha);
        m_fadeImage.Color = m_fadeImage.Color with { A = alpha };
        m_fadeImage.CatchesPointer = m_covers.Count > 0;
    }
}
