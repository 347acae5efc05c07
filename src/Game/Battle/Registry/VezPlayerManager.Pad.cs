using System.Numerics;
using Game.Stage;
using Rules.Fight;
using static Game.Stage.VezControllerManager;

namespace Game.Battle;

// What the player's hands do goes to whoever is on the field. Fingers are quicker than blows: who wants rage, the partner or the
// strike together before the hero is free has it as soon as it is.
partial class VezPlayerManager
{
    const float SecondsOfPatience = 1.5f;

    static readonly Func<PlayerLifeObject, bool> rage = hero => hero.PadRageModeClick(), partner = hero => hero.PadTransClick(false),
        blitz = hero => hero.PadBlitzAttackClick();

    /// <summary>The button that is still waited for.</summary>
    Func<PlayerLifeObject, bool>? m_pressedEarly;
    float m_fPatience;

    PlayerLifeObject? Led => GetMainPlayerScript<PlayerLifeObject>();

    protected override void OnEnable()
    {
        dEventPadRunToDir += DEventPadRunToDir;
        dEventPadStopRun += DEventPadStopRun;
        dEventPadNAttackClick += DEventPadNAttackClick;
        dEventPadTransClick += DEventPadTransClick;
        dEventPadSkillClick += DEventPadSkillClick;
        dEventPadSkillRelease += DEventPadSkillRelease;
        dEventPadSkillMainClick += DEventPadSkillMainClick;
        dEventPadLinkTagSkillClick += DEventPadLinkTagSkillClick;
        dEventPadBlitzAttackClick += DEventPadBlitzAttackClick;
        dEventPadFollowerAttackClick += DEventPadFollowerAttackClick;
        dEventPadRageModeClick += DEventPadRageModeClick;
    }

    protected override void OnDisable()
    {
        dEventPadRunToDir -= DEventPadRunToDir;
        dEventPadStopRun -= DEventPadStopRun;
        dEventPadNAttackClick -= DEventPadNAttackClick;
        dEventPadTransClick -= DEventPadTransClick;
        dEventPadSkillClick -= DEventPadSkillClick;
        dEventPadSkillRelease -= DEventPadSkillRelease;
        dEventPadSkillMainClick -= DEventPadSkillMainClick;
        dEventPadLinkTagSkillClick -= DEventPadLinkTagSkillClick;
        dEventPadBlitzAttackClick -= DEventPadBlitzAttackClick;
        dEventPadFollowerAttackClick -= DEventPadFollowerAttackClick;
        dEventPadRageModeClick -= DEventPadRageModeClick;
    }

    void DEventPadRunToDir(Vector3 way, float angle, float heldFor) => Led?.PadRunningToDir(way, angle, heldFor);
    void DEventPadStopRun() => Led?.PadCenterStopMoving();
    void DEventPadNAttackClick() => Led?.PadNAttackClick();

    void DEventPadTransClick(bool isSpirit)
    {
        if (isSpirit)
            Led?.PadTransClick(true);
        else
            Press(partner);
    }

    bool DEventPadSkillClick(ActiveSlotType slot, bool isForced) => Led?.PadSkillClick(slot, isForced) ?? false;
    bool DEventPadSkillRelease(ActiveSlotType slot) => Led?.PadSkillRelease(slot) ?? false;
    void DEventPadSkillMainClick() => Led?.PadSkillMainClick();
    void DEventPadLinkTagSkillClick() => Led?.PadLinkTagSkillClick();
    void DEventPadBlitzAttackClick() => Press(blitz);
    void DEventPadFollowerAttackClick() => Led?.PadFollowerAttackClick();
    void DEventPadRageModeClick() => Press(rage);

    void Press(Func<PlayerLifeObject, bool> button)
    {
        (m_pressedEarly, m_fPatience) = (button, SecondsOfPatience);
        TryEarlyPress();
    }

    void TryEarlyPress()
    {
        if (m_pressedEarly == null)
            return;
        if (VezControllerManager.Instance.IsWarping() || Led is not { } hero || m_pressedEarly(hero) || (m_fPatience -= Time.Delta) <= 0)
            m_pressedEarly = null;
    }
}
