/*
 * Checks the rules of hero, partner, spirit and follower by pressing buttons in a HeroYard and
 * reading what follows. Hero stands for whoever is on the field now, so it must be read again
 * after a change of places, and a test that needs the earlier one keeps it in a variable. Most
 * tests press, let PlayUntil run to a state or condition, and compare yard.States, lost health or
 * complaints. PlayUntil can repeat an action while it waits, which is how held or hammered buttons
 * are played.
 */
using System.Numerics;
using Game.App;
using Game.Battle;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Game.Tests.Heroes.HeroYard;
using static Rules.Fight.ActiveSlotType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Tests.Heroes;

public sealed class FightingRulesTests
{
    const uint Stun = 21, Ice = 25;

    static void Strike() => Hero.PadNAttackClick();

    /// <summary>
    /// PlayCondition returns false when the condition didn't take, so it is tried until it does, at
    /// most 50 times.
    /// </summary>
    static void Suffer(uint condition)
    {
        for (var i = 0; i < 50 && !Hero.PlayCondition(condition, Hero.GameObject); i++) { } // it has its chance
    }

    [Fact]
    public void It_rushes_up_and_chains_four_blows_of_which_the_first_holds_it_for_a_moment()
    {
        using var yard = new HeroYard();
        var dummy = yard.Dummy(0, 14);

        Strike();
        yard.PlayUntil(NAtkDashAtk);
        // What is left between the two bodies, without their own sizes, is the distance from which
        // the blow out of the rush starts.
        Assert.Equal(Hero.GetNAtkDahsDist(), 14 - Hero.Transform.Position.Z - Hero.GetRange() - dummy.GetRange(), 0.4);
        yard.PlayUntil(() => Lost(dummy) > 0);
        // The hold shows only right after the hit, so it is asked before time goes on.
        Assert.True(Hero.IsPauseMotion());
        yard.PlayUntil(NAtk4, Strike);
        Strike(); // too early in the last one to be remembered
        yard.PlayUntil(BIdle);

        // The blow out of the rush stands in for NAtk1, which therefore doesn't appear.
        Assert.Equal([NAtkDash, NAtkDashAtk, NAtk2, NAtk3, NAtk4, BIdle], yard.States);
        Assert.Equal(4, Hero.ComboCalculator!.ComboCount);
    }

    /// <summary>
    /// Frames of 0.1 seconds must not lengthen a chain: the time by which a frame overshoots the
    /// end of a blow may not be lost.
    /// </summary>
    [Fact]
    public void A_chain_of_blows_is_as_quick_on_a_slow_machine()
    {
        Assert.Equal(1, SecondsOfBlows(frame: 0.1f) / SecondsOfBlows(frame: Frame), 0.06);

        static float SecondsOfBlows(float frame)
        {
            using var yard = new HeroYard();
            yard.Dummy(0, 3);
            var seconds = 0f;
            // Eight arrivals at the fourth blow, so that a single coarse frame weighs little in
            // the ratio.
            for (; yard.States.Count(state => state == NAtk4) < 8; seconds += frame)
            {
                Strike();
                yard.Step(frame);
            }
            return seconds;
        }
    }

