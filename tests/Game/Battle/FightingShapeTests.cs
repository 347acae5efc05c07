/*
 * Checks who is struck by a blow of a given shape and which side may aim at whom. Blows go through
 * Yard.Actors with a SkillInfo built by Skill, and the dummies keep the damage and hits they got.
 * The picture test lays 49 dummies out as a grid and reads their damage back as text; the others
 * ask the target queries directly and compare what they find.
 */
using Engine.Core;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Tests;

/// <summary>Who is hit by a blow, and who can be aimed at.</summary>
public sealed class FightingShapeTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    /// <summary>Dummies stand a unit apart round the attacker, who faces up; lines of the picture are parted by blanks.</summary>
    [Fact]
    public void A_blow_hits_those_within_its_shape()
    {
        (GridType Grid, int Angle, float Width, float Range, string[] Rows, string Picture)[] cases =
        [
            (GridType.SECTOR, 100, 0, 2.1f, [], "...x... .xxxxx. ..xxx.. ...x... ....... ....... ......."),
            (GridType.SECTOR, 360, 0, 2.1f, [], "....... ...x... ..xxx.. .xxxxx. ..xxx.. ...x... ......."),
            (GridType.CIRCLE, 0, 0, 2.1f, [], "....... ..xxx.. .xxxxx. .xxxxx. .xxxxx. ..xxx.. ......."),
            (GridType.QUAD, 0, 1.9f, 2.8f, [], "..xxx.. ..xxx.. ..xxx.. ...x... ....... ....... ......."),
            (GridType.QUAD, 0, 1, 2.8f, ["AddHitAngle 0 30 90"], "....... ....... ....... ...xxxx ....... ....... ......."),
            (GridType.CIRCLE, 0, 0, 0.6f, ["AddHitDist 0 30 2 -1"], "..x.... .xxx... ..x.... ....... ....... ....... ......."),
            (GridType.NONE, 0, 0, 3, [], "....... ....... ....... ...x... ....... ....... ......."),
        ];
        // The hero stands where the middle dummy does, the fourth in the fourth line.
        var hero = yard.Dummy(tag: ActorTag.Pc);
        // The first line lies at Z = 3, the last at -3; X runs from -3 on the left to 3 on the
        // right.
        var field = Enumerable.Range(0, 49).Select(i => yard.Dummy(new(i % 7 - 3, 0, 3 - i / 7))).ToList();
        foreach (var one in cases)
        {
            hero.Perform(1, false, one.Rows);
            // Lets the clip begin its events, as AddHitAngle and AddHitDist must be in force
            // before the blow. The angle of 90 turns the strip to the right, and the distances 2
            // and -1 put the circle's middle at X = -1, Z = 2.
            yard.Play();
            field.ForEach(dummy => dummy.Set());

            // A circle of 2.1 also gets those at 2.24, since the body counts, while a full sector
            // stops at 2. The sector of 100 degrees reaches 3 straight ahead, and NONE strikes
            // only who stands on the attacker's own spot.
            Yard.Actors.CheckAngleSAttackSuc(hero.GameObject, Skill(one.Grid, one.Range, one.Angle, one.Width), eEventSkill, null);

            var lines = field.Select(dummy => dummy.Damage > 0 ? 'x' : '.').Chunk(7).Select(line => new string(line));
            Assert.Equal(one.Picture, string.Join(' ', lines));
            // Outlasts the 30 frames of the rows, so that no offset is left for the next case.
            yard.Play(1.1f);
        }
    }

    [Fact]
    public void A_body_high_in_the_air_is_out_of_reach_and_a_dash_hits_each_once()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc);
        var low = yard.Dummy(new(0, 0, 2));
        var high = yard.Dummy(new(1, 0, 2));
        // The limit of the reach lies between these two heights, 2.9 and 3.1.
        low.Pose.LocalPosition = new(0, 2.9f, 0);
        high.Pose.LocalPosition = new(0, 3.1f, 0);

        // A dash strikes anew while it goes on; three blows of this kind must leave one hit.
        for (var i = 0; i < 3; i++)
            Yard.Actors.CheckAngleSAttackSuc(hero.GameObject, Skill(GridType.CIRCLE, 4), eEventSkillDashAtk, null);

        Assert.Equal([eEventSkillDashAtk], low.Hits);
        Assert.Empty(high.Hits);
    }

    [Fact]
    public void Everybody_is_hit_even_if_the_first_looks_for_targets_of_its_own()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc);
        List<Dummy> monsters = [yard.Dummy(new(0, 0, 2)), yard.Dummy(new(1, 0, 2)), yard.Dummy(new(-1, 0, 2))];
        // Each one struck starts a query of its own in the middle of the blow. The blow must keep
        // its list of victims through that, or those after the first would be missed.
        monsters.ForEach(one => one.OnHit = () => Yard.Actors.GetNearTarget(one.GameObject, 10));

        Yard.Actors.CheckAngleNAttackMobSuc(hero.GameObject, 160, 2, 1, eEventNatk, null, 1);

        Assert.All(monsters, one => Assert.Single(one.Hits));
        Assert.Empty(hero.Hits);
    }

    [Fact]
    public void Each_side_knows_its_enemies_and_its_allies()
    {
        // Answers are read back in this order, whatever order the query found them in. Trap, dead
        // and hidden must turn up in none of them.
        var all = new OrderedDictionary<string, Dummy>
        {
            ["hero"] = yard.Dummy(tag: ActorTag.Pc), ["mate"] = yard.Dummy(tag: ActorTag.PcBot), ["rival"] = yard.Dummy(tag: ActorTag.PcBotE),
            ["wolf"] = yard.Dummy(), ["pack"] = yard.Dummy(), ["guard"] = yard.Dummy(type: MonsterType.NPC_NORMAL_MONSTER),
            ["trap"] = yard.Dummy(type: MonsterType.TRAP_MONSTER), ["dead"] = yard.Dummy(), ["hidden"] = yard.Dummy(),
        };
        all["dead"].SetForceDeadState(false);
        all["hidden"].EnableTageting = false;
        string Of(string who, Action<GameObject, List<GameObject>> query)
        {
            List<GameObject> found = [];
            query(all[who].GameObject, found);
            return string.Join(' ', all.Where(one => found.Contains(one.Value.GameObject)).Select(one => one.Key));
        }

        string[] four = ["hero", "rival", "wolf", "guard"];
        // The rules are not the same in both directions: the rival may aim at hero and mate, the
        // wolf only at hero and guard.
        Assert.Equal(["rival wolf pack", "hero mate wolf pack", "hero guard", "wolf pack"],
            four.Select(who => Of(who, Yard.Actors.GetTargetsWithTag)));
        // The mate is no ally to the hero here; hero and guard are each other's.
        Assert.Equal(["guard", "", "pack", "hero"], four.Select(who => Of(who, Yard.Actors.GetTargetsWithTagAlly)));
        Assert.Equal("hero pack guard", Of("wolf", Yard.Actors.GetTargetsWithTagAll));
        // The switch empties the answer even though enemies are there.
        Yard.Actors.IsTargetsWithTag = false;
        Assert.Equal("", Of("hero", Yard.Actors.GetTargetsWithTag));
    }

    [Fact]
    public void The_nearest_the_one_in_the_way_and_the_farthest_are_found_without_allocating()
    {
        var hero = yard.Dummy(tag: ActorTag.Pc).GameObject;
        var near = yard.Dummy(new(2, 0, 0));
        var ahead = yard.Dummy(new(0, 0, 4));
        var far = yard.Dummy(new(-7, 0, 0));
        yard.Dummy(new(20, 0, 0));
        // The reach of 10 takes in the one at 7 and leaves out the one at 20.
        var skill = Skill(GridType.CIRCLE, 10);
        (GameObject?, GameObject?, GameObject?, GameObject?) Ask() =>
        (
            Yard.Actors.GetNatkAbleNearTarget(hero, 1, 0.5f), Yard.Actors.GetNearTarget(hero, 1),
            Yard.Actors.GetNatkAbleFrontNearTarget(hero, 5, 0.5f), Yard.Actors.GetFarTargetWithSkill(hero, skill)
        );
        // With the same range of 1, the first query finds the one at 2 and the second finds
        // nobody. The third passes over that nearer one, because it stands to the side.
        Assert.Equal((near.GameObject, null, ahead.GameObject, far.GameObject), Ask());

        Assert.Equal(0, Garbage.Of(() => Ask()));
    }

    /// <summary>
    /// The height of 1 and enemies as targets hold for all shapes; angle and width matter only to
    /// some.
    /// </summary>
    static SkillInfo Skill(GridType grid, float range, int angle = 0, float width = 0) => new()
    {
        m_eGridType = grid, m_fHitRange = range, m_iHitAngle = angle, m_fHitWidth = width, m_fHitHeight = 1,
        m_iTargetType = (int)eSkillTargetType.eTarget,
    };
}
