using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;
using static Rules.Tables.StatusType;

namespace Game.Tests;

public sealed class FightingDamageTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    [Fact]
    public void A_whole_hit_comes_to_what_the_servers_reckon()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc)
            .Set((AttackAddDmgPer, 0.2f), (NormalMonDmgAdd, 0.1f), (DefensePierce, 0.1f), (AllDmgAdd, 0.05f));
        hero.Attr.StatusBuff.SetValue(ATK, 0.1f);
        var monster = yard.Dummy().Set((DEF, 50000), (NormalAttackMinusDmg, 0.05f), (HP, 1e7f));

        var attack = hero.DamagePipe.CalculateNormalAttack(monster.Attr, out var isCritical, 1.2f);
        var damages = Enumerable.Range(0, 3000)
            .Select(_ => monster.DamagePipe.CalculateDamage(attack, hero.Attr, false, false)).ToList();
        monster.UnderAttackNormal(hero, bMissile: false, 1.2f);

        Assert.Equal((1669.8f, false), (MathF.Round(attack, 1), isCritical));
        Assert.Equal((1527, 1543), (damages.Min(), damages.Max()));
        Assert.InRange(monster.Damage, 1527, 1543);
    }

    [Fact]
    public void Defence_pierce_and_stance_leave_their_shares()
    {
        (float Defence, float Pierce, float Resists, bool InSkill, bool OnGuard, float Left)[] cases =
        [
            (1000, 0, 0, false, false, 996.68f), (300000, 0, 0, false, false, 500), (300000, 0.5f, 0, false, false, 729.73f),
            (300000, 0.5f, 0.5f, false, false, 610.39f), (300000, 1, 0, false, false, 1000), (-300000, 0, 0, false, false, 1000),
            (0, 0, 0, true, false, 199), (0, 0, 0, false, true, 99),
        ];
        var attacker = yard.Dummy();
        var hero = yard.Dummy(tag: ActorTag.Pc);
        foreach (var one in cases)
        {
            attacker.Set((DefensePierce, one.Pierce));
            hero.Set((DEF, one.Defence), (ResistPenetratePer, one.Resists));
            Assert.InRange(hero.DamagePipe.CalculateDamage(1000, attacker.Attr, one.InSkill, one.OnGuard), one.Left, one.Left * 1.02f + 1);
        }
        Assert.Equal(int.MaxValue, hero.DamagePipe.CalculateDamage(1e30f, attacker.Attr, false, false));
    }

    [Fact]
    public void A_critical_hit_counts_as_often_as_its_stat_says_and_shows_as_one()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc).Set((Critical, 1.3f), (CriticalDmgPer, 2.5f));
        var monster = yard.Dummy(new(0, 0, 3)).Set((ResistCritical, 0.3f), (ResistCriticalDmgPer, 0.5f));

        monster.UnderAttackNormal(hero, bMissile: false);

        Assert.InRange(monster.Damage, 2000, 2021);
        Assert.Equal(EHUDTEXT_GROUP.MON_Critical, Assert.Single(Numbers).textType);
    }

    [Fact]
    public void What_breaks_loses_one_to_a_blow_and_the_dying_take_nothing_more()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc);
        var urn = yard.Dummy(type: MonsterType.BROKEN_MONSTER);
        var monster = yard.Dummy();

        urn.UnderAttackNormal(hero, bMissile: false);
        Assert.Equal(1, urn.Damage);
        Assert.Empty(Numbers);

        monster.SetForceDeadState(true);
        Assert.Equal([eInputType.eDead], monster.Inputs);
        Assert.False(monster.UnderAttackNormal(hero, false) || monster.UnderAttackINS(hero, 0, false) || monster.UnderFixedDmgAttack(hero, 5));
        Assert.Equal((0, 0), (monster.UnderHeal(50), monster.Attr.HP));
    }

    [Fact]
    public void Numbers_that_still_wait_are_given_back_when_the_actor_leaves()
    {
        var monster = yard.Dummy();
        for (var i = 0; i < 5; i++)
            monster.UnderAttackGiven(10, ActorTag.Pc);

        monster.GameObject.SetActive(false);
        yard.Play(3);

        Assert.Empty(Numbers);
    }

    [Fact]
    public void A_combo_lasts_while_hits_come_within_three_seconds()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc);
        var monster = yard.Dummy();
        var screen = Yard.Listen<ComboScreen>();
        foreach (var frames in new[] { 87, 87, 91, 1 })
        {
            monster.UnderAttackNormal(hero, bMissile: false);
            hero.UnderAttackNormal(monster, bMissile: false);
            for (var i = 0; i < frames; i++)
            {
                yard.Play();
                hero.ComboCalculator!.Update();
            }
        }

        Assert.Equal("1 2 3 end 1 ", screen.Shown);
    }

    sealed class ComboScreen : EventMessageHandler
    {
        public string Shown = "";

        public override void OnShowCombo(int iCombo) => Shown += iCombo + " ";
        public override void OnComboEnd() => Shown += "end ";
    }

    static IEnumerable<HUDDamage> Numbers =>
        (VezHUDManager.Instance.FindAll(EHUDType.Damage) ?? []).OfType<HUDDamage>().Where(number => number.IsActive);
}
