using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// An actor without a mind, half a unit round and two high, that remembers what it is told. It makes the moves of its
/// clips.
/// </summary>
sealed class Dummy : SkillLifeObject
{
    public const int FullHP = 100000, Attack = 1000;

    public readonly List<eInputType> Inputs = [], Hits = [];

    /// <summary>The events of its clips: "+Attack 6" has begun in the sixth frame of the clip, "-Attack 9" ended.</summary>
    public readonly List<string> Events = [];

    /// <summary>What it does when an event begins, or when it is hit.</summary>
    public Action? OnEvent, OnHit;

    sealed class Stats : BaseObjectAttribute
    {
        public Stats(MonsterType type) : base(0) => MobType = type;
    }

    public Transform Pose => m_goTPose!.Transform;
    public int Damage => Attr.MaxHP - Attr.HP;

    public static Dummy Make(long serial, Vector3 at, string tag, MonsterType type)
    {
        var body = new GameObject("Dummy") { Tag = tag };
        body.Transform.Position = at;
        body.Add<NavAgent>().Avoids = false;
        var pose = new GameObject("Pose", body.Transform).Add<ClipPlayer>().Transform;
        foreach (var (name, height) in new[] { ("Dum_Bottom", 0), ("Dum_Hit", 1), ("Dum_Fire", 1), ("Dum_Top", 2) })
            new GameObject(name, pose).Transform.LocalPosition = new(0, height, 0);

        var dummy = body.Add<Dummy>();
        var isMonster = tag == ActorTag.Mob;
        dummy.m_lSerialID = serial;
        dummy.m_szExcelSheetName = $"Dummy{serial}";
        dummy.m_szAniNamePre = "Dummy";
        dummy.m_cAttribute = new Stats(isMonster ? type : MonsterType.NONE);
        dummy.m_cDamagePipe = isMonster
            ? new MonsterDamagePipeLine(dummy.Attr)
            : new CharacterDamagePipeLine(dummy.Attr);
        dummy.m_cCombo = isMonster ? null : new(body);
        dummy.m_cSkillSet = new(dummy, 0);
        dummy.Set((StatusType.HP, FullHP), (StatusType.ATK, Attack));
        dummy.InitAniNameMonster();
        if (isMonster)
            Yard.Actors.AddMonster(serial, body);
        else
            Yard.Actors.AddPlayer(serial, body);
        if (tag == ActorTag.Pc)
            Yard.Actors.SetMainPlayer(body);
        return dummy;
    }

    /// <summary>It has full HP afterwards.</summary>
    public Dummy Set(params (StatusType Stat, float Value)[] stats)
    {
        var all = new StatusInfo(Attr.Status);
        foreach (var (stat, value) in stats)
            all.SetValue(stat, value);
        Attr.SetAttribute(all);
        return this;
    }

    /// <summary>Plays a clip that is made for the occasion.</summary>
    /// <param name="rows">Each "Kind start end first second", in frames.</param>
    public void Perform(float seconds, bool loops, params string[] rows)
    {
        var name = m_szExcelSheetName += "+";
        var cells = rows.Select(row => (row + "   ").Split(' ')).ToArray();
        m_cAnimationComponent!.AddClip(new(name, seconds, loops, []));
        Tables.MotionEvent.AddEventAniContext(name, rows.Length == 0 ? [] :
        [
            new()
            {
                arrAniName = [.. cells.Select(_ => name)], arrFunc = [.. cells.Select(cell => "Event_" + cell[0])],
                arrDelayTime = [.. cells.Select(cell => MotionParam.Float(cell[1]) / 30)],
                arrEndTime = [.. cells.Select(cell => MotionParam.Float(cell[2]) / 30)],
                arrParam = [.. cells.Select(cell => cell[3])], arrParam2 = [.. cells.Select(cell => cell[4])],
            },
        ]);
        SetObjectContext();
        ChangeMotion(name, 0);
    }

    protected override void OnPhysicsStep()
    {
        if (!IsFrozen && !CheckPauseDelayTime())
            OnUpdatePosFromExcel(Vector3.UnitX);
        base.OnPhysicsStep();
    }

    public override bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        Note('+', eEventType);
        OnEvent?.Invoke();
        return base.EventPlayFromAnimaion(eEventType, szParam, szParam2);
    }

    public override bool EventEndFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        Note('-', eEventType);
        return base.EventEndFromAnimaion(eEventType, szParam, szParam2);
    }

    void Note(char sign, eAniEventType kind) =>
        Events.Add($"{sign}{kind.ToString()["Event_".Length..]} {MathF.Round(CurClip!.Time * 30)}");

    public override bool SetFsmInputMsg(eInputType eInput, object? oParam = null)
    {
        Inputs.Add(eInput);
        return true;
    }

    public override bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam)
    {
        Hits.Add(eStatusType);
        OnHit?.Invoke();
        return true;
    }

    public override bool IsBotAll() => GameObject.Tag is ActorTag.PcBot or ActorTag.PcBotE;
    public override bool IsNatkAbleTarget() => !IsDying();
    public override bool IsNormalMonster() => Attr.MobType == MonsterType.NORMAL_MONSTER;
    public override bool IsBossMonster() =>
        Attr.MobType is MonsterType.BOSS_MONSTER or MonsterType.RAID1_BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER;
    public override bool IsRaidPhaseMonster() => Attr.MobType == MonsterType.RAID1_BOSS_MONSTER;
    public override bool IsBrokenObject() => Attr.MobType == MonsterType.BROKEN_MONSTER;
    public override bool IsTrapMonster() => Attr.MobType == MonsterType.TRAP_MONSTER;
    public override bool IsTargetingAbleObject() => !IsTrapMonster() && !IsBrokenObject();
    public override bool IsNpcObject() => Attr.MobType is MonsterType.NPC_MONSTER or MonsterType.NPC_NORMAL_MONSTER;
    public override bool IsNpcBossObject() => Attr.MobType == MonsterType.NPC_MONSTER;
}
