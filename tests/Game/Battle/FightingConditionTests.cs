using Game.App;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;
using static Rules.Tables.ConditionType;

namespace Game.Tests;

/// <summary>Conditions, and the skills and items that bring them.</summary>
public sealed class FightingConditionTests : IDisposable
{
    readonly Yard yard = new();
    readonly Dummy hero, monster;
    uint lastID = 90000000;

    public FightingConditionTests()
    {
        hero = yard.Dummy(tag: ActorTag.Pc);
        monster = yard.Dummy(new(0, 0, 3));
    }

    public void Dispose() => yard.Dispose();

    [Fact]
    public void A_weaker_buff_never_replaces_a_stronger_one_and_weakness_counts_against_it()
    {
        Lay(hero, BUFF_ATTACK_INCREASE, 10, 1);
        Lay(hero, BUFF_ATTACK_INCREASE, 30, 0.8f);
        Lay(hero, DEBUFF_WEAKNESS, 4, 0.25f);
        Assert.Equal(0.75f, hero.Attr.StatusBuff.ATK);

        Lay(hero, BUFF_ATTACK_INCREASE, 2, 1);
        yard.Play(2.1f);
        Assert.Equal(-0.25f, hero.Attr.StatusBuff.ATK);
        yard.Play(2);
        Assert.Equal(0, hero.Attr.StatusBuff.ATK);
    }

    [Fact]
    public void What_helps_the_next_skill_stands_in_for_what_helps_all_of_them_and_leaves_it()
    {
        Lay(hero, BUFF_SKILL_DMG_UP_PER, 10, 0.1f);
        Lay(hero, BUFF_NEXT_SKILL_DMG_UP, 10, 0.2f);
        Assert.Equal(0.2f, hero.Attr.StatusBuff.SkillAddDmgPer);

        hero.Buff.RemoveBuff(BUFF_NEXT_SKILL_DMG_UP);
        Assert.Equal(0.1f, hero.Attr.StatusBuff.SkillAddDmgPer);
    }

    [Fact]
    public void Ice_holds_clip_and_feet_and_a_stun_that_came_meanwhile_follows_it()
    {
        monster.Perform(2, false, "MoveToTarget 0 60 3 0", "Attack 15 0");
        Lay(monster, DEBUFF_FREEZING, 1);
        Lay(monster, DEBUFF_STUN, 2);
        monster.Inputs.Clear();
        yard.Play(0.9f);
        Assert.Equal((0, 3), (monster.CurClip!.Time, monster.Transform.Position.Z));

        yard.Play(1.2f);
        Assert.Equal([eSDamageStopFreeze, eSDamageStun, eSDamageStopStun], monster.Inputs);
        Assert.Contains(monster.Events, told => told.StartsWith("+Attack"));
        Assert.True(monster.Transform.Position.Z > 5);
    }

    [Fact]
    public void A_hit_wakes_a_sleeper_but_not_one_who_is_stunned_too()
    {
        Lay(hero, DEBUFF_SLEEP, 5);
        Lay(monster, DEBUFF_SLEEP, 5);
        Lay(monster, DEBUFF_STUN, 5);
        hero.UnderAttackDebuffPre();
        monster.UnderAttackDebuffPre();

        Assert.Equal([eSDamageStun, eSDamageStopStun], hero.Inputs);
        Assert.DoesNotContain(eSDamageStopStun, monster.Inputs);
    }

    [Fact]
    public void Poison_ticks_each_second_and_ends_on_the_screen_also_when_it_is_taken_away_after_its_last_tick()
    {
        var screen = Yard.Listen<Icons>();
        Lay(hero, DOT_POISON, 3.9f, 0.5f);
        List<int> ticks = [];
        for (var i = 0; i < 3; i++)
        {
            yard.Play(i == 0 ? 0.5f : 1);
            ticks.Add(hero.Damage / 500);
        }
        hero.RemoveAllBuff();
        yard.Play(2);

        Assert.Equal([1, 2, 3, 3], [.. ticks, hero.Damage / 500]);
        Assert.Equal(["+DOT_POISON", "-DOT_POISON"], screen.Told);
    }

