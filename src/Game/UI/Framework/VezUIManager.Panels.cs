using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.UI.InGame;
using Game.UI.Lobby;

namespace Game.UI.Framework;

// Panels that fade as a whole, on the player's time: a pause of the game does not stop them.
partial class VezUIManager
{
    const float GroupFade = 0.2f;

    static readonly CanvasGroupType[] fading =
    [
        CanvasGroupType.Static, CanvasGroupType.Dynamic, CanvasGroupType.Hud,
        CanvasGroupType.Top, CanvasGroupType.High, CanvasGroupType.Tutorial,
    ];

    readonly Dictionary<CanvasGroupType, Routine> m_listCanvasCoroutine = [];
    readonly Dictionary<CanvasGroupType, bool> m_dicCanvasStatus = [];

    public void ShowCanvasGroup(CanvasGroupType flags) => FadeGroups(flags, 1);

    /// <summary>Fades panels out; the top one goes at once.</summary>
    public void HideCanvasGroup(CanvasGroupType flags) => FadeGroups(flags, 0);

    public bool IsHideCanvasGroup(CanvasGroupType type) => GetCanvasGroup(type) is { Alpha: 0 };

    /// <summary>What fades a panel; none if that is not a single one.</summary>
    public CanvasGroup? GetCanvasGroup(CanvasGroupType type)
    {
        var panel = type switch
        {
            CanvasGroupType.Hud => GetHudPanel(),
            CanvasGroupType.Static => GetStaticPanel(),
            CanvasGroupType.Dynamic => GetDynamicPanel(),
            CanvasGroupType.Top => GetTopPanel(),
            CanvasGroupType.High => GetHighPopupPanel(),
            CanvasGroupType.Tutorial => GetTutorialPanel(),
            _ => null,
        };
        return panel ? panel.Get<CanvasGroup>() : null;
    }

    /// <summary>Switches whole panels on or off: those for popups, for what floats over actors, and the top one.</summary>
    public void SetGroupActive(CanvasGroupType flags, bool isActive)
    {
        foreach (var type in (ReadOnlySpan<CanvasGroupType>)[CanvasGroupType.Dynamic, CanvasGroupType.Hud, CanvasGroupType.Top])
            if (flags.HasFlag(type) && GetCanvasGroup(type) is { } group)
                group.GameObject.SetActive(isActive);
    }

    /// <summary>Remembers which panels can be seen.</summary>
    public void SaveCanvasStatus()
    {
        foreach (var type in fading)
            if (GetCanvasGroup(type) is { } group)
                m_dicCanvasStatus[type] = group.Alpha != 0;
    }

    /// <summary>The panels that could be seen at the last <see cref="SaveCanvasStatus"/>.</summary>
    public CanvasGroupType LoadCanvasStatus()
    {
        var seen = CanvasGroupType.None;
        foreach (var (type, isSeen) in m_dicCanvasStatus)
            if (isSeen)
                seen |= type;
        return seen;
    }

    void FadeGroups(CanvasGroupType flags, float target)
    {
        if (flags == CanvasGroupType.All)
        {
            Fade(CanvasGroupType.All, m_cMainUI ? m_cMainUI.Get<CanvasGroup>() : null, target);
            return;
        }
        foreach (var type in fading)
        {
            if (!flags.HasFlag(type) || GetCanvasGroup(type) is not { } group)
                continue;
            if (type == CanvasGroupType.Top)
                group.GameObject.SetActive(target != 0);
            else
                Fade(type, group, target);
            if (type == CanvasGroupType.Static)
                SetEffectPanels(target != 0);
        }
    }

    void Fade(CanvasGroupType type, CanvasGroup? group, float target)
    {
        if (m_listCanvasCoroutine.Remove(type, out var running))
            running.Stop();
        if (group && group.Alpha != target)
            m_listCanvasCoroutine[type] = StartRoutine(UpdateGroupAlpha(group, target));
    }

    /// <summary>Effects can't fade with their panel.</summary>
    void SetEffectPanels(bool isActive)
    {
        if (m_cMainUI is not (LobbyMainUI or GameMainUI))
            return;
        m_cMainUI.SetActiveEffectPanels(isActive);
        if (isActive && m_cMainUI is LobbyMainUI)
            Bus?.OnRefreshUIEffect();
    }

    static IEnumerator UpdateGroupAlpha(CanvasGroup group, float target)
    {
        group.Interactable = target != 0;
        var start = group.Alpha;
        for (var t = 0f; t < 1;)
        {
            t = Math.Min(1, t + Time.UnscaledDelta / GroupFade);
            group.Alpha = t < 1 ? float.Lerp(start, target, t) : target;
            yield return Wait.Frame;
            if (!group)
                yield break;
        }
    }
}
