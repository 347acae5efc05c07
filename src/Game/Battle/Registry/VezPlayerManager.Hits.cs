/*
 * Finds out whom a blow reaches and applies it. The entry points for skills, for heroes' normal
 * attacks and for those of monsters first prepare the shared m_listTargets and then call
 * CheckAngleAttackSuc, which reads it; whoever calls that directly must have filled the list.
 * There a candidate is tested for reach, shape and height in turn, and failing leaves a reason for
 * HitLog. StrikeNormally, IsInStrip and ReportHit serve that loop, while GetTatkCollisionTarget
 * goes its own way with allies and touch.
 */
using System.Numerics;
using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Battle;

// Who is hit by a blow. Each of these answers the last one who was moved by it.
partial class VezPlayerManager
{
    const float NormalHeight = 1;
    const int LastHitsKept = 16;

    /// <summary>Who has lately survived a hero's normal attack.</summary>
    readonly List<GameObject> m_listUnderNatkMob = [];

    public GameObject? CheckAngleSAttackSuc(GameObject goPlayer, SkillInfo cSkillinfo, eInputType eInputAtkType, object? oParam)
    {
        var type = (eSkillTargetType)cSkillinfo.m_iTargetType;
        // A skill that includes its user strikes them here, with no test of shape or height, and
        // this does not count as a hit in CheckAngleAttackSuc.
        if (type is eSkillTargetType.eMe or eSkillTargetType.eMe_eAlly or eSkillTargetType.eAll or eSkillTargetType.eTarget_Me
            && goPlayer.Actor() is { } self)
            self.UnderAttackINS(self, cSkillinfo.m_uID, bMissile: false);
        SetSAttackTargetType(type, goPlayer);
        return CheckAngleAttackSuc(goPlayer, cSkillinfo.m_eGridType, cSkillinfo.m_iHitAngle, cSkillinfo.m_fHitWidth,
            cSkillinfo.m_fHitRange, cSkillinfo.m_fHitHeight, eInputAtkType, cSkillinfo, oParam, 1);
    }

    /// <summary>A hero's normal attack.</summary>
    public GameObject? CheckAngleNAttackSuc(GameObject goPlayer, PcNatkContext cNatkContext, eInputType eInputAtkType, object? oParam)
    {
        GetTargetsWithTag(goPlayer, m_listTargets);
        return CheckAngleAttackSuc(goPlayer, cNatkContext.eGridType, cNatkContext.fHitAngle, cNatkContext.fHitWidth,
            cNatkContext.fHitRange, NormalHeight, eInputAtkType, null, oParam, cNatkContext.fDamageRate);
    }

    /// <summary>The normal attack of a monster or a follower.</summary>
    public GameObject? CheckAngleNAttackMobSuc(GameObject goPlayer, float fAngle, float fRange, float fHeight,
        eInputType eInputAtkType, object? oParam, float fNAtkRatio)
    {
        GetTargetsWithTag(goPlayer, m_listTargets);
        return CheckAngleAttackSuc(goPlayer, GridType.SECTOR, fAngle, 0, fRange, fHeight, eInputAtkType, null, oParam, fNAtkRatio);
    }

