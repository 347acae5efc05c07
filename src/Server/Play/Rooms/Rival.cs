using System.Numerics;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Fight;
using Rules.Matches;
using Rules.Tables;
using static Rules.Fight.eAniEventType;
using static Rules.Fight.eInputType;

namespace Server.Play;

/// <summary>
/// Leads a made-up player: it runs, strikes, uses skills and dodges by the timing of its hero's own clips,
/// and tells the room of it as a game would. It hesitates a little between things, as people do.
/// </summary>
sealed class Rival(Room room, Fighter fighter)
{
    const float Girth = 1, Spacing = 1.4f, ShootingRange = 10, MissileSpeed = 30;
    const float SecondsOfFlinch = 0.3f, SecondsOfFall = 0.9f, SecondsOfRising = 0.75f, FallSpeed = 8;

    /// <summary>The least pause between two chains of skills: who uses one is hardly hurt.</summary>
    const float SecondsBetweenChains = 4;

    /// <summary>What the current clip still has in store, by the room's clock.</summary>
    readonly List<(double At, Action Do)> cues = [];

    /// <summary>Hits of missiles that are on their way.</summary>
    readonly List<(double At, TCPPVPHitRequest Hit)> flying = [];

    readonly Dictionary<Art, double> readyAt = [];
    (double From, double To, Vector3 Velocity) slide;
    Vector3 ahead = -fighter.Place.Flat();
    double busyUntil, nextReport, nextChain;
    uint sequence;
    int strikes;
    Fighter? target;

    /// <summary>The skill that the one before has opened, if it is a chain.</summary>
    Art? nextLink;

    public Fighter Fighter => fighter;

    Body Body => fighter.Body;
    bool IsShooter => Body.Strikes is [{ uiNatkMissile: not 0 }, ..];
    float Distance => Vector3.Distance(fighter.Place, target!.Place) - target.Radius;

    public void Tick(float seconds)
    {
        while (flying.FindIndex(one => one.At <= room.Now) is >= 0 and var landed)
        {
            room.Claim(fighter, flying[landed].Hit);
            flying.RemoveAt(landed);
        }
        if (!fighter.IsStanding)
            return;
        if (fighter.IsHeld() && fighter.State != ePlayerFsm.DmgStun)
            Interrupt(ePlayerFsm.DmgStun, eAniName.eSTUN, 0);
        while (cues.FindIndex(cue => cue.At <= room.Now) is >= 0 and var due)
        {
            var cue = cues[due];
            cues.RemoveAt(due);
            cue.Do();
        }
        if (room.Now >= slide.From && room.Now < slide.To)
            Step(slide.Velocity * seconds);
        if (room.Now >= busyUntil && !fighter.IsHeld())
            Decide(seconds);
        if (room.Now >= nextReport)
            Report();
    }

    void Decide(float seconds)
    {
        if (target is not { IsStanding: true } || strikes == 0 && nextLink == null)
            target = room.Fighters.Where(one => one.IsStanding && one.Card.Team != fighter.Card.Team)
                .MinBy(one => Vector3.Distance(one.Place, fighter.Place));
        if (target == null)
        {
            Rest();
            return;
        }
        var link = nextLink;
        var reach = IsShooter ? ShootingRange : (Body.Strikes.ElementAtOrDefault(strikes)?.fHitRange ?? 0) + Girth;
        nextLink = null;
        if (room.FindLure(fighter) is { } lure)
            Run(lure, seconds);
        else if (link != null && Distance < link.Reach + 2 * Girth)
            Use(link);
        else if (target.State == ePlayerFsm.INS
            && Distance < 6
            && room.Luck.Next(4) == 0
            && FindReady(art => art.Place == PCSkillSet.DODGE) is { } dodge)
            Dodge(dodge);
        else if (strikes == 0 && room.Now >= nextChain && FindReady(art =>
            art.Place is PCSkillSet.SKILL1_BASIC or PCSkillSet.SKILL2_BASIC or PCSkillSet.UNIQUE_BASIC
            && Distance < Math.Min(ShootingRange,
                art.Reach)) is { } skill && !fighter.Has(ConditionType.DEBUFF_SILENCE))
            Use(skill);
        else if (Distance < reach && Body.Strikes.Length > 0)
            Strike();
        else
            Run(target.Place, seconds);
    }