    [Theory]
    [InlineData(CharacterConstant.RESIAK)]
    [InlineData(CharacterConstant.SINA)]
    [InlineData(CharacterConstant.RAI)]
    public void Every_blow_and_every_link_of_hero_partner_and_spirit_hurts(CharacterConstant kind)
    {
        using var yard = new HeroYard(kind);
        var dummy = yard.Dummy(0, 5);
        var harmless = new List<string>();
        // Each round tries whoever is on the field and then calls the next: the hero calls the
        // partner, the partner the spirit, and the spirit makes way again.
        foreach (var toSpirit in (bool[])[false, true, false])
        {
            for (var blow = NAtk1; blow <= (Hero.IsSpiritMob() ? NAtk3 : NAtk4); blow++)
                Try(blow, null);
            foreach (var slot in (ActiveSlotType[])[SKILL_1ST, SKILL_2ND, SKILL_3RD])
                for (var link = 1; link <= 3; link++)
                    if (Hero.Skills.GetSkillID(slot, link) is not 0 and var skill
                        && Tables.Skill.FindContext(skill)!.m_fDamage > 0)
                        Try(INS, skill);
            // The blitz is tried only with hero and partner, as the spirit is left out here.
            if (!Hero.IsSpiritMob())
                Try(INSBlitz, Hero.Skills.GetSkillID(BLITZ_ATTACK));
            Hero.SetForcePosition(new(0, 0, 2));
            var before = Lost(dummy);
            Assert.True(Hero.PadTransClick(toSpirit));
            yard.PlayUntil(TagIn);
            yard.PlayUntil(BIdle);
            // The change itself has to strike, so the loss is compared across the arrival alone.
            Assert.True(Lost(dummy) > before, $"{Hero.Name} arrives without a blow");
        }
        // Clips are gathered and checked at the end, so one failure names all that did nothing.
        Assert.Empty(harmless);
        Assert.Empty(yard.Complaints);

        void Try(ePlayerFsm state, object? skill)
        {
            Hero.SetForcePosition(new(0, 0, 1));
            Hero.AliveTime = 0;
            var before = Lost(dummy);
            Hero.GoToState(state, skill);
            // Read at once, because the clip is another one when the state is over.
            var clip = Hero.CurAniName;
            yard.PlayUntil(BIdle);
            // Leaves late hits time to land before the loss is compared.
            yard.Play(2);
            if (Lost(dummy) == before)
                harmless.Add(clip);
        }
    }

    /// <summary>However many hits they are, from as far as their owners like to stand.</summary>
    [Theory]
    [InlineData(CharacterConstant.RESIAK)]
    [InlineData(CharacterConstant.SINA)]
    [InlineData(CharacterConstant.RAI)]
    public void The_third_skill_and_its_link_deal_fourteen_times_the_attack(CharacterConstant kind)
    {
        using var yard = new HeroYard(kind);
        var dummy = yard.Dummy(0, 7);
        // Keeps critical hits out of the sum, which would otherwise vary from run to run.
        Hero.Attr.Status.SetValue(StatusType.Critical, -1);

        foreach (var link in (int[])[1, 2])
        {
            Hero.SetForcePosition(default);
            Hero.GoToState(INS, Hero.Skills.GetSkillID(SKILL_3RD, link));
            yard.PlayUntil(BIdle);
            yard.Play(2);
        }

        // The loss of both links together is counted in units of the attack, 14 with 2.5 to spare
        // either way.
        Assert.Equal(14, Lost(dummy) / Hero.Attr.Status.ATK, 2.5);
    }

    [Fact]
    public void A_chain_goes_on_while_its_button_is_pressed_and_waits_as_long_as_all_its_links_together()
    {
        using var yard = new HeroYard();
        yard.Dummy(0, 4);
        var clips = new List<string>();

        Assert.True(Hero.PadSkillClick(SKILL_1ST, false));
        Assert.False(Hero.PadSkillClick(SKILL_1ST, false)); // not yet
        // The button is pressed in each step; the chain itself decides when a press leads to the
        // next link.
        yard.PlayUntil(BIdle, () =>
        {
            clips.Add(Hero.CurAniName);
            Hero.PadSkillClick(SKILL_1ST, false);
        });

        Assert.Equal(["Resiak_INS1", "Resiak_INS101", "Resiak_INS102"], clips.Distinct());
        // The waits of the three links, 5, 2 and 2, add up to 9 and count for the slot as a whole.
        Assert.Equal(5 + 2 + 2, Hero.Skills.GetSkill(SKILL_1ST)!.CoolTime, 0.01);
        Assert.False(Hero.PadSkillClick(SKILL_1ST, false));
    }

