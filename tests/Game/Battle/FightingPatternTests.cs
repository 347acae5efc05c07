/*
 * Checks how MissilePatterns.Spread turns one shot into a volley: the aim, start and delay of each
 * missile. The helper Spread builds the shot from the hero and its present target, so enemies and
 * target have to be set up before it is called. One more test lets a missile explode and checks
 * whom it hurts, how much and which way it pushes.
 */
using System.Numerics;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests;

/// <summary>How one attack becomes several missiles. The hero stands in the middle and reaches 10 far.</summary>
public sealed class FightingPatternTests : IDisposable
{
    readonly Yard yard = new();
    readonly Dummy hero;

    public FightingPatternTests() => hero = yard.Dummy(tag: ActorTag.Pc);

    public void Dispose() => yard.Dispose();

    [Fact]
    public void A_fan_opens_in_the_order_of_its_style()
    {
        // Each entry is an angle and a delay, with the right side positive. Style 0 fires all at
        // once, 1 sweeps from left to right, 2 from right to left, and 3 opens from the middle,
        // both sides of a pair together.
        string[] styles = ["0@0 -15@0 15@0 -30@0 30@0", "-30@0 -15@1 0@2 15@3 30@4", "30@0 15@1 0@2 -15@3 -30@4", "0@0 -15@1 15@1 -30@2 30@2"];

        Assert.Equal(styles, styles.Select((_, style) => string.Join(' ', Spread("PassMissile", 5, style)!.Select(one =>
            $"{(int)MathF.Round(float.RadiansToDegrees(MathF.Atan2(one.v3DestPos.X, one.v3DestPos.Z)))}@{one.fDelayTime}"))));
        Assert.Null(Spread("PassMissile", 1));
    }

    [Fact]
    public void Souls_are_dealt_out_in_turns_but_a_rival_gets_them_all()
    {
        // Without an enemy the souls fly straight ahead as far as the reach of 10.
        Assert.All(Spread("TraceSoulMissile", 2)!, one => Assert.Equal(new(0, 0, 10), one.v3DestPos));

        var left = yard.Dummy(new(-4, 0, 0)).GameObject;
        var right = yard.Dummy(new(4, 0, 0)).GameObject;
        yard.Dummy(new(0, 0, 11));
        yard.Dummy(new(0, 0, 2), type: MonsterType.BROKEN_MONSTER);
        // The one at 11 is out of reach and the broken one doesn't count, although it is nearest;
        // so two share five souls.
        Assert.Equal([left, right, left, right, left], Spread("TraceSoulMissile", 5)!.Select(one => one.goTarget));

        var rival = Yard.Actors.CreatePlayer(5, 2, new(0, 0, 9), Quaternion.Identity, ActorTag.PcBotE);
        rival.Actor()!.Attr.SetMaxHP(100);
        // The rival stands farther off than both monsters and is still preferred.
        Assert.All(Spread("TraceSoulMissile", 3)!, one => Assert.Equal(rival, one.goTarget));
    }

    [Fact]
    public void A_ring_of_souls_closes_round_the_nearest_enemy()
    {
        var middle = yard.Dummy(new(3, 0, 4)).Transform.Position;

        var ways = Spread("TraceSoulDecalMissile", 5)!.ConvertAll(one => one.v3DestPos - middle);

        // The first soul goes to the enemy itself, the other four a quarter turn apart around it.
        Assert.Equal(default, ways[0]);
        Assert.All(ways[1..], way => Assert.InRange(way.Length(), 3, 7));
        Assert.Equal([90, 0, 90, 180], ways[1..].Select(way => MathF.Round(way.AngleTo(Vector3.UnitZ))));
    }

    [Fact]
    public void Drops_and_meteors_take_the_enemies_first_and_then_the_ground_around()
    {
        var other = yard.Dummy(new(-4, 0, 0));
        var target = yard.Dummy(new(4, 0, 0));
        hero.SetTarget(target.GameObject);

        var drops = Spread("AreaTargetTimeMissile", 6)!;
        Assert.Equal([target.GameObject, other.GameObject, null, null, null, null], drops.Select(one => one.goTarget));
        // Four different pairs of signs mean one drop in each quarter around the hero.
        Assert.Equal(4, drops[2..].Select(one => (one.v3DestPos.X > 0, one.v3DestPos.Z > 0)).Distinct().Count());

        var meteors = Spread("VScopeMissile", 4)!;
        // Meteors take the enemies in the order they were made, whereas drops begin with the
        // hero's target.
        Assert.Equal([other.Transform.Position, target.Transform.Position], [meteors[0].v3DestPos, meteors[1].v3DestPos]);
        Assert.Equal(default, meteors[3].v3DestPos);
        Assert.All(meteors, one => Assert.True(one.v3StartPos.Y > 25 && one.v3StartPos.X > one.v3DestPos.X + 11));
        // Style 4 falls straight down from 28, not aslant like the meteors above.
        Assert.All(Spread("VScopeTargetMissile", 5, style: 4)!, one => Assert.Equal(one.v3DestPos with { Y = 28 }, one.v3StartPos));
    }

    [Fact]
    public void An_explosion_hurts_by_its_own_skill_and_pushes_away_from_its_middle()
    {
        var inside = yard.Dummy(new(12, 0, 0));
        var outside = yard.Dummy(new(13, 0, 0));
        Tables.Skill.AddToCollection(new() { m_uID = 90000001, m_fDamage = 3 });
        hero.Skillset!.AddSkill(90000001, ActiveSlotType.SKILL_1ST);

        // The middle is 2 from the one inside and about 2.24 from the one outside. A scope of 1.6
        // reaches the first only because the size of the body is added.
        hero.MissileSAttackScopeExplosion(new()
        {
            v3ExpDestPos = new(12, 0, 2), fExpScope = 1.6f, uiSkillCode = 90000001, eInputEventType = eInputType.eEventSkillUpAtk,
        });

        Assert.Equal((3, 0), (inside.Damage / Dummy.Attack, outside.Damage));
        // The push runs from the middle at Z = 2 to the body at Z = 0; measured from the hero it
        // would point along X.
        Assert.Equal((eInputType.eEventSkillUpAtk, -Vector3.UnitZ), (Assert.Single(inside.Hits), inside.DmgMoveBackDir));
    }

    /// <summary>
    /// Null means that the pattern made no volley, as for a single missile. The delay of 1 lets the
    /// tests read delays as steps.
    /// </summary>
    List<BasicMissileInfo>? Spread(string kind, int count, int style = 0)
    {
        var shot = new BasicMissileInfo { goOwner = hero.GameObject, goTarget = hero.TargetObject, fSkillScope = 10 };
        var row = new MissileInfo { m_szMissileType = kind, m_iMissileCnt = count, m_iFireStyle = style, m_fFireArrayDelay = 1 };
        List<BasicMissileInfo> volley = [];
        return MissilePatterns.Spread(ref shot, row, volley) ? volley : null;
    }
}