    /// <summary>
    /// A skill that is ready and fits. At the beginning they come one after the other, rather than all at once.
    /// </summary>
    Art? FindReady(Predicate<Art> fits) => Body.Arts.Find(art =>
    {
        if (!readyAt.ContainsKey(art))
            readyAt[art] = room.Now + art.CoolTime * room.Luck.NextDouble() / 2;
        return room.Now >= readyAt[art] && fits(art);
    });

    // ---- What it does

    public void Rest()
    {
        cues.Clear();
        if (fighter.IsStanding && fighter.State != ePlayerFsm.BIdle)
            Enter(ePlayerFsm.BIdle, ClipOf(eAniName.eBIDL));
    }

    void Run(Vector3 to, float seconds)
    {
        strikes = 0;
        ahead = (to - fighter.Place).Flat();
        if (fighter.State != ePlayerFsm.Run)
            Enter(ePlayerFsm.Run, ClipOf(eAniName.eRUN));
        Step(ahead * (Body.Row.m_fMoveSpeed * 0.85f * fighter.Speed() * seconds));
    }

    void Strike()
    {
        var blow = Body.Strikes[strikes];
        Enter(ePlayerFsm.NAtk1 + Math.Min(strikes, 3), blow.szAniName);
        Perform(blow.szAniName, blow.uiNatkMissile, blow.fHitRange, blow.fHitAngle, null);
        strikes = (strikes + 1) % Body.Strikes.Length;
        if (strikes == 0)
            Hesitate();
    }

    void Use(Art skill)
    {
        readyAt[skill] = room.Now + skill.CoolTime * 1.5f;
        nextChain = room.Now + SecondsBetweenChains;
        Enter(ePlayerFsm.INS, skill.Clip, skill);
        Perform(skill.Clip, skill.Row.m_uMissileTIDRef, skill.Row.m_fHitRange,
            skill.Row.m_eGridType == GridType.SECTOR ? skill.Row.m_iHitAngle : 360, skill);
        nextLink = skill.Row.m_uLinkSkillTIDRef != 0 && room.Luck.Next(3) > 0
            ? Body.Arts.Find(art => art.Place == skill.Place + 1)
            : null;
        if (nextLink == null)
            Hesitate();
    }

    void Dodge(Art dodge)
    {
        readyAt[dodge] = room.Now + 5;
        strikes = 0;
        busyUntil = room.Now + 0.5f;
        ahead = (fighter.Place - target!.Place).Flat().Turned(room.Luck.Next(-70, 70));
        Enter(ePlayerFsm.Dodge, ClipOf(eAniName.eINS_DOD), dodge);
        slide = (room.Now, room.Now + 0.35f, ahead * 17);
    }

    void Hesitate()
    {
        cues.Add((busyUntil + 0.2f, Rest));
        busyUntil += 0.4f + room.Luck.NextDouble() * 0.7f;
    }

    /// <summary>Turns to its target, and lets the clip's steps and blows come at their moments.</summary>
    void Perform(string clip, uint missile, float range, float angle, Art? skill)
    {
        var events = Body.EventsOf(clip);
        var enemy = target!;
        var way = (enemy.Place - fighter.Place).Flat();
        ahead = way == default ? ahead : way;
        busyUntil = room.Now + 0.3f;
        foreach (var (i, kind) in events.Kinds.Index())
        {
            var from = room.Now + events.arrDelayTime[i];
            var to = room.Now + events.arrEndTime[i];
            if (kind == Event_MoveToTarget && MotionParam.Int(events.arrParam2[i]) is 0 or 1 or 3)
                slide = (from, to, ahead * MotionParam.Float(events.arrParam[i]));
            else if (kind == Event_NextAttack)
                busyUntil = Math.Max(busyUntil, from + 0.1f);
            else if (Motions.IsAttackEvent(kind))
            {
                var moment = kind == Event_Attack_Dash ? Math.Max(from, to) : from;
                cues.Add((moment, () => Land(Motions.GetInputTypeFromEventType(kind))));
            }
        }

        void Land(eInputType how)
        {
            how = skill == null ? how : Motions.GetSkillInputType(how);
            if (missile != 0)
            {
                Shoot(enemy, missile, skill, how);
                return;
            }
            var type = skill == null ? HitType.Normal : HitType.Skill;
            foreach (var other in room.Fighters)
            {
                var there = other.Place - fighter.Place;
                if (there.Length() <= range + Girth + other.Radius
                    && (there.Length() < Girth || there.AngleTo(ahead) <= angle / 2))
                    room.Claim(fighter, HitOn(other, type, skill, how));
            }
        }
    }