    [Fact]
    public void In_rage_hero_and_partner_take_the_links_in_turn()
    {
        using var yard = new HeroYard();
        yard.Dummy(0, 4);
        var clips = new List<string>();
        // A wait of 60 seconds is set first. That the button works afterwards shows that rage
        // lifts it.
        Hero.UseSkillSlot(SKILL_1ST, 60);
        Hero.SetForceRagePointMax();
        Hero.PadRageModeClick();
        yard.PlayUntil(BIdle);
        // In rage both are in play already, so changing places is refused.
        Assert.False(Hero.PadTransClick(true));

        Assert.True(Hero.PadSkillClick(SKILL_1ST, false));
        yard.PlayUntil(BIdle, () =>
        {
            clips.Add(Hero.CurAniName);
            Hero.PadSkillClick(SKILL_1ST, false);
        });

        // The clips that bring the two in and out carry TAG in their names and are left aside; the
        // rest shows the links going to and fro between them.
        Assert.Equal(["Resiak_INS1", "Resiak_INS_PS1", "Tooth_INS101", "Tooth_INS_PS101", "Resiak_INS102"],
            clips.Distinct().Where(clip => !clip.Contains("TAG")));
        // After the last link the partner must be gone and the hero back on the ground, whoever
        // struck last.
        Assert.True(Hero.IsVisible() && !Hero.IsPositionAir() && !Actors.GetChangePlayer()!.ActiveSelf);
        Assert.False(Hero.Skills.IsReady(SKILL_1ST));
        yard.PlayUntil(() => !Hero.IsRageMode(), seconds: 15);
    }

    [Fact]
    public void What_the_hero_has_no_hands_for_is_dropped()
    {
        using var yard = new HeroYard();
        var hands = VezControllerManager.Instance;
        hands.OnActiveSkill(EVA_SKILL, false);
        yard.PlayUntil(Dodge);
        Hero.SetForceRagePointMax();

        // Pressed in the middle of the roll. The press must be forgotten and not kept, so one step
        // more after the roll still shows no rage.
        hands.OnClickRageMode();
        yard.PlayUntil(BIdle);
        yard.Step(Frame);

        Assert.Equal((BIdle, false), (Hero.CurFsm, Hero.IsRageMode()));
    }

    [Fact]
    public void The_partner_takes_over_health_and_waiting_and_the_spirit_goes_when_its_time_is_over()
    {
        using var yard = new HeroYard();
        Hero.SetMinusHp(500);
        Hero.UseSkillSlot(SKILL_2ND, 30);

        Hero.PadTransClick(false);
        yard.PlayUntil(TagIn);
        // The partner begins with the 500 lost and with the wait of the second skill, so changing
        // places is no way round either.
        Assert.Equal((1001u, 500, false), (Hero.UnitID, Lost(Hero), Hero.Skills.IsReady(SKILL_2ND)));
        // The follower has to go over too, or it would serve one who has left.
        Assert.Same(Hero.GameObject, Follower.Owner);
        yard.PlayUntil(BIdle);
        Hero.PadTransClick(true);
        yard.PlayUntil(TagIn);
        Assert.True(Hero.IsSpiritMob());

        // Striking without a pause must not keep the spirit beyond its time; the extra second is
        // only room for the last step.
        yard.PlayUntil(() => !Hero.IsSpiritMob(), Strike, seconds: Hero.AliveTime + 1);
        yard.PlayUntil(BIdle);
        // The spirit gives way to the one who called it, here the partner, not to the hero of the
        // beginning.
        Assert.Equal(1001u, Hero.UnitID);
        Assert.False(Hero.PadTransClick(true)); // it would stay for ever
    }

