using System.Numerics;
using Engine.Core;
using Game.Battle;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Tests;

/// <summary>
/// A firing range: somebody at the origin who faces along z, two targets in a row before him, and one aside of the
/// first.
/// </summary>
public sealed class MonsterMissileTests : IDisposable
{
    const uint Skill = 800221; // reaches 10 far

    static uint lastRow = 900_000;

    readonly Yard yard = new();
    readonly Dummy owner, near, far, aside;
    readonly HashSet<GameObject> before;
    readonly List<Vector3> way = [];

    public MonsterMissileTests()
    {
        owner = yard.Dummy(tag: ActorTag.Pc);
        near = yard.Dummy(new(0, 0, 5));
        far = yard.Dummy(new(0, 0, 9));
        aside = yard.Dummy(new(2, 0, 5));
        yard.Play();
        before = [.. World.Current.Roots];
    }

    public void Dispose() => yard.Dispose();

    /// <summary>Effects and carriers that weren't there at first.</summary>
    IEnumerable<GameObject> Made =>
        Yard.Loose.Where(one => !before.Contains(one) && one.Name.EndsWith("(Clone)", StringComparison.Ordinal));

    void Fire(string kind, Dummy? target, Action<MissileInfo>? change = null)
    {
        var row = new MissileInfo
        {
            m_uID = ++lastRow, m_szMissileType = kind, m_szDummy = "Dum_Fire", m_fSpeed = 10, m_iMissileCnt = 1, m_fFireArrayDelay = 0.3f,
            m_szResName = kind switch { "N_TrapUpMissile" => "Shot_Spikes", ['A', ..] => "None", _ => "Shot_Fire" }, m_fFlyingResScale = 1,
            m_szDecalResName = "Mark", m_fDecalResScale = 1, m_fDecalResTime = 0.5f,
            m_szExpResName = "Blast_Fire", m_fExplosionResScale = 2, m_fExplosionTime = 3, m_fExplosionLoop = 1,
        };
        change?.Invoke(row);
        Tables.Missile.Collection[row.m_uID] = row;
        var isSkill = !kind.StartsWith("N_", StringComparison.Ordinal);
        VezMissileManager.Instance.AttackMissile(
            row.m_uID, owner.GameObject, target?.GameObject, isSkill ? Skill : 0, isSkill ? eEventSkill : eEventNatk);
    }

    void PlayOut()
    {
        yard.Play(2 * Yard.Frame);
        Assert.True(yard.PlayUntil(() =>
        {
            way.AddRange(Made.Where(made => made.Get<LauncherMovement>()).Select(made => made.Transform.Position));
            return !Made.Any();
        }, 15), $"left over: {string.Join(", ", Made.Select(made => made.Name))}");
        Assert.Equal(0, VezMissileManager.Instance.Count);
    }

    string Hits =>
        string.Join(' ', new[] { near, far, aside }.Select(one => one.Hits.Count(hit => hit != eEventSkillGrab)));

    [Fact]
    public void What_helped_a_skill_helps_the_last_of_its_missiles_though_it_is_over()
    {
        var usual = DamageOfAVolley();
        owner.Attr.StatusBuff.SetValue(StatusType.SkillAddDmgPer, 1);
        Assert.Equal(2, DamageOfAVolley() / usual, 0.05f);

        float DamageOfAVolley()
        {
            near.Set();
            Fire("TraceSoulMissile", near, static row => row.m_iMissileCnt = 3);
            owner.Attr.StatusBuff.SetValue(StatusType.SkillAddDmgPer, 0);
            PlayOut();
            return near.Damage;
        }
    }

    /// <param name="hits">On the near one, the far one, and the one aside.</param>
    /// <param name="farthest">How far ahead it comes, give or take 1.</param>
    [Theory]
    [InlineData("N_Missile", "far", "1 0 0", 4)]
    [InlineData("Missile", "aside", "1 0 0", 4)]
    [InlineData("N_TraceMissile", "aside", "0 0 1", 4)]
    [InlineData("TraceMissile", "aside", "0 0 1", 4)]
    [InlineData("N_TraceScopeMissile", "near", "1 0 1", 4)]
    [InlineData("N_ArcMissile", "far", "0 0 0", 6.5f)]
    [InlineData("GuidedMissile", "far", "0 1 0", 8)]
    [InlineData("GuidedAreaMissile", "far", "0 1 0", 8)]
    [InlineData("TraceSoulMissile", "near", "1 0 0", 3.5f)]
    [InlineData("TraceSoulDecalMissile", "near", "1 0 1", 4)]
    [InlineData("PassMissile", "near", "1 1 0", 50)]
    [InlineData("PassRepeatMissile", "near", "1 1 0", 50)]
    [InlineData("ChainMissile", "far", "1 1 1", float.NaN)]
    [InlineData("ChainLightMissile", "far", "0 1 0", 0)]
    [InlineData("VScopeMissile", "far", "1 0 1", 5)]
    [InlineData("VScopeTargetMissile", "far", "0 1 0", 9)]
    [InlineData("ScopeMultiMissile", "far", "0 1 0", 0)]
    [InlineData("LurkerMissile", "near", "1 1 1", 10)]
    [InlineData("AreaTimeMissile", "near", "0 0 0", 0)]
    [InlineData("AreaTargetTimeMissile", "near", "3 0 3", 5)]
    [InlineData("AreaTimeGrabMissile", "far", "0 3 0", 9)]
    [InlineData("AreaGrabUpMissile", "far", "0 3 0", 9)]
    [InlineData("RevertToMissile", "near", null, 6)]
    [InlineData("RevertToGrabMissile", "near", null, 12)]
    public void Each_kind_goes_its_way_hits_whom_it_should_and_leaves_nothing(string kind, string aimedAt, string? hits, float farthest)
    {
        Fire(kind, aimedAt switch { "near" => near, "far" => far, _ => aside },
            row => row.m_fProjectileTime = kind is "GuidedAreaMissile" or "RevertToMissile" ? 2 : 0);
        PlayOut();

        if (hits != null)
            Assert.Equal(hits, Hits);
        else // there and back again
            Assert.True(near.Hits.Count >= 2 && aside.Hits.Count == 0 && way[^1].Z < 1.5f, $"{Hits}, ends at {way[^1]}");
        if (!float.IsNaN(farthest))
            Assert.Equal(farthest, way.Max(place => place.Z), 1f);
        Assert.All([near, far, aside], one => Assert.Equal(one.Hits.Count > 0, one.Damage > 0));
        Assert.Equal(kind is "AreaTimeGrabMissile" or "RevertToGrabMissile", near.Hits.Concat(far.Hits).Contains(eEventSkillGrab));
    }

