using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Game.Battle;
using Game.Render;
using Rules.Tables;

namespace Game.Tests.Render;

public sealed class DropTests : EffectFixture
{
    readonly Transform monster = new GameObject("Monster").Transform;

    static void Lay(Vector3 middle, float size) => Make<Ground>(ground =>
    {
        ground.Transform.Position = middle;
        ground.Size = new(size);
    });

    GameObject ThrowBox(int first, bool hasSoul = false)
    {
        var box = EngineObject.Instantiate(Content.Load<GameObject>("Item/Box_SET")!);
        box.Add<DropItem>().Play(monster, first, 20, hasSoul, bRotRes: false, 1, null, bUsePool: false);
        return box;
    }

    [Theory]
    [InlineData(0, 0, 20, 0, 20)] // ahead
    [InlineData(1, 0, 20, 0, 20)] // not behind, but on the last try
    [InlineData(3, -22, 0, -21, 0)] // to the left, on the nearest edge
    [InlineData(0, 50, 50, 0, 0)] // nowhere: where it came from
    public void A_drop_lands_on_free_ground_and_is_gone_after_a_while(
        int first, float groundX, float groundZ, float x, float z)
    {
        Lay(new(groundX, 0, groundZ), 2);
        World.Step(Frame);
        var box = ThrowBox(first);
        World.Play(0.5f);
        AssertNear(new(x / 2, 0, z / 2), box.Transform.Position, 1.2f);
        World.Play(3.3f);
        AssertNear(new(x, 0, z), box.Transform.Position, 0.05f);
        World.Play(0.5f);
        Assert.False(box);
    }

    [Fact]
    public void Gold_thrown_a_thousand_times_hops_the_same_way_to_its_hero_and_leaves_nothing_behind()
    {
        Lay(default, 30);
        Actor.Transform.Position = new(-6, 0, 0);
        (GameObject Gold, Vector3 InFlight, Vector3 Trail, int Objects)? first = null;
        for (var i = 0; i < 1000; i++)
        {
            var gold = Effects.PlayEffectCommon(eCommonEffect.GoldDrop1, default)!;
            gold.GetOrAdd<DropItem>()
                .Play(monster, 0, 5, bSoulItem: false, bRotRes: false, 0.45f, Actor, bUsePool: true);
            World.Play(0.2f, 0.1f);
            var piece = gold.GetBelow<Shape>()!.Transform.Position;
            var trail = gold.GetBelow<TrailRenderer>()!.Bounds.Size;
            World.Play(0.6f, 0.1f);
            Assert.InRange(gold.Transform.Position.X, -6, -2);
            World.Play(0.4f, 0.1f);
            Assert.Empty(Playing);
            first ??= (gold, piece, trail, Objects);
            Assert.Equal((first.Value.Gold, first.Value.InFlight, first.Value.Objects), (gold, piece, Objects));
            AssertNear(first.Value.Trail, trail, 0.01f);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_soul_leaves_its_item_and_ends_with_or_without_a_player(bool hasPlayer)
    {
        Actor.Transform.Position = new(8, 0, 0);
        VezPlayerManager.Instance.SetMainPlayer(hasPlayer ? Actor : null);
        ThrowBox(0, hasSoul: true);
        World.Play(3.3f);
        var soul = Assert.Single(Playing);
        Assert.Equal(hasPlayer, soul.Transform.Position.Y > 0.2f);
        World.Play(2.1f);
        AssertNear(hasPlayer ? new(8, 1, 0) : default, soul.Transform.Position);
        World.Play(6);
        Assert.Empty(Playing);
    }

    [Fact]
    public void A_soul_flies_home_tells_it_once_and_can_fly_again()
    {
        var home = new GameObject("Home").Add<Home>();
        (GameObject Soul, float Width)? first = null;
        for (var i = 1u; i <= 3; i++)
        {
            var soul = Effects.PlayEffectCommon(eCommonEffect.DropItem, new(6, 0, 0))!;
            var trail = soul.GetBelow<TrailRenderer>()!;
            var chase = soul.GetOrAdd<DropItemChaseEffect>();
            chase.MonsterID = i;
            chase.StartChase(home.GameObject, new(0, 1, 1), 1.5f, 6.3f, goRetObject: home.GameObject);
            World.Play(1.4f);
            Assert.Equal(first ??= (soul, trail.Width), (soul, trail.Width));
            Assert.DoesNotContain(i, home.Arrived);
            World.Play(0.3f);
            Assert.True(trail.Width < first.Value.Width);
            World.Play(1.3f);
            Assert.False(soul.ActiveInHierarchy);
        }
        Assert.Equal([1u, 2, 3], home.Arrived);
    }

    [Fact]
    public void Souls_turn_to_the_hero_who_takes_over()
    {
        var partner = NewActor();
        var other = NewActor();
        partner.Transform.Position = new(9, 0, 0);
        other.Transform.Position = new(-9, 0, 0);
        var own = SendSoulTo(Actor);
        var foreign = SendSoulTo(other);
        World.Play(0.2f);

        Effects.ReSetChaseEffectTarget(partner.Get<BaseLifeObject>(), Actor.Get<BaseLifeObject>()!);

        World.Play(0.9f);
        AssertNear(new(9, 1, 0), own.Position);
        AssertNear(new(-9, 0, 0), foreign.Position);

        static Transform SendSoulTo(GameObject hero)
        {
            var soul = Effects.PlayEffectCommon(eCommonEffect.DropItem, new(0, 0, 5))!;
            soul.Add<DropItemChaseEffect>().StartChase(hero, Vector3.UnitY, 0.3f, 3, goRetObject: hero);
            return soul.Transform;
        }
    }

    sealed class Home : Component, IDropReceiver
    {
        public readonly List<uint> Arrived = [];

        public void DropItemExplosion(uint uiMonsterID) => Arrived.Add(uiMonsterID);
    }
}
