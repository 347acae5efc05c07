using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.UI.Companions;
using Game.UI.Inventory;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.OptionType;
using static Rules.Tables.StatusType;

namespace Game.Tests;

/// <summary>
/// What a text promises happens: all conditions, options, rage skills and gifts of followers that the tables have are tried once,
/// and what has changed is held against the words that a player reads.
/// </summary>
public sealed class PromiseTests : IDisposable
{
    /// <summary>So much defence halves a hit.</summary>
    const float Halving = 300000;

    const int Blow = 10_000_000, Sample = 20_000, Wounded = Dummy.FullHP / 5;

    static readonly ConditionInfo Stun = new()
    {
        m_uID = 99000001, m_eUse = UseType.DEBUFF, m_eCondition = ConditionType.DEBUFF_STUN, m_eTarget = TargetType.ALL,
        m_fTime = 1, m_iRate = 100000,
    };

    readonly Yard yard = new();
    Dummy hero = null!, monster = null!;

    public void Dispose() => yard.Dispose();

    // ---- What can be seen of somebody in a fight

    /// <summary>Damage of a plain attack.</summary>
    static float Attack(Dummy by, Dummy on) => Hit(on, by.DamagePipe.CalculateNormalAttack(on.Attr, out _, 1), by);

    /// <summary>Hits vary upwards by a hundredth.</summary>
    static float Least(Func<float> hit) => Enumerable.Range(0, 60).Min(_ => hit());

    static float Skill(Dummy by, Dummy on) => Hit(on, by.DamagePipe.CalculateInsAttack(on.Attr, 1, out _), by);

    static float Hit(Dummy on, float attack, Dummy by) =>
        Least(() => on.DamagePipe.CalculateDamage(attack, by.Attr, false, false));

    /// <summary>How much defence must be there, by what is left of a blow.</summary>
    static float Defence(Dummy of, Dummy against) =>
        Hit(of, Blow, against) is var left ? Halving * (Blow - left) / left : 0;

    /// <summary>The share of a defence of <see cref="Halving"/> that is ignored, by what is left of a blow.</summary>
    static float Pierced(Dummy of, Dummy by) =>
        1 - Hit(of, Blow, by) / Blow is var held ? (1 - 2 * held) / (1 - 0.3f * held) : 0;

    static float Criticals(Dummy of, Dummy against)
    {
        var count = 0;
        for (var i = 0; i < Sample; i++)
            count += of.DamagePipe.IsCritical(against.Attr) ? 1 : 0;
        return 100f * count / Sample;
    }

    static bool CanUseSkills(Dummy who)
    {
        var any = Tables.Skill.Collection.Keys.First();
        if (who.Skillset!.GetSkill(any) == null)
            who.Skillset.AddSkill(any, ActiveSlotType.SKILL_1ST);
        return who.UseAutoSkill(any);
    }

    /// <summary>Two who have not met yet: no defence, no luck, and full of health.</summary>
    void BeginAnew()
    {
        foreach (var old in new[] { hero, monster })
            if (old)
                old.GameObject.SetActive(false);
        hero = yard.Dummy(tag: ActorTag.Pc);
        monster = yard.Dummy(new(0, 0, 3), ActorTag.PcBotE);
        hero.Set((DEF, Halving), (ATK, 100_000), (CriticalDmgPer, 2));
        monster.Set((ATK, 100_000), (CriticalDmgPer, 2));
    }

