/*
 * Plays ten minutes of a fight with random buttons, hits and conditions, and looks after each
 * frame whether the hero is still in order. A frame moves the stick, presses a button, afflicts
 * the hero, steps the yard and then checks state, place and complaints. At the end the states seen
 * are compared with ePlayerFsm, so that the run proves how much it has covered.
 */
using System.Numerics;
using Engine.Space;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;
using static Game.Tests.Heroes.HeroYard;
using static Rules.Fight.ePlayerFsm;

namespace Game.Tests.Heroes;

public sealed class FightingAtRandomTests
{
    const int Minutes = 10, Crowd = 4;

    /// <summary>No clip and no condition takes as long.</summary>
    const float Stuck = 6;

    static readonly uint[] monsters = [Rasp, Quill, Boulder, Champion], conditions = [21, 22, 23, 25, 28, 29, 30];
    /// <summary>
    /// States that this play isn't expected to enter. A new member of ePlayerFsm fails the last
    /// check until it is reached or put here.
    /// </summary>
    static readonly ePlayerFsm[] neverReached = [NIdle, INSMainPre, INSMain, INSSub, NAtkTag, Victory, CutScene, TagOut, Max];

    [Theory]
    [InlineData(CharacterConstant.RESIAK, false)]
    [InlineData(CharacterConstant.SINA, false)]
    [InlineData(CharacterConstant.RAI, true)]
    public void Whatever_is_pressed_and_whatever_hits_it_is_never_stuck_or_off_its_ground(CharacterConstant kind, bool guards)
    {
        using var yard = new HeroYard(kind, guards);
        // The seed depends only on the hero, so the same choices are drawn in each run and a
        // failing frame can be found again.
        var random = new Random((int)kind * 3);
        var crowd = new MonsterLifeObject?[Crowd];
        var stick = Vector3.Zero;
        var doing = (Hero.CurFsm, Hero.CurAniName, 0);
        var since = 0;
        for (var frame = 0; frame < Minutes * 60 / Frame; frame++)
        {
            // Each place in the crowd keeps its kind of monster; one that is gone or dying is
            // replaced before anybody uses it.
            for (var i = 0; i < Crowd; i++)
                if (crowd[i] is not { } there || !there || there.IsDying())
                    crowd[i] = yard.Spawn(monsters[i], new(random.Next(-8, 15), 0, random.Next(-19, 20)));
            // The stick changes about once in twenty frames and is let go in a third of these.
            // Letting go is told once, in the frame it happens.
            if (random.Next(20) == 0
                && (stick = random.Next(3) == 0 ? default : Vector3.UnitZ.Turned(random.Next(360))) == default)
                Hero.PadCenterStopMoving();
            if (stick != default)
                Hero.PadRunningToDir(stick, 0, Frame);
            Press(random);
            Afflict(random, crowd[random.Next(Crowd)]!);
            yard.Step();

            // Read again after the step, since a change of places puts another object there.
            var hero = Hero;
            var place = Hero.Transform.Position;
            // Waiting and running may last; any other state has to change its state, clip or step
            // in a chain within the time of Stuck.
            if ((hero.CurFsm, hero.CurAniName, hero.CurSkillSequence + hero.CurNatkSequence) is var now
                && (now != doing || hero.CurFsm is BIdle or Run))
            {
                doing = now;
                since = frame;
            }
            var isSound = (frame - since) * Frame < Stuck
                && hero.GameObject.ActiveSelf
                && (hero.CurFsm is not (BIdle or Run) || hero.IsVisible())
                && place.X <= Fence + 0.01f && NavMesh.Current.Nearest(place, 0.05f, 1, out _) && yard.Complaints.Count == 0;
            if (!isSound)
                Assert.Fail($"frame {frame}: {hero.Name} at {place} in {doing} since {since}, seen: {hero.IsVisible()}, after "
                    + $"{string.Join(" ", yard.States.TakeLast(6))}; {string.Join("; ", yard.Complaints)}");
        }
        // Heroes that guard never roll, and the others never guard.
        ePlayerFsm[] ofOthers = guards ? [Dodge] : [INSDef];
        Assert.Empty(Enum.GetValues<ePlayerFsm>().Except([.. yard.States, .. neverReached, .. ofOthers]));
    }

    /// <summary>
    /// From 190 on, more than half of the rolls, nothing is pressed. A case whose condition fails
    /// falls through to the later ones: 150 without full rage ends at SetRebirth, which does
    /// nothing to the living.
    /// </summary>
    static void Press(Random random)
    {
        switch (random.Next(400))
        {
            case < 70: Hero.PadNAttackClick(); break;
            case < 100 and var roll: Hero.PadSkillClick(ActiveSlotType.SKILL_1ST + roll % 4, false); break;
            case < 130: Hero.PadSkillRelease(ActiveSlotType.EVA_SKILL); break;
            case < 140: Hero.PadLinkTagSkillClick(); break;
            case < 143 and var roll: Hero.PadTransClick(roll == 140); break;
            case 143: Hero.PadFollowerAttackClick(); break;
            case 144 when random.Next(3) == 0: Hero.PadBlitzAttackClick(); break;
            case < 160 when Hero.IsRagePointMax(): Hero.PadRageModeClick(); break;
            case < 190: Hero.SetRebirth(); break;
        }
    }

    /// <summary>Besides what the monsters do by themselves.</summary>
    static void Afflict(Random random, MonsterLifeObject by)
    {
        var roll = random.Next(1200);
        // In the air a quarter of the frames bring a hit, on the ground about one in a hundred.
        // The larger range also swallows the rolls below, so conditions and the deadly blow come
        // only on the ground.
        if (roll < (Hero.IsPositionAir() ? 300 : 11))
            Hero.UnderAttackChangeStatus(by.GameObject, eInputType.eEventSkill + roll % 11, random.Next(3) * 30);
        else if (roll < 15 && !Hero.IsDying() && !Hero.IsFrozen)
            Hero.PlayCondition(conditions[random.Next(conditions.Length)], by.GameObject);
        else if (roll == 100 && random.Next(2) == 0)
            Hero.UnderFixedDmgAttack(by, Endless);
    }
}
