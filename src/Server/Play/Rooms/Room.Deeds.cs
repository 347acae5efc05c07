using System.Numerics;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.ePlayerFsm;

namespace Server.Play;

// What games say that their heroes do. It is passed on to the others as
// far as it can be true; the rest is dropped without a word.
partial class Room
{
    /// <summary>How far two runners may be from where they were last heard of, with both their girths.</summary>
    const float Slack = 6;

    const float MissileReach = 30;

    /// <summary>
    /// A skill can come back sooner than its table says, by gear and options, but not sooner than this share.
    /// </summary>
    const float ShortestCoolDown = 0.4f;

    const float SecondsBetweenSkills = 0.2f, SecondsOfASkill = 6, SecondsOfAChain = 2.5f, SecondsOfAFlight = 1.5f;

    /// <summary>Normal attacks land once in so many seconds, taken over a burst of some.</summary>
    const float SecondsOfAStrike = 0.15f, SecondsOfABurst = 0.6f;

    const int LongestClipName = 40;

    /// <summary>
    /// How many reports in a row may be lost. Whoever counted further ahead would never be seen to move again.
    /// </summary>
    const uint MostLost = 1000;

    /// <summary>
    /// For so many seconds in a row a body can be up from where its hero
    /// stands, by leaps, throws and flights out of the picture.
    /// </summary>
    const double LongestFlight = 5;

    /// <summary>The nearest place on which somebody can stand.</summary>
    public Vector3 OnGround(Vector3 place) => ring.Hold(place);

    protected virtual void TakeDeed(Fighter from, Packet packet)
    {
        switch (packet.Id)
        {
            case MsgID.MsgUdppvproomMove or MsgID.MsgTcppvproomMoveSub:
                Move(from, Wire.Parse<PVPRoomMove>(packet.Body), isSure: packet.Id == MsgID.MsgTcppvproomMoveSub);
                break;
            case MsgID.MsgTcppvpstatus when from.IsStanding:
                Act(from, Wire.Parse<TCPPVPStatus>(packet.Body));
                break;
            case MsgID.MsgTcppvpattackMissile when from.IsStanding:
                var shot = Wire.Parse<TCPPVPAttackMissile>(packet.Body);
                if (from.BodyOf(shot.MyCharacter) != null
                    && Tables.Missile.FindContext(shot.MissileId) != null)
                    Tell(packet.Id, shot, but: from);
                break;
            case MsgID.MsgTcppvphit:
                Claim(from, Wire.Parse<TCPPVPHitRequest>(packet.Body));
                break;
            case MsgID.MsgTcppvPresetBlitzPoint:
                from.Blitz = 0;
                break;
        }
    }

    public void Move(Fighter who, PVPRoomMove move, bool isSure)
    {
        if (who.BodyOf(move.CharacterIdx) is not { } body
            || move.Pos.ToVector() is not { } place
            || move.Lookat.ToVector() == null
            || who.Sequences.GetValueOrDefault(body.Serial) is var last
                && (move.Sequence < last || move.Sequence > last + MostLost)
            || Vector3.Distance(place, OnGround(place)) > Slack)
            return;
        who.Sequences[body.Serial] = move.Sequence;
        if (body == who.Body)
            who.Place = OnGround(place);
        if (!CanBeUp(who, move.LogicalPos.ToVector() ?? default))
            move.LogicalPos = Vector3.Zero.ToWire();
        move.Entity = who.Card.Entity;
        move.UserIdx = 0;
        move.TargetCharacterIdx = 0;
        if (isSure)
            Tell(MsgID.MsgTcppvproomMoveSub, move, but: who);
        else
            foreach (var other in Fighters.Where(other => other != who))
                other.Guest?.SendQuickly(MsgID.MsgUdppvproomMove, move);
    }

    /// <summary>Blows pass below a body that is up. So it has to be down for as long as it was up too long.</summary>
    bool CanBeUp(Fighter who, Vector3 offset)
    {
        var seconds = who.HeardOf == 0 ? 0 : Now - who.HeardOf;
        who.HeardOf = Now;
        who.SecondsUp = Math.Clamp(who.SecondsUp + (offset.Length() > 1 ? seconds : -seconds), 0, 2 * LongestFlight);
        return who.SecondsUp <= LongestFlight;
    }

    /// <summary>Takes a new state of a body. Nobody is dead because it says so.</summary>
    public void Act(Fighter who, TCPPVPStatus status)
    {
        var state = (ePlayerFsm)status.EFsmStatus;
        if (who.BodyOf(status.MyCharacter) is not { } body
            || state is < (ePlayerFsm)(-1) or >= Max or Dead
            || status.Motion.Length > LongestClipName
            || status.Motion.EndsWith(Motions.GetAniSuffix(eAniName.eDIE)))
            return;
        Tell(MsgID.MsgTcppvpstatus, status, but: who);
        if (state is TagIn or INSTagIn && !status.ExitStatus && who.Body != body)
            ComeIn(who, body, bySkill: state == INSTagIn);
        if (body != who.Body)
            return;
        who.Place = status.Pos.ToVector() is { } place ? OnGround(place) : who.Place;
        if (status.Motion != "")
            who.Clip = status.Motion;
        if (state < 0 || status.ExitStatus)
            return;
        var hasFallen = who.State is >= DmgKnockBackStrong and <= DmgAir;
        who.State = state;
        who.StateSince = Now;
        var id = state == INSPS && status.SkillId == 0 ? Motions.PlainPatternSkill : status.SkillId;
        var isBegun = body.Arts.Find(art => art.Row.m_uID == id) is { } skill && BeginSkill(who, skill);
        var canRage = state == Rage && who.Attr.GetRagePointRate() == 1;
        who.IsProtected = isBegun || canRage || state is Dodge or TagIn or INSTagIn || state == Up && hasFallen;
        if (canRage)
            BeginRage(who);
    }