    /// <summary>
    /// The words that there are, and the figure that belongs in their place; without a place, whether they are so.
    /// </summary>
    (string Words, Func<Dummy, Dummy, float> Measure)[] Promises =>
    [
        (@"[Aa]ttack ([+-][\d.]+)%", static (who, other) => Attack(who, other) / 1000 - 100),
        (@"(?<!hindered in any way: )[Dd]efense ([+-][\d.]+)%", static (who, other) => Defence(who, other) / Halving * 100 - 100),
        (@"[Cc]ritical chance ([+-][\d.]+)%", Criticals),
        (@"([\d.]+)% slower", static (who, _) => 100 - who.SlowRate * 100),
        (@"(?:[Gg]ives? back|lends you|bandages for) ([\d.]+)%", static (who, _) => (who.Attr.HP - Wounded) * 100f / Dummy.FullHP),
        ("Loses health every second|Something goes off", static (who, _) => who.Attr.HP < Wounded ? 1 : 0),
        ("Can't do anything|Stands very still", static (who, _) => who.CheckNoActionStateWithDebuff() || who.IsFrozen ? 1 : 0),
        ("next blow wakes them", static (who, other) =>
        {
            var slept = who.CheckNoActionStateWithDebuff();
            who.UnderAttackDebuffPre();
            return slept && !who.CheckNoActionStateWithDebuff() ? 1 : 0;
        }),
        ("Can't use skills|silence for", static (who, _) => CanUseSkills(who) ? 0 : 1),
        ("Can't be stunned|nothing stuns you", static (who, other) => who.PlayCondition(Stun, other.GameObject) ? 0 : 1),
        ("Can't fall", static (who, other) => who.PlayCondition(Stun, other.GameObject) ? 0 : 1),
        (@"hurts ([\d.]+)% as much as a blow", static (who, _) => (Wounded - who.Attr.HP) * 2 / 1000f),
        (@"Ordinary monsters take ([\d.]+)% more", (who, _) => Attack(who, yard.Dummy(type: MonsterType.NORMAL_MONSTER)) / 1000 - 100),
        (@"Elite monsters take ([\d.]+)% more", (who, _) => Attack(who, yard.Dummy(type: MonsterType.ELITE_MONSTER)) / 1000 - 100),
        (@"Champions take ([\d.]+)% more", (who, _) => Attack(who, yard.Dummy(type: MonsterType.CHAMPION_MONSTER)) / 1000 - 100),
        (@"Bosses take ([\d.]+)% more", (who, _) => Attack(who, yard.Dummy(type: MonsterType.BOSS_MONSTER)) / 1000 - 100),
        (@"(?:plain attacks|[Aa]ll damage) \+([\d.]+)%", static (who, other) => Attack(who, other) / 1000 - 100),
        (@"(?:[Ss]kill damage \+|next skill hits )([\d.]+)%", static (who, other) => Skill(who, other) / 1000 - 100),
        (@"Critical damage \+([\d.]+)%", static (who, other) => Critical(who, other) - 200),
        (@"Critical hits hurt it ([\d.]+)% less", static (who, other) => 200 - Critical(other, who)),
        (@"([\d.]+)% fewer critical hits", static (who, other) => 20 - Criticals(other.Set((StatusType.Critical, 0.2f)), who)),
        (@"Ignores ([\d.]+)% of the enemy's armor", static (who, other) => Pierced(other.Set((DEF, Halving)), who) * 100),
        (@"Gaps in the armor count ([\d.]+)% less", static (who, other) => 100 - Pierced(who, other.Set((DefensePierce, 0.5f))) * 200),
        (@"Takes ([\d.]+)% less damage", static (who, other) => 100 - Hit(who, 100_000, other) * 2 / 1000),
        (@"hindered in any way: defense ([+-][\d.]+)%", static (who, other) =>
            who.PlayCondition(Stun, other.GameObject) ? Defence(who, other) / Halving * 100 - 100 : 0),
        (@"([\d.]+)% of the damage (?:it deals|you deal) heals", static (who, other) =>
        {
            other.Set((DEF, Halving)).UnderAttackNormal(who, bMissile: false);
            other.UnderAttackDebuff(who);
            return (who.Attr.HP - Wounded) * 100f / other.DamagePipe.CurrentDamage;
        }),
        ("Plain attacks do nothing", static (who, _) => who.IsUnderAttackAbleBuffState(false) ? 0 : 1),
        ("Skills do nothing", static (who, _) => who.IsUnderAttackAbleBuffState(true) ? 0 : 1),
    ];