    [Fact]
    public void Immunities_stats_and_target_types_keep_conditions_off()
    {
        hero.Set((StatusType.BadConditionTimeShorten, 0.25f), (StatusType.StunTimeShorten, 0.5f));
        Assert.Equal((1.5f, 4), (hero.SetDebuffResist(DEBUFF_STUN, 4), hero.SetDebuffResist(DEBUFF_SLEEP, 4)));

        Lay(hero, BUFF_IMMUNE_STUN, 5);
        Assert.Equal((false, true), (Lay(hero, DEBUFF_STUN, 1), Lay(hero, DEBUFF_SLEEP, 1)));

        Lay(hero, BUFF_IMMUNE_NATK, 5);
        Lay(hero, BUFF_IMMUNE_SATK, 5);
        Assert.Equal((true, false), (hero.IsUnderAttackAbleBuffState(false), hero.IsUnderAttackAbleBuffState(true)));

        Lay(monster, BUFF_UNDYING, 5);
        var refused = Row(DEBUFF_SLOW, 5, 0.5f);
        refused.m_uLinkID = Row(BUFF_DRAIN_HEALTH, 5, 1).m_uID;
        Assert.False(monster.PlayCondition(refused, hero.GameObject) || monster.IsBuffStatus(BUFF_DRAIN_HEALTH));

        var forBosses = Row(BUFF_ALL_DMG_UP_PER, 5, 1);
        forBosses.m_eTarget = TargetType.BOSS;
        var boss = yard.Dummy(type: MonsterType.BOSS_MONSTER);
        Assert.Equal((false, true), (monster.PlayCondition(forBosses, null), boss.PlayCondition(forBosses, null)));
    }

    [Fact]
    public void Conditions_in_a_ring_each_take_hold_once()
    {
        ConditionInfo[] ring = [Row(EXPLORE_DMG_FIX, 0, 100), Row(DEBUFF_SLOW, 2, 0.5f), Row(EXPLORE_DMG_FIX, 0, 7)];
        for (var i = 0; i < ring.Length; i++)
            ring[i].m_uLinkID = ring[(i + 1) % ring.Length].m_uID;

        Assert.True(monster.PlayCondition(ring[0].m_uID, hero.GameObject) && monster.PlayCondition(ring[0].m_uID, hero.GameObject));

        Assert.Equal((214, 0.5f), (monster.Damage, monster.SlowRate));
        Assert.Contains("lead back", Assert.Single(yard.Warnings));
    }

    [Fact]
    public void A_counter_takes_defence_only_while_it_lasts_and_something_else_hinders()
    {
        Lay(monster, BUFF_DEFENCE_INCREASE, 10, 0.2f);
        Lay(monster, DEBUFF_CONDITION_COUNTER, 3, 0.5f);
        List<float> defence = [];
        foreach (var (stun, wait) in new[] { (1, 0.5f), (0, 1), (5, 1), (0, 1) })
        {
            Lay(monster, DEBUFF_STUN, stun);
            yard.Play(wait);
            defence.Add(monster.Attr.StatusBuff.DEF);
        }
        Assert.Equal([-0.5f, 0.2f, -0.5f, 0.2f], defence);
    }

    [Fact]
    public void A_hit_is_reflected_and_drained()
    {
        Lay(monster, BUFF_REFLECT_DAMAGED, 5, 0.5f);
        Lay(hero, BUFF_DRAIN_HEALTH, 5, 0.2f);

        monster.UnderAttackNormal(hero, bMissile: false);
        monster.UnderAttackDebuff(hero);

        Assert.InRange(hero.Damage, 300, 304);
    }

    [Fact]
    public void Triggers_hold_as_often_as_their_kind_says()
    {
        (TermsType Type, float Limit, float[] Values, string Holds)[] cases =
        [
            (TermsType.HP_UNDER, 0.3f, [0.5f, 0.3f, 0.2f, 0.4f], ".xx."),
            (TermsType.HP_UNDER_ONCE, 0.3f, [0.5f, 0.3f, 0.2f], ".x."),
            (TermsType.ONCE_DAMAGED_VALUE, 100, [99, 100, 5, 200], ".x.x"),
            (TermsType.STACK_DAMAGED_VALUE, 1000, [400, 400, 300, 900], "..x."),
            (TermsType.N_ATK_COUNT, 2, [9, 9, 9, 9], ".x.x"),
            (TermsType.COMBO_INTERVAL_COUNT, 10, [9, 10, 11, 19, 20, 0, 10], ".x..x.x"),
            (TermsType.GET_STUN, 0, [1, 1], "xx"),
            (TermsType.A_ATK_ENEMY_SUCCESS, 0, [0, 0], "x."),
            (TermsType.NONE, 0, [1], "."),
        ];
        foreach (var one in cases)
        {
            var option = new TermsOption(Terms(one.Type, one.Limit).m_uID, hero.GameObject);
            VezTermsOptionManager.Instance.RegisterTermsOption(option);
            Assert.Equal(one.Holds, string.Concat(one.Values.Select(value =>
            {
                monster.ReportTerms(one.Type, value);
                hero.ReportTerms(one.Type, value);
                return option.CheckTerms() ? 'x' : '.';
            })));
        }
    }

