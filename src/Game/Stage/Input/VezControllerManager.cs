using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;

namespace Game.Stage;

/// <summary>
/// What the player's hands do in a battle: stick, buttons, keys and gamepad become events, which the registry of actors
/// hands to the hero.
/// </summary>
public sealed partial class VezControllerManager : MonoSingleton<VezControllerManager>
{
    const float SecondsBetweenBlows = 0.3f;

    /// <param name="fPlayerToTargetAngle">Of the stick, in degrees to the right of straight up.</param>
    /// <param name="fAccumDeltaTime">Seconds that the hero has to run for.</param>
    public delegate void PadRunToDirHandler(Vector3 v3DestDir, float fPlayerToTargetAngle, float fAccumDeltaTime);

    /// <param name="bSpiritMobTag">For the spirit's body, and not for the partner.</param>
    public delegate void PadTransClickHandler(bool bSpiritMobTag);

    /// <summary>Answers whether the skill began.</summary>
    /// <param name="bForce">It need not be ready.</param>
    public delegate bool PadSkillClickHandler(ActiveSlotType eSkillSlot, bool bForce);

    public delegate bool PadSkillReleaseHandler(ActiveSlotType eSkillSlot);

    public static event PadRunToDirHandler? dEventPadRunToDir;
    public static event PadTransClickHandler? dEventPadTransClick;
    public static event PadSkillClickHandler? dEventPadSkillClick;
    public static event PadSkillReleaseHandler? dEventPadSkillRelease;
    public static event Action? dEventPadStopRun, dEventPadNAttackClick, dEventPadSkillMainClick, dEventPadLinkTagSkillClick;
    public static event Action? dEventPadBlitzAttackClick, dEventPadFollowerAttackClick, dEventPadRageModeClick;

    /// <summary>Never raised: a dodge is the skill of its slot.</summary>
    public static event Action? dEventPadDodgeClick { add { } remove { } }

    bool m_bIsWarp;
    eAutoMode m_eAutoMode;
    Routine? m_pressNAttack;

    /// <summary>Whether everything that it needs is there.</summary>
    public bool IsDoneLoad => m_gestures;

    /// <summary>The battle is paused or over: the stick does nothing.</summary>
    public bool GamePauseFlag { get; set; }

    /// <summary>Something else has the screen, and the hands are off.</summary>
    public bool IsWarping() => m_bIsWarp;

    public void SetWarp(bool bWarp)
    {
        if (!(m_bIsWarp = bWarp))
            return;
        Actors.RemoveMonsterTargeting();
        ResetJoystickState();
    }

    /// <summary>A scene ends: no button stays pressed, and nothing plays by itself.</summary>
    public void OnClearScene()
    {
        OnClickNAttackUp();
        GamePauseFlag = false;
        SetAutoMode(eAutoMode.Mode_None);
        m_bIsWarp = false;
    }

    /// <summary>A window that is left lets go of everything.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused)
            return;
        OnClickNAttackUp();
        if (m_bVirtualJoystickPressed)
            ResetJoystickState();
    }

    // ---- The automatic mode

    public eAutoMode EAutoMode { get => m_eAutoMode; set => SetAutoMode(value); }

    /// <summary>The hero plays by itself.</summary>
    public bool IsAutoMoveMode => m_eAutoMode != eAutoMode.Mode_None;

    public void SetAutoMode(eAutoMode eCurAutoMode)
    {
        m_eAutoMode = eCurAutoMode;
        if (!IsAutoMoveMode)
            dEventPadStopRun?.Invoke();
        if (VezUIManager.IsInstance() && Screens.GetStaticPanel() is { } buttons)
            buttons.GetBelow<AutoButtonUI>(inactive: true)?.OnSetButtonUIChange((int)eCurAutoMode);
    }

    /// <summary>The player's own choice, which later battles begin with.</summary>
    public void OnClickAutoMove(eAutoMode eCurAutoMode)
    {
        if (!m_bIsWarp)
        {
            Now.eContinueAuto = eCurAutoMode;
            SetAutoMode(eCurAutoMode);
        }
    }

    // ---- Buttons

    /// <summary>Strikes at once, and again and again until <see cref="OnClickNAttackUp"/>.</summary>
    public void OnClickNAttackDown()
    {
        OnClickNAttackUp();
        m_pressNAttack = StartRoutine(PressNAttack());
    }

    public void OnClickNAttackUp() => m_pressNAttack?.Stop();

    /// <summary>The button of its blows is held.</summary>
    public bool IsStriking => m_pressNAttack is { IsDone: false };

    IEnumerator PressNAttack()
    {
        while (true)
        {
            OnClickNAttack();
            yield return Wait.Seconds(SecondsBetweenBlows);
        }
    }

    public void OnClickNAttack() => Unless(dEventPadNAttackClick)?.Invoke();

    public void OnClickTrans() => Unless(dEventPadTransClick)?.Invoke(false);

    public void OnClickTransSpritMob() => Unless(dEventPadTransClick)?.Invoke(true);

    public void OnClickLinkTagSkill() => Unless(dEventPadLinkTagSkillClick)?.Invoke();

    public void OnClickBlitzAttack() => Unless(dEventPadBlitzAttackClick)?.Invoke();

    public void OnClickFollowerAttack() => Unless(dEventPadFollowerAttackClick)?.Invoke();

    public void OnClickRageMode() => Unless(dEventPadRageModeClick)?.Invoke();

    public void OnClickSkillMain() => Unless(dEventPadSkillMainClick)?.Invoke();

    /// <summary>Whether the skill began.</summary>
    public bool OnActiveSkill(ActiveSlotType slotType, bool bForce) =>
        Unless(dEventPadSkillClick)?.Invoke(slotType, bForce) ?? false;

    /// <summary>Begins or ends a skill that lasts while its button is held.</summary>
    public bool OnToggleSkill(ActiveSlotType slotType, bool toggleValue, bool bForce) =>
        toggleValue ? OnActiveSkill(slotType, bForce) : Unless(dEventPadSkillRelease)?.Invoke(slotType) ?? false;

    /// <summary>
    /// Brings the camera nearer, or back. It does so while the hands are off, too, as in the count before a duel.
    /// </summary>
    public static void OnClickCameraZoon(bool bZoom) => VezCameraManager.Instance.SetOffsetZoom(bZoom);

    /// <summary>Nobody while the hands are off.</summary>
    T? Unless<T>(T? listener) where T : class => m_bIsWarp ? null : listener;
}
