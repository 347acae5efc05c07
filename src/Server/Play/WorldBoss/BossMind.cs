using System.Numerics;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Fight;
using Rules.Matches;
using Rules.Tables;

namespace Server.Play;

/// <summary>
/// Plays the world boss by his rows and the timing of his clips. He aims when a
/// blow begins and not again, so whoever heeds the warning is missed.
/// </summary>
sealed class BossMind(BossRoom room, Fighter boss, WorldBossInfo row)
{
    const float SecondsOfAGrudge = 8, SecondsOfAPhaseChange = 2.2f, SecondsOfFollowThrough = 0.9f;
    const float SecondsOfFlight = 1.2f, SecondsOfMissiles = 6, SecondsBetweenMissileHits = 0.4f;
    const float BiteAngle = 160, HeroGirth = 0.5f;

    /// <summary>How often a made-up player gets out of the way.</summary>
    const double Heed = 0.65;

    readonly MonsterResInfo kind = Tables.Monster.GetMonsterResInfo(row.m_uMonsterResourceTIDRef)!;
    readonly List<(double At, Action Do)> cues = [];
    readonly Dictionary<SkillInfo, double> usedAt = [];
    readonly Dictionary<Fighter, double> missileHitAt = [];

    /// <summary>Made-up players who have seen the warning of the skill that is under way.</summary>
    readonly HashSet<Fighter> wary = [];

    Vector3 ahead = BaseTemplate.ConvertStringToVector3(row.m_szBOSSpawnLookDir).Flat();
    double? begun;
    double busyUntil, nextReport, nextChoice, nextBite, nextSkill;
    eMobFsm state = eMobFsm.BIdle;
    SkillInfo? announced;
    Fighter? target;

    /// <summary>How far the boss was brought, from 1 to 3.</summary>
    public int Phase { get; private set; } = 1;

    /// <summary>What he does next, ready or not; 0 leaves it to him.</summary>
    public uint WishedSkill { private get; set; }

    IEnumerable<Fighter> Standing => room.Members.Where(one => one.IsStanding);

    /// <summary>How far his target is from his skin.</summary>
    float Gap => Vector3.Distance(boss.Place, target!.Place) - boss.Radius;

    public void Tick(float seconds)
    {
        begun ??= room.Now;
        if (!boss.IsStanding)
            return;
        while (cues.FindIndex(cue => cue.At <= room.Now) is >= 0 and var due)
        {
            var cue = cues[due];
            cues.RemoveAt(due);
            cue.Do();
        }
        if (room.Now >= busyUntil)
            Decide(seconds);
        if (room.Now >= nextReport)
            Report();
    }

    void Decide(float seconds)
    {
        if (target is not { IsStanding: true } || room.Now >= nextChoice)
            ChooseTarget();
        if (Phase < 3 && boss.Attr.GetHPRate() <= (Phase == 1 ? row.m_fPhase2HpValue : row.m_fPhase3HpValue))
            ChangePhase();
        else if (target != null && (WishedSkill != 0 || room.Now >= nextSkill) && FindSkill() is { } skill)
            Use(skill);
        else if (target != null && Gap > kind.m_fNatkUseRange)
            Walk(seconds);
        else if (target != null && room.Now >= nextBite)
            Bite();
        else if (state != eMobFsm.BIdle)
            Enter(eMobFsm.BIdle, ClipOf(eAniName.eBIDL));
    }

    /// <summary>Chooses whom he fights: likeliest who has hurt him most, but nobody is safe.</summary>
    void ChooseTarget()
    {
        target = Standing.MaxBy(one => Math.Sqrt(room.DamageOf(one) + 1) * room.Luck.NextDouble());
        nextChoice = room.Now + SecondsOfAGrudge;
    }

    /// <summary>The skill that he has left alone longest, of those that are ready.</summary>
    SkillInfo? FindSkill()
    {
        var all = kind.m_arrSkillTIDRef
            .Select(Tables.Skill.Collection.GetValueOrDefault)
            .OfType<SkillInfo>();
        if (WishedSkill != 0)
        {
            var wished = all.FirstOrDefault(skill => skill.m_uID == WishedSkill);
            WishedSkill = 0;
            return wished;
        }
        return all.Where(skill => IsOfPhase(skill) && Gap <= skill.m_fSkillUseRange && room.Now >= ReadyAt(skill))
            .MinBy(skill => usedAt.GetValueOrDefault(skill));

        bool IsOfPhase(SkillInfo skill) => Phase switch
        {
            1 => skill.m_bIsPhase1Use,
            2 => skill.m_bIsPhase2Use,
            _ => skill.m_bIsPhase3Use,
        };

        double? ReadyAt(SkillInfo skill) =>
            usedAt.TryGetValue(skill, out var last) ? last + skill.m_fCoolTime : begun + skill.m_fPreCoolTime;
    }

    // ---- What he does

    void ChangePhase()
    {
        busyUntil = room.Now + SecondsOfAPhaseChange;
        room.Tell(MsgID.MsgTcppvpWorldBossPhaseChange, new TCPPvpWorldBossPhaseChangeResponse { Phase = ++Phase });
        Enter(eMobFsm.Cutscene, ClipOf(eAniName.ePHASE));
    }

    void Walk(float seconds)
    {
        if (state != eMobFsm.Run)
            Enter(eMobFsm.Run, ClipOf(eAniName.eRUN));
        Aim();
        boss.Place = room.OnGround(boss.Place + ahead * (kind.m_fMoveSpeed * seconds));
    }

    void Bite()
    {
        var clip = room.Luck.Next(100) < kind.m_fNatk1Chance ? eAniName.eNATK1 : eAniName.eNATK2;
        Perform(eMobFsm.NAtk, ClipOf(clip), how =>
        {
            foreach (var one in Standing.Where(one => IsWithin(one.Place, kind.m_fNatkHitRange, BiteAngle)))
                room.Maul(boss, one, HitType.Normal, null, how);
        });
        nextBite = room.Now + kind.m_fAttackCycleTime;
    }