    /// <summary>Strikes those of the common list who are within a shape.</summary>
    /// <param name="fHeight">How far above the attacker's head it still reaches somebody's feet.</param>
    public GameObject? CheckAngleAttackSuc(GameObject goPlayer, GridType eGridType, float fAngle, float fWidth, float fRange,
        float fHeight, eInputType eInputAtkType, SkillInfo? cSkillinfo, object? oParam, float fNAtkRatio)
    {
        if (goPlayer.Actor() is not { Transform: var body } attacker)
            return null;
        var isNormal = eInputAtkType is >= eEventNatk and <= eEventKnockDownRot;
        var isSkill = eInputAtkType is >= eEventSkill and <= eEventSkillKnockDownRot;
        // AddHitPos shifts the centre along the attacker's own axes: Z 1 and X 0.5 put it 1 ahead
        // and 0.5 to the right. Its Y is not read.
        var middle = body.Position + body.Forward * attacker.AddHitPos.Z + body.Right * attacker.AddHitPos.X;
        var ahead = body.Forward.Turned(attacker.AddHitAngle);
        // With the top dummy at 1.8 and fHeight 1, feet at 2.8 or higher are out of the blow.
        var highest = attacker.GetDummy("Dum_Top").Transform.Position.Y + fHeight;
        var skill = cSkillinfo?.m_uID ?? 0;
        GameObject? moved = null;
        var hasHit = false;
        BaseLifeObject? nearest = null;
        // The reason to start from. Passes replaces it only by a greater one, so the order of the
        // values of Miss decides what is logged, and among equals the first target stays.
        var miss = IsTargetsWithTag ? Miss.NoTarget : Miss.Truce;
        if (isSkill && attacker is SkillLifeObject dasher && dasher.GetIgnoreTargetList() is [.., var hitBefore])
        {
            nearest = hitBefore.Actor();
            miss = Miss.AlreadyHit;
        }

        using var candidates = new HeldTargets(m_listTargets, spareLists);
        foreach (var candidate in candidates)
        {
            if (candidate.Actor() is not { } target)
                continue;
            var way = target.Transform.Position - middle;
            // Bodies have a width, so the range is stretched. With fRange 3, a target of 0.5 and
            // an attacker of 0.4, a circle or quad reaches 3.5, a sector of 90 degrees 3.9, and
            // one of 360 degrees just 3.
            var reach = fRange;
            if (eGridType is GridType.CIRCLE or GridType.QUAD)
                reach += target.GetRange();
            else if (fAngle != 360)
                reach += target.GetRange() + attacker.GetRange();
            if (way.Length() > reach)
            {
                Passes(target, Miss.OutOfReach);
                continue;
            }
            // Whoever is closer than the attacker's own range counts as inside, whatever the shape
            // or direction. Otherwise a sector of 90 degrees takes 45 to each side, and a circle
            // needs nothing beyond the reach tested above.
            var isInShape = Distance(goPlayer, candidate) < attacker.GetRange() || eGridType switch
            {
                GridType.SECTOR => way.AngleTo(ahead) <= fAngle / 2,
                GridType.CIRCLE => true,
                GridType.QUAD => IsInStrip(target, middle, ahead, fWidth, fRange),
                _ => false,
            };
            if (!isInShape)
            {
                Passes(target, Miss.OutOfAngle);
                continue;
            }
            if ((isNormal || isSkill) && attacker is SkillLifeObject caster && IsOwnPlayer(goPlayer))
                ReportHit(caster, target, isSkill ? HitType.Skill : HitType.Normal, isSkill ? skill : 0,
                    eInputAtkType, oParam as int? ?? 0, isSkill ? caster.CurSkillSequence : caster.CurNatkSequence);
            if (target.GetDummy("Dum_Bottom").Transform.Position.Y >= highest || !target.IsNatkAbleTarget())
            {
                Passes(target, target.IsNatkAbleTarget() ? Miss.TooHigh : Miss.Dead);
                continue;
            }
            if (target.UnderAttackChangeStatus(goPlayer, eInputAtkType, oParam))
                moved = candidate;
            // Input types that are neither skill nor normal attack only change the target's
            // status: they bring no damage here, no count and no note in the log.
            if (isSkill)
                target.UnderAttackINS(attacker, skill, bMissile: false);
            else if (isNormal)
                StrikeNormally(attacker, target, fNAtkRatio);
            if (eInputAtkType == eEventSkillDashAtk)
                SetTargetWithIgnore(goPlayer, candidate);
            hasHit |= isNormal || isSkill;
        }
        // Counted once per blow, however many it struck. A normal attack has no cSkillinfo, and
        // null differs from eMe, so its misses are noted too.
        if (hasHit)
            attacker.CountAttack(isSkill);
        else if ((isNormal || isSkill) && cSkillinfo?.m_iTargetType != (int)eSkillTargetType.eMe)
            HitLog.Note(attacker, nearest, miss);
        return moved;

        void Passes(BaseLifeObject target, Miss why)
        {
            if (why > miss)
            {
                nearest = target;
                miss = why;
            }
        }
    }