    [Fact]
    public void A_spirit_brings_the_health_that_it_promises_and_leaves_the_hero_the_share_that_is_left()
    {
        using var yard = new HeroYard(CharacterConstant.RAI);
        var own = VezDataManager.Hero;
        own.AddPossession(new() { PossessionIdx = 9, MonsterPcid = 2003, Grade = 6, AwakeStep = 5, IsEquipped = true });
        // The order matters: the possession has to be in the hero's status before the spirit is
        // given that status.
        own.RefreshStatusInfo();
        Actors.FindSpirit()!.SetStatus(own);
        var hero = Hero.Attr.MaxHP;
        var promised = own.GetEquipPossession()!.PossessionInfo.m_iHealth + own.GetEquipPossession()!.AwakeInfo!.m_fAwakeOptionValue;
        Hero.SetMinusHp(hero / 4);

        Hero.PadTransClick(true);
        yard.PlayUntil(TagIn);
        // Health passes on as a share, not as a number: a quarter lost leaves 0.75, though the
        // spirit's maximum is higher by what was promised.
        Assert.Equal((hero + promised, 0.75f), (Hero.Attr.MaxHP, MathF.Round(Hero.Attr.GetHPRate(), 3)));

        Hero.SetMinusHp(Hero.Attr.MaxHP / 4);
        yard.PlayUntil(() => !Hero.IsSpiritMob(), seconds: Hero.AliveTime + 1);
        // Another quarter of the spirit's maximum makes it 0.5, and the hero returns with half of
        // its own smaller maximum.
        Assert.Equal((hero, 0.5f), (Hero.Attr.MaxHP, MathF.Round(Hero.Attr.GetHPRate(), 3)));
    }

    [Fact]
    public void A_roll_carries_it_through_a_blow_and_has_to_wait_afterwards()
    {
        using var yard = new HeroYard();
        var dummy = yard.Dummy(0, 3);

        Assert.True(Hero.PadSkillClick(EVA_SKILL, false));
        yard.Play(0.2f);
        // Neither a throw nor an ordinary blow may take hold this early in the roll.
        Assert.False(Hero.UnderAttackChangeStatus(dummy.GameObject, eInputType.eEventSkillUpAtk, null));
        Assert.False(Hero.UnderAttackMobNormal(dummy, false));
        yard.PlayUntil(BIdle);

        // About 7 ahead, so it has passed the dummy at 3 and not been stopped by it.
        Assert.Equal(7.1, Hero.Transform.Position.Z, 0.6);
        Assert.False(Hero.PadSkillClick(EVA_SKILL, false));
        Assert.True(Hero.UnderAttackMobNormal(dummy, false));
    }

    [Fact]
    public void A_guard_holds_against_light_hits_until_it_is_let_go()
    {
        using var yard = new HeroYard(guards: true);
        // The dummy stands behind the hero, so the guard has to turn round first.
        var dummy = yard.Dummy(0, -3);

        Hero.PadSkillClick(EVA_SKILL, false);
        Hero.UnderAttackChangeStatus(dummy.GameObject, eInputType.eEventNatk, null);
        yard.Play(1);
        Assert.Equal(INSDef, Hero.CurFsm);
        // It faces the striker and has been pushed away from it, yet a second later the guard
        // still stands.
        Assert.True(Hero.Transform.Forward.Z < -0.99f && Hero.Transform.Position.Z > 0.2f);

        Hero.PadSkillRelease(EVA_SKILL);
        yard.Step();
        Assert.Equal(BIdle, Hero.CurFsm);
    }