    /// <summary>Answers what isn't true of a text, or "".</summary>
    string Judge(string name, string text, Dummy who, Dummy other)
    {
        var found = false;
        foreach (var (words, measure) in Promises)
            if (Regex.Match(text, words) is { Success: true } match)
            {
                found = true;
                var said = match.Groups.Count > 1 && match.Groups[1].Success
                    ? float.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)
                    : 1;
                if (measure(who, other) is var so && Math.Abs(so - said) > Math.Min(1, 0.3f * Math.Abs(said)))
                    return $"{name} says \"{text}\", and it is {so}";
            }
        return found ? "" : $"{name} says \"{text}\", and nobody here knows what that means";
    }

    static void AssertTrue(IEnumerable<string> faults)
    {
        if (string.Join('\n', faults.Where(fault => fault != "")) is { Length: > 0 } all)
            Assert.Fail(all);
    }

    // ---- All that the tables have

    [Fact]
    public void Conditions_do_what_they_say()
    {
        List<string> faults = [];
        foreach (var row in Tables.Condition.Collection.Values.ToList())
        {
            BeginAnew();
            hero.Attr.MinusHP(Dummy.FullHP - Wounded);
            hero.PlayCondition(row, row.m_eUse is UseType.BUFF ? hero.GameObject : monster.GameObject);
            yard.Play(0.1f);
            var floor = Tables.InfiniteTower.Collection.Values.FirstOrDefault(floor => floor.m_uConditionTIDRef == row.m_uID);
            var text = TemplateExtension.GetTextFormat(row.m_uStringDescTIDRef, floor?.m_fDebuffUIValue ?? 0);
            faults.Add(Judge($"condition {row.m_uID}", text, hero, monster));
        }
        AssertTrue(faults);
    }

    /// <summary>For each kind of option the stat block that one of it gives, and what has to grow by it in a fight.</summary>
    [Fact]
    public void Options_of_gear_runes_costumes_skills_and_followers_count()
    {
        var used = Tables.ItemOption.Collection.Values.Select(row => row.m_eOption)
            .Concat(Tables.itemAttribute.Collection.Values.SelectMany(row => row.m_Options, (_, option) => option.m_eOption))
            .Concat(Tables.ItemCostumeOption.Collection.Values.Select(row => row.m_eOptionType))
            .Concat(Tables.ItemCostumeAttribute.Collection.Values.SelectMany(row =>
                new[] { row.m_eOptionType1, row.m_eOptionType2, row.m_eOptionType3, row.m_eOptionType4 }))
            .Concat(Tables.FollowerBuff.Collection.Values.Select(row => row.m_eOption))
            .Concat(Tables.PassiveSkill.Collection.Values.Select(row => row.m_eOption)).Distinct().Where(type => type != NONE);

        AssertTrue(used.Select(type =>
        {
            var isFixed = type.ToString().EndsWith("FIX");
            var value = type switch
            {
                _ when isFixed => 5000,
                CRI_RATE_UP_PER or PNT_UP_PER or CRI_RATE_RES_UP_PER or PNT_RES_UP_PER => 24000,
                _ => 0.2f,
            };
            var without = See(type, Stats(type, 0));
            var with = See(type, Stats(type, value));
            var said = isFixed ? value : 20;
            return Math.Abs(with - without - said) < said * 0.06f
                ? ""
                : $"{OptionUtil.GetOptionString(type)} ({type}) of {said} changes {without} to {with}";
        }));
    }

    static StatusInfo Stats(OptionType type, float value) => new(new CalculateHeroState(new HeroStatInput
    {
        Hero = Tables.PC.GetPCInfo((uint)CharacterConstant.RESIAK)!,
        PassiveSkills =
        [
            new(new OvrinCommon.PassiveSkill
            {
                SkillId = (int)Tables.PassiveSkill.Collection.Keys.First(), OptionType = (int)type, OptionValue = value,
            }),
        ],
    }));

    /// <summary>A figure that has to grow by what the option says, in percent or as it stands.</summary>
    float See(OptionType type, StatusInfo stats)
    {
        BeginAnew();
        hero.Attr.SetAttribute(stats);
        if (type != CRI_RATE_UP_PER)
            hero.Set((StatusType.Critical, 0));
        var other = type switch
        {
            NOMARL_DMG_UP_PER => yard.Dummy(type: MonsterType.NORMAL_MONSTER),
            ELITE_DMG_UP_PER => yard.Dummy(type: MonsterType.ELITE_MONSTER),
            CHAMPION_DMG_UP_PER => yard.Dummy(type: MonsterType.CHAMPION_MONSTER),
            BOSS_DMG_UP_PER => yard.Dummy(type: MonsterType.BOSS_MONSTER),
            _ => monster,
        };
        var plain = Stats(type, 0);
        return type switch
        {
            // The server's tests see them paid.
            GOLD_UP_PER or EXP_UP_PER => stats[type == GOLD_UP_PER ? GetGoldAdd : GetExpAdd] * 100,
            ATK_UP_FIX => Attack(hero, other),
            ATK_UP_PER or ATK_DMG_UP_PER or NOMARL_DMG_UP_PER or ELITE_DMG_UP_PER or CHAMPION_DMG_UP_PER or BOSS_DMG_UP_PER or ALL_DMG_UP_PER =>
                Attack(hero, other) / plain.ATK * 100,
            SKILL_DMG_UP_PER => Skill(hero, other) / plain.ATK * 100,
            DEF_UP_FIX => Defence(hero, monster),
            DEF_UP_PER => Defence(hero, monster) / plain.DEF * 100,
            MAX_HP_UP_FIX => hero.Attr.MaxHP,
            MAX_HP_UP_PER => hero.Attr.MaxHP / plain.HP * 100,
            CRI_RATE_UP_PER => Criticals(hero, monster),
            CRI_DMG_UP_PER => Critical(hero, monster),
            CRI_RATE_RES_UP_PER => -Criticals(monster.Set((StatusType.Critical, 0.5f)), hero),
            CRI_DMG_RES_UP_PER => -Critical(monster.Set((StatusType.Critical, 2)), hero),
            PNT_UP_PER => -Defence(monster.Set((DEF, Halving / 10)), hero) / Halving * 1000,
            ALL_DMG_DOWN_PER => -Hit(hero, 100_000, monster) * (1 + plain.DEF / Halving) / 1000,
            ATK_DMG_DOWN_PER => -Attack(monster, hero) * (1 + plain.DEF / Halving) / 1000,
            SKILL_DMG_DOWN_PER => -Skill(monster, hero) * (1 + plain.DEF / Halving) / 1000,
            LIFE_STEAL_KILL_PER => hero.Attr.LifeOfHit(hasKilled: true) * 100f / hero.Attr.MaxHP,
            LIFE_STEAL_HIT_FIX => hero.Attr.LifeOfHit(hasKilled: false),
            ALL_RES_UP_PER or STUN_RES_UP_PER => -hero.SetDebuffResist(ConditionType.DEBUFF_STUN, 100),
            SLOW_RES_UP_PER => -hero.SetDebuffResist(ConditionType.DEBUFF_SLOW, 100),
            COOLTIME_DOWN_PER => stats.SkilLCooltimeMinus * 100, // shortens what FightingConditionTests measures
            ATK_SPD_UP_PER => stats.AttackSpeed * 100,
            _ => 0,
        };
    }

    /// <summary>In percent of the attack.</summary>
    static float Critical(Dummy by, Dummy on)
    {
        by.Set((StatusType.Critical, 3));
        by.DamagePipe.CalculateNormalAttack(on.Attr, out var isCritical, 1);
        Assert.True(isCritical);
        return by.DamagePipe.CalculateNormalAttack(on.Attr, out _, 1) / by.Attr.Status.ATK * 100;
    }

    /// <summary>Against an ordinary monster of each level. It would be worth nothing against somebody without defence.</summary>
    [Fact]
    public void Penetration_hurts_monsters_of_every_level()
    {
        AssertTrue(Tables.MonsterStat.Collection.Values.Select(level =>
        {
            BeginAnew();
            monster.Set((DEF, level.m_iDefence));
            var plain = Attack(hero, monster);
            var more = Attack(hero.Set((DefensePierce, 0.5f)), monster) / plain - 1;
            return more > 0.08f ? "" : $"half of the defence of level {level.m_uID} ignored is {more:0.0%} more damage";
        }));
    }

    [Fact]
    public void Rage_skills_hit_as_hard_as_they_say()
    {
        AssertTrue(Tables.PatternSkill.Collection.Values.Select(row =>
        {
            BeginAnew();
            var said = RageSkillDesc.GetDamageText(row);
            var so = Least(() =>
            {
                monster.Attr.SetMaxHP(int.MaxValue);
                monster.UnderInsAttack(hero, row.m_uPatternSkillTIDRef);
                return monster.Damage / 1000f;
            });
            return Math.Abs(float.Parse(said.Split('%')[0], CultureInfo.InvariantCulture) - so) < 2
                ? ""
                : $"rage skill {row.m_uID} says \"{said}\" and does {so}%";
        }));
    }

    [Fact]
    public void Followers_and_unique_gear_help_now_and_then_as_they_say()
    {
        var gifts = Tables.FollowerBuff.Collection.Values
            .Select(row => ($"follower {row.m_uID}", TemplateExtension.GetText(row.m_uConditionStringTIDRef), row.m_uTermsOptionTIDRef, row.m_uConditionTIDRef))
            .Concat(from set in Tables.itemAttribute.Collection.Values
                    from option in set.m_Options
                    where option.m_uTermsOptionTIDRef != 0
                    select ($"gear {set.m_uID}", OptionUtil.FindTermsOption(option.m_uStringTiDRef, option.m_uTermsOptionTIDRef, option.m_uConditionTIDRef),
                        option.m_uTermsOptionTIDRef, option.m_uConditionTIDRef));
        AssertTrue(gifts.ToList().Select(gift =>
        {
            var (name, text, terms, condition) = gift;
            BeginAnew();
            var items = new ItemTermsOptionChecker(hero.GameObject);
            items.AddItemTermsOption(terms, condition);
            hero.ReportTerms(TermsType.N_ATK_ENEMY_SUCCESS, 0);
            hero.Attr.MinusHP(Dummy.FullHP - Wounded);
            for (var i = 0; i < 2000 && !HasCome(); i++)
            {
                hero.ReportTerms(TermsType.HP_UNDER, 0.2f);
                hero.ReportTerms(TermsType.HP_UNDER_ONCE, 0.2f);
                hero.ReportTerms(TermsType.DAMAGED_COUNT);
                hero.ReportTerms(TermsType.N_ATK_COUNT);
                hero.ReportTerms(TermsType.COMBO_OVER_COUNT, 50);
                items.Update();
                monster.PlayItemNAtkCondition(hero.GameObject);
            }
            items.Clear();
            yard.Play(0.1f); // some help comes second by second
            return Judge(name, text, text.Contains("your blows") ? monster : hero, text.Contains("your blows") ? hero : monster);
        }));

        bool HasCome() => hero.Attr.HP != Wounded || Tables.Condition.Collection.Values.Any(row =>
            hero.IsBuffStatus(row.m_eCondition) || monster.IsDebuffStatus(row.m_eCondition));
    }
}

