using System.Numerics;
using Rules.Fight;
using static Game.Stage.VezControllerManager;

namespace Game.Battle;

// What the player's hands do goes to whoever is on the field.
partial class VezPlayerManager
{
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
    void DEventPadTransClick(bool isSpirit) => Led?.PadTransClick(isSpirit);
    bool DEventPadSkillClick(ActiveSlotType slot, bool isForced) => Led?.PadSkillClick(slot, isForced) ?? false;
    bool DEventPadSkillRelease(ActiveSlotType slot) => Led?.PadSkillRelease(slot) ?? false;
    void DEventPadSkillMainClick() => Led?.PadSkillMainClick();
    void DEventPadLinkTagSkillClick() => Led?.PadLinkTagSkillClick();
    void DEventPadBlitzAttackClick() => Led?.PadBlitzAttackClick();
    void DEventPadFollowerAttackClick() => Led?.PadFollowerAttackClick();
    void DEventPadRageModeClick() => Led?.PadRageModeClick();
}