    [Fact]
    public void Each_kind_of_hit_throws_it_in_its_own_way_and_it_ends_on_its_feet()
    {
        using var yard = new HeroYard();
        // The dummy strikes from behind, so the way flown counts as positive Z.
        var dummy = yard.Dummy(0, -2);
        (eInputType Hit, ePlayerFsm[] States, float Height, float Way)[] cases =
        [
            (eInputType.eEventNatk, [BIdle], 0, 0),
            (eInputType.eEventSkill, [Dmg, BIdle], 0, 1.1f),
            (eInputType.eEventSkillAirAtk, [Dmg, BIdle], 0, 0),
            (eInputType.eEventKnockBack, [DmgKnockBack, BIdle], 0, 4.3f),
            (eInputType.eEventUpAtk, [DmgUp, Up, BIdle], 4.2f, 0),
            (eInputType.eEventKnockDown, [DmgKnockDown, Up, BIdle], 2.3f, 2),
            (eInputType.eEventKnockDownRot, [DmgKnockDownRot, Up, BIdle], 1.1f, 4.7f),
            (eInputType.eEventKnockBackStrong, [DmgKnockBackStrong, Up, BIdle], 0, 7.4f),
        ];
        foreach (var (hit, states, height, way) in cases)
        {
            // Each case starts from the middle, as the way is read straight off the position.
            Hero.SetForcePosition(default);
            yard.States.Clear();
            var highest = 0f;
            Hero.UnderAttackChangeStatus(dummy.GameObject, hit, null);
            // The height is taken from a point of the body, and its highest value is kept in each
            // step, since the hero is down again at the end.
            yard.Play(2.5f, () => highest = Math.Max(highest, Hero.GetDummy("Dum_Bottom").Transform.Position.Y));

            Assert.Equal(states, yard.States);
            var far = Hero.Transform.Position.Z;
            Assert.True(Math.Abs(height - highest) < 0.4f && Math.Abs(way - far) < 0.7f, $"{hit}: {highest} high, {far} far");
            Assert.False(Hero.IsPositionAir());
        }
    }

    [Fact]
    public void It_dies_and_comes_back_whole_and_safe_for_a_moment()
    {
        using var yard = new HeroYard();
        var dummy = yard.Dummy(0, 3);
        // Rebirth is only for the dead; asked for by the living it changes nothing and isn't
        // counted.
        Hero.SetRebirth();
        Assert.Equal(0, Hero.RebirthCount);

        Hero.UnderFixedDmgAttack(dummy, Endless);
        // Buttons must not wake the dead: three seconds of blows add no further state.
        yard.Play(3, Strike);
        Assert.Equal([Dead], yard.States);
        Hero.SetRebirth();

        Assert.Equal((BIdle, 0, 1), (Hero.CurFsm, Lost(Hero), Hero.RebirthCount));
        // Right after the return a blow is refused, and 3.5 seconds later it counts again.
        Assert.False(Hero.UnderAttackMobNormal(dummy, false));
        yard.Play(3.5f);
        Assert.True(Hero.UnderAttackMobNormal(dummy, false));
    }

    [Fact]
    public void Whoever_has_won_is_struck_no_more_by_what_still_flies_nor_after_a_change_of_places()
    {
        using var yard = new HeroYard();
        yard.Spawn(Quill, new(0, 0, 8)).Attr.SetMaxHP(Endless);
        // The stage must be won while a missile is in the air, or the test would prove nothing.
        yard.PlayUntil(() => VezMissileManager.Instance.Count > 0);
        Actors.SetStageClear();

        Hero.PadTransClick(false);
        yard.PlayUntil(TagIn);
        yard.Play(10);
        // The partner, who came in after the victory, is spared like the one before.
        Assert.Equal((1001u, 0), (Hero.UnitID, Lost(Hero)));
    }

    [Fact]
    public void A_spirit_that_has_won_stays_for_its_triumph()
    {
        using var yard = new HeroYard();
        Hero.PadTransClick(true);
        yard.PlayUntil(TagIn);
        // Waits until less than half a second is left to the spirit, so that its time would run
        // out during the triumph.
        yard.PlayUntil(() => Hero.AliveAccumTime < 0.5f, seconds: Hero.AliveTime);

        Actors.SetStageClear();
        Hero.Triumph();
        yard.Play(3);
        Assert.True(Hero.IsSpiritMob());
    }

    /// <summary>
    /// Notes which bar was told, in order and without the value.
    /// </summary>
    sealed class Bars : EventMessageHandler
    {
        public readonly List<string> Told = [];
        public override void OnChangePlayerHP(float value, float maxValue) => Told.Add("health");
        public override void OnChangePlayerRageGauge(float fValue, float fMaxValue) => Told.Add("rage");
        public override void OnChangeBlitzStack(int iAddBlitzStack) => Told.Add("blitz");
    }