    void Use(SkillInfo skill)
    {
        Perform(eMobFsm.INS, $"{boss.Body.Prefix}_{skill.m_szMotionName}", how =>
        {
            if (skill.m_uMissileTIDRef != 0)
                Shoot(skill);
            else
                foreach (var one in Standing.Where(one => IsWithin(one.Place, skill.m_fHitRange, skill.m_iHitAngle)))
                    room.Maul(boss, one, HitType.Skill, skill, Motions.GetSkillInputType(how));
        });
        usedAt[skill] = room.Now;
        nextSkill = busyUntil + kind.m_fSkillCycleTime;
        announced = skill.m_uMissileTIDRef == 0 ? skill : null;
        wary.UnionWith(Standing.Where(one => one.IsMadeUp && room.Luck.NextDouble() < Heed));
    }

    /// <summary>Plays a clip, and lands its blows. The games show it a little late, and those wait for them.</summary>
    void Perform(eMobFsm to, string clip, Action<eInputType> land)
    {
        Aim();
        Enter(to, clip);
        var events = boss.Body.EventsOf(clip);
        var start = room.Now + MatchRules.ReportDelay;
        busyUntil = start + SecondsOfFollowThrough;
        foreach (var (i, blow) in events.Kinds.Index().Where(one => Motions.IsAttackEvent(one.Item)))
        {
            var moment = events.arrDelayTime[i];
            var interval = MotionParam.Float(events.arrParam2[i]);
            do
            {
                cues.Add((start + moment, () => land(Motions.GetInputTypeFromEventType(blow))));
                busyUntil = Math.Max(busyUntil, start + moment + SecondsOfFollowThrough);
            }
            while (interval > 0 && (moment += interval) <= events.arrEndTime[i]);
        }
    }

    /// <summary>
    /// Sends a missile out. People's games say whom it hits; for made-up players it is a matter of luck.
    /// </summary>
    void Shoot(SkillInfo skill)
    {
        if (target is not { IsStanding: true } aim)
            return;
        room.Tell(MsgID.MsgTcppvpattackMissile, new TCPPVPAttackMissile
        {
            MissileId = skill.m_uMissileTIDRef, Skillid = skill.m_uID, MyCharacter = boss.Body.Serial,
            EnemyCharacter = aim.Body.Serial, MonsterLookat = ahead.ToWire(),
        });
        foreach (var one in Standing.Where(one => one.IsMadeUp && room.Luck.NextDouble() > Heed))
            cues.Add((room.Now + SecondsOfFlight, () => TakeMissileHit(one, skill.m_uID)));
    }

    public void TakeMissileHit(Fighter on, uint skillId)
    {
        if (usedAt.FirstOrDefault(use => use.Key.m_uID == skillId) is not ({ m_uMissileTIDRef: not 0 } skill, var used)
            || room.Now > used + SecondsOfMissiles
            || room.Now < missileHitAt.GetValueOrDefault(on) + SecondsBetweenMissileHits)
            return;
        missileHitAt[on] = room.Now;
        room.Maul(boss, on, HitType.SkillMissile, skill, eInputType.eEventSkill);
    }

    void Aim()
    {
        var way = (target!.Place - boss.Place).Flat();
        ahead = way == default ? ahead : way;
    }

    /// <summary>
    /// Whether a blow reaches a place, as the games draw it: a circle from his middle, a sector from his skin.
    /// </summary>
    bool IsWithin(Vector3 place, float range, float angle)
    {
        var way = place - boss.Place;
        return angle >= 360
            ? way.Length() <= range
            : way.Length() <= range + boss.Radius + HeroGirth && way.AngleTo(ahead) <= angle / 2;
    }

    /// <summary>Where a made-up player would be safe; null for one who is, or has not seen it coming.</summary>
    public Vector3? FindShelter(Fighter who)
    {
        if (announced is not { } skill
            || !wary.Contains(who)
            || !IsWithin(who.Place, skill.m_fHitRange + 1, skill.m_iHitAngle + 30))
            return null;
        var way = (who.Place - boss.Place).Flat();
        if (skill.m_iHitAngle >= 360)
            return who.Place + way;
        var isOnTheLeft = way.Turned(10).AngleTo(ahead) > way.AngleTo(ahead);
        return who.Place + way.Turned(isOnTheLeft ? 90 : -90);
    }

    // ---- What he tells

    string ClipOf(eAniName slot) => boss.Body.Prefix + Motions.GetAniSuffix(slot);

    void Enter(eMobFsm to, string clip)
    {
        if (state == eMobFsm.INS)
            room.Tell(MsgID.MsgTcppvpstatus, new TCPPVPStatus
            {
                MyCharacter = boss.Body.Serial, EFsmStatus = (int)state, ExitStatus = true,
            });
        state = to;
        announced = null;
        wary.Clear();
        room.Tell(MsgID.MsgTcppvpstatus, new TCPPVPStatus
        {
            MyCharacter = boss.Body.Serial, EFsmStatus = (int)to, Motion = clip,
        });
    }

    void Report()
    {
        nextReport = room.Now + MatchRules.ReportInterval - Room.Step / 2;
        var move = new PVPRoomMove
        {
            CharacterIdx = boss.Body.Serial, Pos = boss.Place.ToWire(),
            Lookat = (boss.Place + ahead).ToWire(), TargetCharacterIdx = target?.Body.Serial ?? 0,
        };
        room.Fighters.ForEach(one => one.Guest?.SendQuickly(MsgID.MsgUdppvproomMove, move));
    }
}