    [Fact]
    public void A_trap_knocks_back_who_stands_on_it_twice_a_second()
    {
        near.SetForcePosition(new(0, 0, 1));
        Fire("N_TrapUpMissile", null, static row =>
        {
            row.m_szDummy = "Dum_Bottom";
            row.m_fSpeed = 2.4f;
        });
        PlayOut();

        Assert.Equal([eEventKnockBack, eEventKnockBack, eEventKnockBack, eEventKnockBack], near.Hits);
        Assert.Equal(1.2f, way.Max(place => place.Y), 0.01f);
    }

    [Fact]
    public void A_lob_strikes_who_stands_where_it_comes_down()
    {
        near.SetForcePosition(new(0, 0, 6.5f));
        Fire("N_ArcMissile", far);
        PlayOut();

        Assert.Equal("1 0 0", Hits);
        Assert.InRange(way.Max(place => place.Y), 5, 7);
    }

    [Fact]
    public void A_spout_throws_up_and_juggles_seven_times_at_most()
    {
        Fire("AreaGrabUpMissile", far, row => row.m_fExplosionLoop = 0.3f);
        PlayOut();

        Assert.Equal([eEventSkillUpAtk, eEventSkill, eEventSkillAirAtk, eEventSkill, eEventSkillAirAtk, eEventSkill, eEventSkill], far.Hits);
    }

    [Theory]
    [InlineData("VScopeTargetMissile")]
    [InlineData("ScopeMultiMissile")]
    [InlineData("AreaTargetTimeMissile")]
    [InlineData("TraceSoulDecalMissile")]
    public void Who_leaves_the_mark_in_time_is_not_hit(string kind)
    {
        Fire(kind, near);
        yard.Play(0.3f);
        Assert.Equal(near.Transform.Position, Assert.Single(Made, made => made.Name == "Mark(Clone)").Transform.Position);
        near.SetForcePosition(new(-6, 0, 5));
        PlayOut();

        Assert.Empty(near.Hits);
    }

    [Fact]
    public void Souls_take_the_same_time_at_any_rate_of_frames()
    {
        Assert.Equal(Flight(1 / 30f), Flight(1 / 144f), 0.08);

        double Flight(float frame)
        {
            var start = Time.Now;
            var hits = near.Hits.Count;
            Fire("TraceSoulMissile", near);
            while (near.Hits.Count == hits && Time.Now < start + 4)
                World.Current.Step(frame);
            Assert.Equal(hits + 1, near.Hits.Count);
            return Time.Now - start;
        }
    }

    // ---- What goes wrong

    static IEnumerable<string> Kinds =>
        from type in typeof(LauncherMovement).Assembly.GetTypes()
        where !type.IsAbstract && type.IsSubclassOf(typeof(LauncherMovement))
        select type.Name[..^"Movement".Length];

    [Theory]
    [InlineData("no target")]
    [InlineData("no owner")]
    [InlineData("no distance")]
    [InlineData("no speed")]
    [InlineData("no interval")]
    [InlineData("no explosion")]
    public void Every_kind_ends_whatever_it_lacks(string lack)
    {
        if (lack == "no distance")
            near.SetForcePosition(default);
        foreach (var kind in Kinds)
        {
            Fire(kind, lack == "no target" ? null : near, row =>
            {
                if (lack == "no speed")
                    row.m_fSpeed = 0;
                else if (lack == "no interval")
                    row.m_fExplosionLoop = 0;
                else if (lack == "no explosion")
                    row.m_szExpResName = "Nothing";
            });
            VezMissileManager.Instance.AttackMissile(lastRow, owner.GameObject, null, Skill, eEventSkill);
        }
        yard.Play(2 * Yard.Frame);
        if (lack == "no owner")
            EngineObject.Destroy(owner.GameObject);
        PlayOut();

        Assert.All(way, place => Assert.True(float.IsFinite(place.Length())));
        // Once for each row, though each was fired twice.
        Assert.Equal(lack switch { "no speed" => 13, "no interval" => 4, "no explosion" => Kinds.Count(), _ => 0 }, yard.Errors.Count);
        yard.Errors.Clear();
    }
}
