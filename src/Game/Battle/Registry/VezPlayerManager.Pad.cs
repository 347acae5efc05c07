using System.Numerics;
using Game.Stage;
using Rules.Fight;
using static Game.Stage.VezControllerManager;

namespace Game.Battle;

// What the player's hands do goes to whoever is on the field. Fingers are quicker than blows: a button that comes while the hero
// is hurt or in the midst of a skill is taken as soon as it is free.
partial class VezPlayerManager
{
    /// <summary>A skill or a dodge is wanted now, or not at all. The others may follow the longest skill.</summary>
    const float BriefPatience = 0.5f, LongPatience = 1.5f;

    static readonly Func<PlayerLifeObject, bool> rage = hero => hero.PadRageModeClick(), partner = hero => hero.PadTransClick(false),
        blitz = hero => hero.PadBlitzAttackClick();

    /// <summary>By their slots.</summary>
    static readonly Func<PlayerLifeObject, bool>[] skills =
        [.. Enum.GetValues<ActiveSlotType>().Select(slot => (Func<PlayerLifeObject, bool>)(hero => hero.PadSkillClick(slot, false)))];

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
            Press(partner, LongPatience);
    }

    /// <summary>A skill that plays remembers by itself what is to follow it.</summary>
    bool DEventPadSkillClick(ActiveSlotType slot, bool isForced) =>
        isForced ? Led?.PadSkillClick(slot, true) ?? false : Press(skills[(int)slot], Led?.IsINSState() == true ? 0 : BriefPatience);

    bool DEventPadSkillRelease(ActiveSlotType slot) => Led?.PadSkillRelease(slot) ?? false;
    void DEventPadSkillMainClick() => Led?.PadSkillMainClick();
    void DEventPadLinkTagSkillClick() => Led?.PadLinkTagSkillClick();
    void DEventPadBlitzAttackClick() => Press(blitz, LongPatience);
    void DEventPadFollowerAttackClick() => Led?.PadFollowerAttackClick();
    void DEventPadRageModeClick() => Press(rage, LongPatience);

    /// <summary>Whether it has begun at once.</summary>
    bool Press(Func<PlayerLifeObject, bool> button, float patience)
    {
        m_pressedEarly = null;
        if (Led is not PlayerFsmLifeObject hero)
            return false;
        var wasFree = hero.CanUseAnything;
        if (button(hero))
            return true;
        if (!wasFree && patience > 0)
            (m_pressedEarly, m_fPatience) = (button, patience);
        return false;
    }

    void TryEarlyPress()
    {
        if (m_pressedEarly is not { } button)
            return;
        var isFree = Led is PlayerFsmLifeObject { CanUseAnything: true };
        if (!isFree && (m_fPatience -= Time.Delta) > 0)
            return;
        m_pressedEarly = null;
        if (isFree && !VezControllerManager.Instance.IsWarping())
            button(Led!);
    }
}