    /// <summary>
    /// The partner comes fresh: what the other one has gathered and suffered stays behind. Who comes by a skill is the
    /// stronger, the more of them there were before.
    /// </summary>
    void ComeIn(Fighter who, Body body, bool bySkill)
    {
        who.Body = body;
        who.Blitz = 0;
        who.Combo = default;
        End(who, static _ => true);
        if (!bySkill)
            return;
        var help = Tables.Condition.Collection
            .GetValueOrDefault(body.Row.GetComboStackCondition(who.ComboStack));
        if (help is { m_eUse: UseType.BUFF })
            Lay(help, who, who);
        who.ComboStack = 0;
    }

    bool IsSafe(Fighter who)
    {
        if (!who.IsProtected)
            return false;
        var second = Now - who.StateSince;
        return second < SecondsOfAFlight && Protection.ComesWith(who.State)
            || Protection.HasAt(who.Body.EventsOf(who.Clip), second);
    }

    bool BeginSkill(Fighter who, Art skill)
    {
        if (who.Uses.TryGetValue(skill, out var last)
            && Now - last.Begun < Math.Max(SecondsBetweenSkills, skill.CoolTime * ShortestCoolDown))
            return false;
        if (skill.Place >= PCSkillSet.PATTERN_SKILL_1
            && !who.Uses.Any(use => use.Key.Place <= PCSkillSet.UNIQUE_LINK && Now - use.Value.Begun < SecondsOfAChain))
            return false;
        if (skill.Place == PCSkillSet.BLITZ_ATTACK)
        {
            if (who.Blitz < who.Body.Row.m_iBlitzPointMax)
                return false;
            who.Blitz = 0;
        }
        // What helps the next skill goes on until another one begins, for the sake of its missiles.
        End(who, one => one.Row.m_eCondition == ConditionType.BUFF_NEXT_SKILL_DMG_UP
            && who.Uses.Any(use => use.Key.Damage > 0 && use.Value.Begun >= one.Until - one.Row.m_fTime));
        if (skill.Place <= PCSkillSet.UNIQUE_LINK)
            who.ComboStack++;
        who.Uses[skill] = (Now, []);
        return true;
    }

    /// <summary>Begins a rage, which makes the first two chains ready again.</summary>
    void BeginRage(Fighter who)
    {
        who.Attr.InitRagePoint();
        who.RageUntil = Now + who.Body.Row.m_iRageModeTime;
        foreach (var skill in who.Uses.Keys.Where(skill => skill.Place <= PCSkillSet.SKILL2_LINK2).ToList())
            who.Uses.Remove(skill);
        TellRage(who);
    }

    /// <summary>
    /// A game has found a hit. It is believed of somebody who stands, on an
    /// enemy within reach, and no more often than it could be.
    /// </summary>
    public void Claim(Fighter attacker, TCPPVPHitRequest hit)
    {
        var target = Fighters.Find(one => one.BodyOf(hit.EnemyCharacter) != null);
        if (Phase != Phases.Playing || !attacker.IsStanding || attacker.BodyOf(hit.MyCharacter) is not { } body
            || target is not { IsStanding: true } || target.Card.Team == attacker.Card.Team || IsSafe(target))
            return;
        var type = (HitType)hit.HitType;
        var distance = Vector3.Distance(attacker.Place, target.Place) - target.Radius;
        if (!target.Admits(isSkill: type is HitType.Skill or HitType.SkillMissile))
            return;
        if (type is HitType.Skill or HitType.SkillMissile)
        {
            if (body.Arts.Find(art => art.Row.m_uID == hit.Skillid) is not { Damage: > 0 } skill
                || !attacker.Uses.TryGetValue(skill, out var use)
                || Now - use.Begun > SecondsOfASkill || use.Hit.Count(one => one == target) >= skill.MostHits
                || distance > (skill.Row.m_uMissileTIDRef != 0 ? MissileReach : skill.Reach + Slack))
                return;
            use.Hit.Add(target);
            Strike(attacker, target, hit, skill.Damage, skill);
        }
        else if (type is HitType.Normal or HitType.NormalMissile && body.Strikes is [var first, ..])
        {
            var blow = Array.Find(body.Strikes, one => one.szAniName == attacker.Clip) ?? first;
            var paidOff = Math.Max(Now, attacker.StrikesUntil.GetValueOrDefault(target)) + SecondsOfAStrike;
            if (paidOff > Now + SecondsOfABurst
                || distance > (blow.uiNatkMissile != 0 ? MissileReach : blow.fHitRange + Slack))
                return;
            attacker.StrikesUntil[target] = paidOff;
            Strike(attacker, target, hit, blow.fDamageRate, null);
        }
    }
}