    [Fact]
    public void An_item_helps_its_wearer_in_need_or_lets_its_hits_bring_a_condition()
    {
        var items = new ItemTermsOptionChecker(hero.GameObject);
        var onHits = Terms(TermsType.N_ATK_ENEMY_SUCCESS, 0);
        onHits.m_iIsFirstApplyBool = 1;
        items.AddItemTermsOption(onHits.m_uID, Row(DEBUFF_SLOW, 2, 0.6f).m_uID);
        items.AddItemTermsOption(Terms(TermsType.HP_UNDER_ONCE, 0.5f).m_uID, Row(BUFF_HEAL_FIX, 0, 5000).m_uID);
        hero.ReportTerms(TermsType.N_ATK_ENEMY_SUCCESS, 0);
        hero.UnderFixedDmgAttack(monster, 60000);

        items.Update();
        items.Update();
        monster.PlayItemSkillCondition(hero.GameObject);
        Assert.Equal((55000, 1), (hero.Damage, monster.SlowRate));

        monster.PlayItemNAtkCondition(hero.GameObject);
        Assert.Equal(0.6f, monster.SlowRate);
    }

    [Fact]
    public void Cool_downs_begin_short_shrink_with_stats_and_add_up_along_a_chain()
    {
        var skills = hero.Skillset!;
        var ids = new List<uint>();
        foreach (var seconds in new[] { 10, 5, 2.5f })
        {
            Tables.Skill.AddToCollection(new()
            {
                m_uID = ++lastID, m_eSkillType = SkillType.ACTIVE_SKILL, m_fCoolTime = seconds, m_fPreCoolTime = 3, m_fDamage = 2,
            });
            Tables.SkillGrowth.AddToCollection(new() { m_uID = lastID + 100, m_uSkillTIDRef = lastID, m_fAddDamage = 0.5f });
            ids.Add(lastID);
        }
        skills.AddSkill(ids[0] + 100, ActiveSlotType.SKILL_1ST, ids[1] + 100, ids[2] + 100, PCSkillSet.SKILL1_BASIC);
        skills.SetStatusCoolTimeDownPer(0.2f);
        skills.SetGrowthOption(ids[1], GrowthOption.DMG_DOWN_PER, 5);
        skills.ReSetSkillCoolTime();

        Assert.Equal([8, 12, 14], ids.Select(skills.GetSkillCoolTime));
        Assert.Equal([2.5f, 0, 2.5f], ids.Select(skills.GetSkillDmgPer));
        Assert.Equal([ids[1], ids[2], 0], ids.Select(skills.GetNextSkillID));
        var frames = 0;
        for (; !skills.IsReady(ActiveSlotType.SKILL_1ST); frames++)
            skills.Update();
        Assert.InRange(frames, 90, 91);
    }

    [Fact]
    public void The_bar_at_the_top_tells_what_ails_the_boss_and_before_he_comes_who_is_guarded()
    {
        const uint beacon = 1801, greatBoulder = 1083;
        var icons = Yard.Listen<Icons>();
        var ward = yard.Monster(beacon, new(5, 0, 5));

        ward.OnUIStartBuff(Row(DEBUFF_WEAKNESS, 5, 0.1f));
        var boss = yard.Monster(greatBoulder, new(-5, 0, 5));
        ward.OnUIStartBuff(Row(DEBUFF_STUN, 5, 0));
        boss.OnUIStartBuff(Row(DEBUFF_SLOW, 5, 0.1f));

        Assert.Equal(["boss +DEBUFF_WEAKNESS", "boss +DEBUFF_SLOW"], icons.Told);
    }

    sealed class Icons : EventMessageHandler
    {
        public readonly List<string> Told = [];

        public override void OnStartPlayerBuff(ConditionInfo info) => Told.Add("+" + info.m_eCondition);
        public override void OnEndPlayerBuff(ConditionType buffType) => Told.Add("-" + buffType);
        public override void OnStartBossBuff(ConditionInfo info) => Told.Add("boss +" + info.m_eCondition);
    }

    bool Lay(Dummy on, ConditionType type, float seconds, float value = 0) =>
        on.PlayCondition(Row(type, seconds, value), (on == hero ? monster : hero).GameObject);

    ConditionInfo Row(ConditionType type, float seconds, float value)
    {
        var row = new ConditionInfo
        {
            m_uID = ++lastID, m_eCondition = type, m_fTime = seconds, m_fValue = value, m_iRate = 100000,
            m_eTarget = TargetType.ALL, m_szIconResource = "UI/SkillIcon/Up_Fire",
            m_eUse = ((int)type / 1000) switch { 1 => UseType.BUFF, 2 => UseType.DEBUFF, 3 => UseType.DOT_DEBUFF, _ => UseType.EXPLORE },
        };
        Tables.Condition.AddToCollection(row);
        return row;
    }

    TermsOptionInfo Terms(TermsType type, float limit)
    {
        var row = new TermsOptionInfo { m_uID = ++lastID, m_e1stTerms = type, m_f1stTermsValue = limit, m_iTermsChance = 100000 };
        Tables.TermsOption.AddToCollection(row);
        return row;
    }
}