    /// <summary>Sends missiles out. Of a swarm, a few find their mark.</summary>
    void Shoot(Fighter enemy, uint missile, Art? skill, eInputType how)
    {
        room.Tell(MsgID.MsgTcppvpattackMissile,
            new TCPPVPAttackMissile
            {
                MissileId = missile, MyCharacter = Body.Serial,
                EnemyCharacter = enemy.Body.Serial, Skillid = skill?.Row.m_uID ?? 0,
            });
        var distance = Vector3.Distance(fighter.Place, enemy.Place);
        if (distance >= 1.5f * ShootingRange)
            return;
        var type = skill == null ? HitType.NormalMissile : HitType.SkillMissile;
        var landing = room.Now + MatchRules.ReportDelay + distance / MissileSpeed;
        for (var i = 0; i < Math.Min(3, Body.HitsOf(missile)); i++)
            flying.Add((landing + i * 0.1f, HitOn(enemy, type, skill, how)));
    }

    TCPPVPHitRequest HitOn(Fighter other, HitType type, Art? skill, eInputType how) =>
        new()
        {
            HitType = (uint)type, MyCharacter = Body.Serial, EnemyCharacter = other.Body.Serial,
            Skillid = skill?.Row.m_uID ?? 0, EnemyInputType = (int)how,
        };

    // ---- What happens to it

    /// <summary>Flinches or falls. Like a person's hero, it does neither in the midst of a skill.</summary>
    public void TakeBlow(Fighter attacker, eInputType how)
    {
        if (!fighter.IsStanding
            || fighter.IsHeld()
            || fighter.State is ePlayerFsm.INS or ePlayerFsm.DmgKnockDown or ePlayerFsm.Up
            || how is eEventNatk or eEventOnlyDmg or eEventSkillOnlyDmg)
            return;
        if (how is eEventSkill or eEventAirAtk or eEventSkillAirAtk)
        {
            Interrupt(ePlayerFsm.Dmg, eAniName.eDMG_NOR, SecondsOfFlinch);
            return;
        }
        var away = (fighter.Place - attacker.Place).Flat();
        Interrupt(ePlayerFsm.DmgKnockDown, eAniName.eDMG_UP, SecondsOfFall + SecondsOfRising);
        ahead = away == default ? ahead : -away;
        slide = (room.Now, room.Now + SecondsOfFall / 2, away * FallSpeed);
        cues.Add((room.Now + SecondsOfFall, () => Enter(ePlayerFsm.Up, ClipOf(eAniName.eUP))));
    }

    void Interrupt(ePlayerFsm state, eAniName clip, float seconds)
    {
        strikes = 0;
        nextLink = null;
        busyUntil = room.Now + seconds;
        Enter(state, ClipOf(clip));
    }

    // ---- What it tells

    string ClipOf(eAniName slot) => Body.Prefix + Motions.GetAniSuffix(slot);

    /// <summary>Begins a state. Whatever the one before had in store is forgotten.</summary>
    void Enter(ePlayerFsm state, string clip, Art? skill = null)
    {
        cues.Clear();
        slide = default;
        if (fighter.State is ePlayerFsm.INS or ePlayerFsm.Dodge)
            room.Act(fighter, new() { MyCharacter = Body.Serial, EFsmStatus = (int)fighter.State, ExitStatus = true });
        room.Act(fighter, new()
        {
            MyCharacter = Body.Serial, EFsmStatus = (int)state, Motion = clip, SkillId = skill?.Row.m_uID ?? 0,
        });
    }

    /// <summary>Moves the rival, round the others rather than through them.</summary>
    void Step(Vector3 way)
    {
        var place = fighter.Place + way;
        foreach (var other in room.Fighters)
        {
            var spacing = Spacing + other.Radius;
            if (other == fighter || !other.IsStanding || Vector3.Distance(place, other.Place) >= spacing)
                continue;
            var aside = other == target
                ? fighter.Place - other.Place
                : place - other.Place + ahead.Turned(90) * 0.2f;
            place = other.Place + aside.Flat() * spacing;
        }
        fighter.Place = room.OnGround(place);
    }

    void Report()
    {
        nextReport = room.Now + MatchRules.ReportInterval - Room.Step / 2;
        room.Move(fighter, new()
        {
            CharacterIdx = Body.Serial, Pos = fighter.Place.ToWire(),
            Lookat = (fighter.Place + ahead).ToWire(), Sequence = ++sequence,
        }, isSure: false);
    }
}