/// <summary>What a core promises the skill of a partner happens.</summary>
public sealed class CorePromiseTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_core_improves_its_skill_by_what_it_says(bool hasTranscended)
    {
        float[] damages = [DamageOfPartner(0), DamageOfPartner(0.5f)];

        Assert.Equal(0.5f, damages[1] - damages[0], 3);

        float DamageOfPartner(float worth)
        {
            var skill = 0u;
            using var own = new Yard(prepare: hero =>
            {
                var levels = Tables.SkillGrowth;
                var option = Tables.ItemCoreOption.Collection.Values.First(row => row.m_eOption == GrowthOption.DMG_UP_PER);
                skill = option.m_uOptionSkillTIDRef;
                if (hasTranscended)
                {
                    var record = hero.CreatureSkillList.Single(record => levels.GetFirstLevel(skill)!.m_uID == record.SkillId);
                    record.SkillId = (int)levels.GetFirstLevel(skill = levels.GetTiers(skill).Last())!.m_uID;
                }
                hero.CoreInventory.Add(77, new()
                {
                    CoreIdx = 77, CoreId = (int)Tables.ItemCore.Collection.Keys.First(), Equipped = true,
                    Options = { new OvrinCommon.ItemOption { OptionId = (int)option.m_uID, Value = worth } },
                });
            });
            own.Hero();
            return World.Current.Roots.SelectMany(root => root.GetAllBelow<PlayerFsmLifeObject>(inactive: true))
                .First(one => one.UnitID == VezDataManager.Hero.CreatureId).GetSkillDmgPer(skill);
        }
    }
}
