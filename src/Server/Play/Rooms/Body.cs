using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Server.Play;

/// <summary>A skill as one hero has learned it.</summary>
/// <param name="Damage">Of each of its hits, as a share of the attack.</param>
/// <param name="CoolTime">Of the chain that it belongs to.</param>
/// <param name="MostHits">That one enemy can take of one use.</param>
sealed record Art(SkillInfo Row, PCSkillSet Place, string Clip, float Damage, float CoolTime, int MostHits)
{
    public float Reach => Math.Max(Row.m_fHitRange, Row.m_fSkillUseRange);
}

/// <summary>
/// A hero or its partner, and what the tables say it can do. They are the tables that its game plays by.
/// </summary>
sealed class Body
{
    /// <summary>The first serial that games take for a monster's.</summary>
    const long MonsterSerial = 0x10000001;

    readonly EventContext[] clips;
    readonly IEnumerable<(uint Skill, GrowthOption Kind, float Value)> options = [];

    public Body(HeroData hero, CharacterType side)
    {
        (Serial, var unit) = side == CharacterType.HERO
            ? (hero.hero_idx, hero.hero_id)
            : (hero.CreatureIdx, hero.CreatureId);
        Row = Tables.PC.GetPCInfo(unit) ?? new();
        Prefix = Row.m_szModelFile.Split('/')[0];
        clips = Tables.MotionEvent.GetEventAniContext(Prefix) ?? [];
        Strikes = Tables.PcNormalAttack.GetPcNatkContext(Prefix) ?? [];
        options = SkillPower.OptionsOf(new(hero), side == CharacterType.HERO ? null : hero.GetEquipCoreList());
        for (var place = PCSkillSet.SKILL1_BASIC; place <= PCSkillSet.UNIQUE_LINK; place++)
            if (hero.GetActiveSkillData(side, place) is { IsOpened: true, GrowthInfoID: var level } skill)
                Learn(skill.Context, place, level);
        for (var place = PCSkillSet.DODGE; place <= PCSkillSet.BLITZ_ATTACK; place++)
            Learn(Skills.GetValueOrDefault(Row.m_dicSkillTID.GetValueOrDefault(place)), place, 0);
        for (var place = PCSkillSet.PATTERN_SKILL_1; place <= PCSkillSet.PATTERN_SKILL_2; place++)
        {
            var rage = hero.GetEquipPatternSkill(place)?.PatternSkillContext.m_uPatternSkillTIDRef ?? 0;
            Learn(Skills.GetValueOrDefault(rage), place, 0);
        }
        Learn(Skills.GetValueOrDefault(Motions.PlainPatternSkill), PCSkillSet.PATTERN_SKILL_1, 0);
    }

    /// <summary>A monster's body. A room has one at most, and needs nothing of it but its clips.</summary>
    public Body(MonsterResInfo monster)
    {
        Serial = MonsterSerial;
        Row = new();
        Prefix = monster.m_szSheetName;
        Strikes = [];
        clips = Tables.MotionEvent.GetEventAniContext(Prefix) ?? [];
    }

    static IReadOnlyDictionary<uint, SkillInfo> Skills => Tables.Skill.Collection;

    public long Serial { get; }
    public PCInfo Row { get; }

    /// <summary>How the names of its clips begin.</summary>
    public string Prefix { get; }

    /// <summary>The body's chain of normal attacks.</summary>
    public PcNatkContext[] Strikes { get; }

    public List<Art> Arts { get; } = [];

    public EventContext EventsOf(string clip) => Array.Find(clips, one => one.arrAniName[0] == clip) ?? new();

    /// <summary>How many hits one enemy can take of a shot.</summary>
    public static int HitsOf(uint missile) => missile != 0 && Tables.Missile.FindContext(missile) is { } row
        ? Math.Max(1, row.m_iMissileCnt) * Math.Max(1, row.m_iHitCount) : 1;

    /// <param name="growth">The row of the level that the hero has reached in it; 0 for what doesn't grow.</param>
    void Learn(SkillInfo? row, PCSkillSet place, uint growth)
    {
        if (row == null)
            return;
        var clip = place >= PCSkillSet.PATTERN_SKILL_1
            ? Prefix + Motions.GetAniSuffix(eAniName.eINSPS1)
            : $"{Prefix}_{row.m_szMotionName}";
        var events = EventsOf(clip);
        var blows = events.Kinds.Index()
            .Where(one => Motions.IsAttackEvent(one.Item))
            .Sum(one => 1 + Repeats(one.Index));
        var isLink = row.m_eSequence is SkillSequence.LINK_1ST or SkillSequence.LINK_2ND
            && Arts.Count > 0
            && place <= PCSkillSet.UNIQUE_LINK;
        var power = options.Where(option => option.Skill == row.m_uID)
            .Aggregate(SkillPower.Of(row, growth), (now, option) => now.With(option.Kind, option.Value));
        Arts.Add(new(row, place, clip, power.Damage, isLink ? Arts[^1].CoolTime : power.CoolTime,
            Math.Max(1, blows) * HitsOf(row.m_uMissileTIDRef)));

        // A dash strikes all the way, but everybody once.
        int Repeats(int i) => events.Kinds[i] != eAniEventType.Event_Attack_Dash
            && MotionParam.Float(events.arrParam2[i]) is > 0 and var interval
            ? (int)(Math.Max(0, events.arrEndTime[i] - events.arrDelayTime[i]) / interval) : 0;
    }
}
