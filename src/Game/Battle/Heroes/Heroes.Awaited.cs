/*
 * Lets the callers of heroes and followers compile and run with next to no behaviour behind them.
 * The SetInfo methods keep the numbers they are given, commands do nothing, and questions are
 * answered with 0, null, false or a default.
 */
using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.Tables;

namespace Game.Battle;

// What the registry calls of heroes and followers before those are there. Whoever brings them takes this file out.
public class PlayerFsmLifeObject : PlayerLifeObject
{
    public int CurFsm => 0;
    /// <summary>
    /// The hero's data is not read: whoever it is, the maximum health becomes 1000.
    /// </summary>
    public void SetStatus(Model.HeroData hero) => Attr.SetMaxHP(1000);
    public void SetInfo(long serial, uint unit, long partner) => (m_lSerialID, UnitID, TagSerialID) = (serial, unit, partner);
}

public class FollowerLifeObject : SkillLifeObject
{
    public GameObject? Owner { get; set; }
    /// <summary>
    /// The clip is ignored; only the serial and the unit are kept.
    /// </summary>
    public void SetInfo(long serial, uint unit, eSpawnType clip) => (m_lSerialID, UnitID) = (serial, unit);
    public void PadFollowerAttackClick() { }
}

public class FollowerFsmLifeObject : FollowerLifeObject;

static class AwaitedHero
{
    /// <summary>
    /// These are extension members, so an instance member of PlayerLifeObject that fits the same
    /// call is chosen before them, without any error.
    /// </summary>
    extension(PlayerLifeObject hero)
    {
        public int RebirthCount => 0;
        // Null for every hero, so callers have to check before they use it.
        public SkillSet? Skills => null;
        public PCSkillSet GetSkillSet(uint skill) => default;
        public void PadRunningToDir(Vector3 way, float angle, float held) { }
        public void PadCenterStopMoving() { }
        public void PadNAttackClick() { }
        public void PadTransClick(bool isSpirit) { }
        // False tells the caller that the press was not taken.
        public bool PadSkillClick(ActiveSlotType slot, bool isForced) => false;
        public bool PadSkillRelease(ActiveSlotType slot) => false;
        public void PadSkillMainClick() { }
        public void PadLinkTagSkillClick() { }
        public void PadBlitzAttackClick() { }
        public void PadFollowerAttackClick() { }
        public void PadRageModeClick() { }
        public void ApplyComboStack(int stack) { }
        public void ApplyAttribute(BaseObjectAttribute other) { }
        public void ApplyCoolTime(SkillSet? other) { }
        public void ApplyRebirthCount(int count) { }
        public void ApplyAttackPanel(bool wasSpirit, float secondsLeft, CharacterConstant other) { }
        public void ApplyUptime() { }
        public void ReSetCollisionRadius(BaseLifeObject other) { }
        // An empty sequence: a routine that runs it is finished at its first step.
        public IEnumerator TransEnd() => Array.Empty<object>().GetEnumerator();
        public void SetStageClear() { }
        public void SetRebirth() { }
        public void SetForceRagePointMax() { }
        public void SetForceRageModeDisable() { }
        public void UseSkillSlot(ActiveSlotType slot, float seconds) { }
    }
}
