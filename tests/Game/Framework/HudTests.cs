using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Battle;
using Game.UI.Framework;

namespace Game.Tests;

public sealed class HudTests : IDisposable
{
    const float Frame = 1 / 30f;

    readonly GameFixture game = new();
    readonly MonsterLifeObject mob;

    public HudTests()
    {
        new GameObject("Camera").Add<Camera>();
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/BattleCanvas")!);
        game.PlayUntil(() => VezUIManager.IsInstance() && VezUIManager.Instance.GetCanvas() != null);

        mob = new GameObject("Mob").Add<MonsterLifeObject>();
        mob.Attr.SetMaxHP(1000);
        mob.Transform.Position = new(0, 0, 10);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Ten_hits_in_a_frame_rise_one_after_the_other()
    {
        for (var i = 0; i < 10; i++)
            mob.DamageHUDAction(EHUDTEXT_GROUP.MON_Damage, 1000 + i);

        List<int> firstSeen = [];
        var all = VezHUDManager.Instance.FindAll(EHUDType.Damage)!;
        for (var frame = 0; frame < 60; frame++)
        {
            foreach (var number in all)
                if (number.GameObject.ActiveSelf && !firstSeen.Contains(((HUDDamage)number).Dmg))
                    firstSeen.Add(((HUDDamage)number).Dmg);
            Assert.InRange(firstSeen.Count, Math.Min(10, frame / 4), Math.Min(10, frame / 4 + 1));
            game.World.Step(Frame);
        }
        Assert.Equal(Enumerable.Range(1000, 10), firstSeen);
        Assert.All(all, number => Assert.False(number.IsActive));
        Assert.Equal(10, all.Count);
    }

    [Fact]
    public void The_lost_part_of_a_bar_trails_behind_and_a_freed_bar_serves_another()
    {
        var bar = mob.GameObject.Add<HUDInfoHpBar>();
        bar.OnInit(mob.GameObject, EHUDType.MonHp);
        var shown = VezHUDManager.Instance.FindAll(EHUDType.MonHp)![0];
        var back = shown.GameObject.GetAllBelow<Image>()[1];
        var front = shown.GameObject.GetAllBelow<Image>()[2];

        mob.Attr.MinusHP(600);
        mob.VitalAction();
        game.World.Step(Frame);
        Assert.Equal(0.4f, front.FillAmount);
        Assert.InRange(back.FillAmount, 0.8f, 0.99f);
        for (var i = 0; i < 16 && back.FillAmount > 0.4f; i++)
            game.World.Step(Frame);
        Assert.Equal(0.4f, back.FillAmount);

        mob.Attr.MinusHP(200); // in the very frame in which it has caught up
        mob.VitalAction();
        for (var i = 0; i < 16; i++)
            game.World.Step(Frame);
        Assert.Equal(0.2f, back.FillAmount);

        mob.GameObject.SetActive(false);
        var other = new GameObject("Other").Add<MonsterLifeObject>();
        other.Attr.SetMaxHP(500);
        other.GameObject.Add<HUDInfoHpBar>().OnInit(other.GameObject, EHUDType.MonHp);
        Assert.Same(other.GameObject, shown.Target);
        mob.Attr.MinusHP(mob.Attr.HP - 1);
        mob.VitalAction();
        Assert.Equal(1, front.FillAmount);
    }
}
