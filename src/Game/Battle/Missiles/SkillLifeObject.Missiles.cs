using System.Numerics;
using Engine.Core;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Battle;

// What its missiles do when they arrive. Those of another player are only seen: the server tells what they do.
partial class SkillLifeObject
{
    const float UsualScope = 10;

    public void MissileTrapNAttackTarget(GameObject? goTarget)
    {
        if (Struck(goTarget) is not { } target)
            return;
        if (target.IsDying())
        {
            HitLog.Note(this, target, Miss.Dead);
            return;
        }
        target.UnderAttackChangeStatus(GameObject, eEventKnockBack, null);
        target.UnderAttackNormal(this, bMissile: true);
    }

    public void MissileNAttackTarget(GameObject? goTarget, MissileExpInfo sExpInfo)
    {
        if (Struck(goTarget) is not { } target)
            return;
        if (target.IsDying())
        {
            HitLog.Note(this, target, Miss.Dead);
            return;
        }
        target.UnderAttackChangeStatus(GameObject, eEventNatk, null);
        target.UnderAttackNormal(this, bMissile: true);
        if (this is PlayerLifeObject && target is MonsterLifeObject) // a thrown blow is felt like one that is struck
            target.UnderAttackChangeStatus(GameObject, eEventPause, null);
        Actors.ReportHit(this, target, HitType.NormalMissile, 0, eEventNatk, 0, sExpInfo.iNatkSequence);
    }

    public void MissileNAttackScopeTarget(MissileExpInfo sExpInfo)
    {
        var hasHit = false;
        using var enemies = Actors.HoldTargets(GameObject);
        foreach (var enemy in enemies)
        {
            if (Struck(enemy) is not { } target)
                continue;
            var middle = target.GetDummy("Dum_Hit").Transform.Position;
            if (Vector3.Distance(middle, sExpInfo.v3ExpDestPos) >= sExpInfo.fExpScope + target.GetRange())
                continue;
            MissileNAttackTarget(enemy, sExpInfo);
            hasHit = true;
        }
        if (!hasHit)
            HitLog.Note(this, null, Miss.OutOfReach);
    }

    /// <summary>Draws the target to the missile, and doesn't hurt.</summary>
    public void MissileGrabAttackTarget(MissileExpInfo sExpInfo)
    {
        if (sExpInfo.uiSkillCode != 0 && Struck(sExpInfo.goTarget) is { } target)
            Grab(target, sExpInfo);
    }

    public void MissileSAttackTarget(MissileExpInfo sExpInfo)
    {
        if (sExpInfo.uiSkillCode == 0 || Struck(sExpInfo.goTarget) is not { } target)
            return;
        target.UnderAttackChangeStatus(GameObject, sExpInfo.eInputEventType, null);
        Blast(target, sExpInfo);
    }

    public virtual void MissileGrabAttackScopeExplosion(MissileExpInfo sExpInfo) => Explode(sExpInfo, static (owner, target, info) =>
    {
        owner.Grab(target, info);
        target.UnderAttackChangeStatus(owner.GameObject, eEventSkill, null);
        owner.Hurt(target, info, eEventSkill);
    });

    public virtual void MissileSAttackScopeExplosion(MissileExpInfo sExpInfo) => Explode(sExpInfo, static (owner, target, info) =>
    {
        if (info.eInputEventType == eEventSkillGrab)
            owner.Grab(target, info);
        else
            target.UnderAttackChangeStatus(owner.GameObject, info.eInputEventType, null);
        owner.Blast(target, info);
    });

    /// <summary>A missile of its own has hit.</summary>
    public void CheckMissileTerms(bool bSatkSuc) => CountAttack(bSatkSuc);

    void Explode(in MissileExpInfo info, Action<SkillLifeObject, BaseLifeObject, MissileExpInfo> hit)
    {
        if (info.uiSkillCode == 0)
            return;
        var scope = info.fExpScope == 0 ? UsualScope : info.fExpScope;
        var hasHit = false;
        using var enemies = Actors.HoldTargets(GameObject);
        foreach (var enemy in enemies)
        {
            if (Struck(enemy) is not { } target
                || Vector3.Distance(target.Transform.Position, info.v3ExpDestPos) >= scope + target.GetRange())
                continue;
            hit(this, target, info);
            hasHit = true;
        }
        if (hasHit)
            CheckMissileTerms(true);
        else
            HitLog.Note(this, null, Miss.OutOfReach);
    }

    void Grab(BaseLifeObject target, in MissileExpInfo info) =>
        target.UnderAttackChangeStatus(info.goMissile ? info.goMissile : GameObject, eEventSkillGrab, Boxed.ZeroFloat);

    /// <summary>Hurts a target, and pushes it away from the explosion rather than from the owner.</summary>
    void Blast(BaseLifeObject target, in MissileExpInfo info)
    {
        target.DmgMoveBackDir = target.Transform.Position - info.v3ExpDestPos;
        Hurt(target, info, info.eInputEventType);
    }

    void Hurt(BaseLifeObject target, in MissileExpInfo info, eInputType how)
    {
        var conditions = Attr.StatusBuff;
        var now = conditions.SkillAddDmgPer;
        // What helps one skill is over before this arrives.
        conditions.SetValue(StatusType.SkillAddDmgPer, info.fSkillAddDmgPer);
        target.UnderAttackINS(this, info.uiSkillCode, bMissile: true);
        conditions.SetValue(StatusType.SkillAddDmgPer, now);
        Actors.ReportHit(this, target, HitType.SkillMissile, info.uiSkillCode, how, 0, info.iSkillSequence);
    }

    /// <summary>Whom a missile hits. None if nobody is there, or nobody may be hurt just now.</summary>
    BaseLifeObject? Struck(GameObject? target)
    {
        Miss why;
        if (IsNetPlayer())
            why = Miss.LeftToServer;
        else if (!Actors.IsTargetsWithTag)
            why = Miss.Truce;
        else if (!target)
            why = Miss.NoTarget;
        else if (!target.ActiveSelf)
            why = Miss.Hidden;
        else
            return target.Actor();
        HitLog.Note(this, target.Actor(), why);
        return null;
    }
}
