using System.Numerics;
using Engine.Assets;
using Engine.Core;
using Engine.Graphics.Particles;
using Game.App;
using Game.Battle;
using Game.Render;
using Game.Tables;

namespace Game.Tests.Render;

public sealed class EffectTests : IDisposable
{
    readonly GameFixture game = new();
    readonly VezEffectManager effects = VezEffectManager.Instance;
    readonly GameObject actor = new("Actor");

    public EffectTests()
    {
        Add(eCommonEffect.DmgCritical, "Fx/Hit_Critical", 0.4f, eEffectFollow.None);
        Add(eCommonEffect.Buff_Attack, "Fx/Aura_Attack", 0, eEffectFollow.Pos);
        Add(eCommonEffect.DropItem, "Fx/Soul", 0, eEffectFollow.None);
        var hand = new GameObject("Hand", actor.Transform);
        hand.Transform.LocalPosition = new(0, 1, 0);

        static void Add(eCommonEffect kind, string path, float seconds, eEffectFollow follows)
        {
            VezTemplateManager.CommonEffect.dicCommonEffect[kind] = new()
            {
                eCommonEffType = kind, szEffResPath = path, fPlayTime = seconds, iFollowObject = (int)follows, szEffDummyPath = "Hand",
            };
        }
    }

    public void Dispose() => game.Dispose();

    int Objects => effects.GameObject.GetAllBelow<Transform>(inactive: true).Count;

    [Fact]
    public void One_used_a_thousand_times_looks_the_same_and_leaves_nothing_behind()
    {
        (int Particles, float Size, Vector3 Place, Vector3 Scale)? first = null;
        var objects = 0;
        for (var i = 0; i < 1000; i++)
        {
            // Others of another size and place come between.
            actor.Transform.LocalScale = new(1 + i % 2);
            actor.Transform.Position = new(i, 0, 0);
            var shown = effects.PlayEffectCommonRef(eCommonEffect.DmgCritical, 0, actor, "", new(0, i % 2, 0), Vector3.One, i * 30)!;
            game.World.Step(0.1f);
            if (i % 2 == 0)
            {
                var systems = shown.GetAllBelow<ParticleSystem>();
                var look = (systems.Sum(s => s.Count), systems.Sum(s => s.Size.Highest), shown.Transform.Position - actor.Transform.Position, shown.Transform.LocalScale);
                first ??= look;
                Assert.Equal(first, look);
            }
            game.World.Play(0.6f, 0.1f);
            objects = i == 0 ? Objects : objects;
            Assert.Equal(objects, Objects);
        }
        effects.RemoveAllEffect();
        game.World.Step(0.1f);
        Assert.True(Objects <= 2);
    }

    [Fact]
    public void Lasting_ones_follow_until_they_are_stopped()
    {
        var aura = effects.PlayEffectCommonRef(eCommonEffect.Buff_Attack, 0, actor, "buff", default, Vector3.One)!;
        actor.Transform.Position = new(5, 0, 0);
        game.World.Play(3);
        Assert.Equal(new(5, 1, 0), aura.Transform.Position);
        effects.StopEffectAni(actor, "buff");
        game.World.Step(0.1f);
        Assert.False(aura);
    }

    [Fact]
    public void What_should_begin_later_does_not_outlive_whom_it_was_for()
    {
        Assert.Null(effects.PlayEffectCommonRef(eCommonEffect.Buff_Attack, 1, actor, "", default, Vector3.One));
        game.World.Play(0.9f);
        Assert.Equal(1, Objects);
        EngineObject.DestroyNow(actor);
        game.World.Play(0.5f);
        Assert.Equal(1, Objects);
    }

    [Fact]
    public void A_soul_flies_home_tells_it_once_and_can_fly_again()
    {
        var home = actor.Add<Home>();
        GameObject? last = null;
        for (var i = 1; i <= 3; i++)
        {
            var soul = effects.PlayEffectCommon(eCommonEffect.DropItem, new(6, 0, 0), Quaternion.Identity, "", Vector3.One)!;
            Assert.True(last == null || last == soul);
            last = soul;
            soul.GetOrAdd<DropItemChaseEffect>().StartChase(actor, new(0, 1, 1), 1.5f, 6.3f, goRetObject: actor);
            game.World.Play(1.4f);
            Assert.Equal(i - 1, home.Arrived);
            game.World.Play(3);
            Assert.Equal(i, home.Arrived);
            Assert.False(soul.ActiveInHierarchy);
        }
    }

    sealed class Home : Component, IDropReceiver
    {
        public int Arrived;

        public void DropItemExplosion(uint uiMonsterID) => Arrived++;
    }
}