    [Fact]
    public void The_bars_are_those_of_the_one_on_the_field_though_missiles_of_the_other_still_count()
    {
        using var yard = new HeroYard();
        // Kept, because Hero is the partner after the change and this one has left the field.
        var other = Hero;
        Hero.SetMinusHp(500);
        Hero.PadTransClick(false);
        yard.PlayUntil(TagIn);
        yard.Step();
        // Listening starts only now, so that what the change itself tells isn't counted.
        var bars = Yard.Listen<Bars>();

        other.OnCallBackSuccessAttack(false);
        other.UnderHeal(10);
        // A hit by the absent one still fills the blitz, but its healing must not move the bar of
        // the one on the field.
        Assert.Equal(["blitz"], bars.Told);
        bars.Told.Clear();
        Hero.OnCallBackSuccessAttack(true);
        Hero.UnderHeal(10);
        Assert.Equal(["rage", "health"], bars.Told);
    }

    [Fact]
    public void What_ends_while_it_is_frozen_is_over_when_it_thaws()
    {
        using var yard = new HeroYard(guards: true);
        // Three things that end in different ways: a stun by its time, a guard by its button and a
        // run by the stick.
        Action[] beginnings = [() => Suffer(Stun), () => Hero.PadSkillClick(EVA_SKILL, true), () => Hero.PadRunningToDir(Vector3.UnitX, 0, 0)];
        foreach (var begin in beginnings)
        {
            begin();
            yard.Step();
            // Makes sure that it has begun; otherwise the freeze would have nothing to outlast.
            Assert.NotEqual(BIdle, Hero.CurFsm);
            Suffer(Ice);
            // Both come while the ice holds. They must not be lost, or guard and run would go on
            // after the thaw.
            Hero.PadSkillRelease(EVA_SKILL);
            Hero.PadCenterStopMoving();
            Assert.False(Hero.PadSkillClick(SKILL_1ST, true));

            yard.Play(2.5f);
            Assert.Equal(BIdle, Hero.CurFsm);
        }
    }

    public static TheoryData<int> Followers => [.. Enumerable.Range(1, 13)];

    [Theory]
    [MemberData(nameof(Followers))]
    public void The_follower_comes_strikes_and_is_gone(int follower)
    {
        // The remainder spreads the followers over the three heroes: follower 1 goes with hero 2,
        // 2 with 3 and 3 with 1.
        using var yard = new HeroYard((CharacterConstant)(follower % 3 + 1), follower: follower);
        var dummy = yard.Dummy(0, 3);
        Assert.False(Follower.IsVisible());

        Hero.PadFollowerAttackClick();
        yard.PlayUntil(() => Lost(dummy) > 0);
        Assert.True(Follower.IsVisible());
        yard.PlayUntil(() => Follower.CurFsm == eFollowerFsm.BIdle);

        // It is seen only during its attack; once it waits again it has to be hidden.
        Assert.False(Follower.IsVisible());
        Assert.Empty(yard.Complaints);
    }

    [Fact]
    public void Without_a_partner_it_says_so_once_and_stays()
    {
        using var yard = new HeroYard();
        yard.Dummy(0, 4);
        Actors.RemovePlayer(Hero.TagSerialID);
        yard.Step();

        Assert.False(Hero.PadTransClick(false));
        Hero.PadSkillClick(SKILL_1ST, false);
        // The link to the partner is asked for in each step of the skill, yet the complaint may
        // come only once.
        yard.PlayUntil(BIdle, Hero.PadLinkTagSkillClick);

        Assert.True(Hero.IsVisible());
        Assert.Contains("no partner", Assert.Single(yard.Complaints));
    }