    void StrikeNormally(BaseLifeObject attacker, BaseLifeObject target, float ratio)
    {
        target.UnderAttackNormal(attacker, bMissile: false, ratio);
        if (attacker.IsMonster() || target.IsDying())
            return;
        // At 16 the oldest makes room. A target may stand in the list several times, once for each
        // blow it survived.
        if (m_listUnderNatkMob.Count == LastHitsKept)
            m_listUnderNatkMob.RemoveAt(0);
        m_listUnderNatkMob.Add(target.GameObject);
    }

    /// <summary>By the point of its skin that is nearest.</summary>
    static bool IsInStrip(BaseLifeObject target, Vector3 from, Vector3 ahead, float width, float length)
    {
        var way = target.Transform.Position - from;
        // A target 5 away with a range of 1 is tested at 4. The floor of 0.01 keeps the point on
        // the target's side when the bodies overlap, since one at no distance would fail the test
        // for being ahead.
        var skin = from + way.Unit() * Math.Max(0.01f, way.Length() - target.GetRange());
        return CheckSquareAttackSuc(from, skin, width, length, ahead);
    }

    /// <summary>A point lies in a strip of that width ahead, and no further off than its length.</summary>
    public static bool CheckSquareAttackSuc(Vector3 goAttackerPos, Vector3 goTargetPos, float fHDist, float fVDist, Vector3 v3Forward)
    {
        var way = goTargetPos - goAttackerPos;
        var ahead = v3Forward.Flat();
        // The edges are outside. Length is measured straight to the point, not along the strip:
        // with width 2 and length 5, a point 4.95 ahead and 0.9 aside is 5.03 away, and so is out.
        return Math.Abs(ahead.SideOf(way)) < fHDist / 2 && Vector3.Dot(ahead, way) > 0 && way.Length() < fVDist;
    }

    /// <summary>Somebody who is thrown hits those of its own side whom it touches.</summary>
    public void GetTatkCollisionTarget(GameObject goPlayer, eInputType eNatkType)
    {
        GetTargetsWithTagAlly(goPlayer, m_listTargets);
        using var allies = new HeldTargets(m_listTargets, spareLists);
        foreach (var one in allies)
        {
            if (goPlayer.Actor() is not { } thrown
                || one.Actor() is not { } ally
                || !ally.IsNatkAbleTarget()
                || !Touches(thrown, ally, 0.5f))
                continue;
            ally.UnderAttackChangeStatus(goPlayer, eNatkType, null);
            ally.UnderAttackNormal(thrown, bMissile: false);
        }
    }

    /// <summary>In a live match the server hears of the hits of those whom this game answers for.</summary>
    internal void ReportHit(SkillLifeObject attacker, BaseLifeObject target, HitType type, uint skill,
        eInputType how, int parameter, int sequence)
    {
        // Goes on only with a PVP connection, and only for the player's own attacker or a net
        // monster.
        if (VezNetworkManger.TCP_PVP is not { } server
            || !IsOwnPlayer(attacker.GameObject) && !attacker.IsNetMonster())
            return;
        var hero = attacker as PlayerFsmLifeObject;
        // An attacker that is no PlayerFsmLifeObject reports state 0 and NONE. A hero's skill set
        // is looked up only for a skill, as normal attacks pass 0.
        var state = hero ? (int)hero.CurFsm : 0;
        var place = hero && skill != 0 ? hero.GetSkillSet(skill) : PCSkillSet.NONE;
        server.ReqTcpPVPHit(
            attacker.SerialID, target.SerialID, target.EntityID, (uint)type, skill, (int)how, parameter, state, place, sequence);
    }
}