    [Fact]
    public void A_clip_that_is_missing_or_stands_still_is_no_trap()
    {
        // The tables are spoilt while the yard is prepared, before the first button: two speeds of
        // 0 and one clip that isn't there.
        using var yard = new HeroYard(prepare: () =>
        {
            Tables.PcNormalAttack.GetPcNatkContext("Resiak")![0].fAtkSpeed = 0;
            Tables.Skill.FindContext(101100)!.m_fSkillMotionSpeed = 0;
            Tables.Skill.FindContext(104100)!.m_szMotionName = "Gone";
        });

        foreach (var press in (Action[])[Strike, () => Hero.PadSkillClick(SKILL_1ST, true), () => Hero.PadSkillClick(SKILL_2ND, true)])
            for (var twice = 0; twice < 2; twice++)
            {
                press();
                Assert.NotEqual(BIdle, Hero.CurFsm);
                yard.PlayUntil(BIdle);
            }

        // One complaint for each of the three faults, not for each of the six tries.
        Assert.Equal(3, yard.Complaints.Count);
        Assert.Single(yard.Complaints, line => line.Contains("Resiak_Gone"));
    }

    [Theory]
    [InlineData(CharacterConstant.RESIAK)]
    [InlineData(CharacterConstant.SINA)]
    [InlineData(CharacterConstant.RAI)]
    public void Given_a_skill_for_both_hero_and_partner_come_down_together_whoever_leads(CharacterConstant kind)
    {
        using var yard = new HeroYard(kind);
        var dummy = yard.Dummy(0, 2);
        // The second turn is led by the former partner; hence partner and loss are read anew in
        // the loop.
        for (var turn = 0; turn < 2; turn++)
        {
            var partner = Actors.GetChangePlayerScript<PlayerFsmLifeObject>()!;
            var before = Lost(dummy);
            Assert.False(Hero.PadSkillMainClick());
            // The same button was refused a moment ago; the skill in its slot is all that it
            // lacked.
            Hero.Skills.AddSkill(Hero.PcInfo.GetTagSkillID(), TAG_SKILL);

            Assert.True(Hero.PadSkillMainClick());
            // The leader can't be hurt while the two come down.
            Assert.False(Hero.UnderAttackMobNormal(dummy, false));
            yard.PlayUntil(() => partner.CurFsm == INSSub && partner.IsVisible() && Hero.IsVisible());
            // It is over only when the leader waits again and the partner has left the field.
            yard.PlayUntil(() => Hero.CurFsm == BIdle && !partner.GameObject.ActiveSelf);

            Assert.True(Lost(dummy) > before);
            Hero.PadTransClick(false);
            yard.PlayUntil(TagIn);
            yard.PlayUntil(BIdle);
        }
        Assert.Empty(yard.Complaints);
    }

    [Fact]
    public void The_partner_can_be_called_for_one_blow_at_whoever_was_just_struck_and_a_victor_strikes_a_pose()
    {
        using var yard = new HeroYard();
        Hero.PadTransClick(false); // only one who has left the field is called
        yard.PlayUntil(TagIn);
        yard.Play(3);
        var dummy = yard.Dummy(0, 3);
        var partner = Actors.GetChangePlayerScript<PlayerFsmLifeObject>()!;
        Strike();
        // The hero has to strike first, for the partner goes at whoever was hit last.
        yard.PlayUntil(() => Lost(dummy) > 0);
        var before = Lost(dummy);

        Actors.StartRoutine(Actors.DelayTagNatk(Hero.GameObject));
        yard.PlayUntil(() => Lost(dummy) > before);
        Assert.Equal(NAtkTag, partner.CurFsm);
        // The partner leaves by itself after its one blow, without a change of places.
        yard.PlayUntil(() => !partner.GameObject.ActiveSelf);

        Hero.ForceVictoryState();
        Assert.Equal(Victory, Hero.CurFsm);
        // The pose ends by itself and leaves the hero ready.
        yard.PlayUntil(BIdle);
        Assert.Empty(yard.Complaints);
    }
}
