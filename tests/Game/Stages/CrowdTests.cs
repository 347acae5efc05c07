using System.Numerics;
using Engine.Core;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Tools.Bench.Battle;

namespace Game.Tests;

public sealed class CrowdTests(StageFixture stage) : IClassFixture<StageFixture>
{
    const float Frame = 1 / 30f;

    [Fact]
    public void A_frame_in_which_nobody_is_hit_comes_or_goes_allocates_nothing()
    {
        // What lasts from scene to scene grows to its size in the first fights. What the game allocates in a frame, it
        // allocates in each of them; what the runtime adds after a collection comes at no fixed moment.
        var quiet = QuietBytes();
        for (var again = 0; again < 3 && quiet.Sum() > 0; again++)
            quiet = QuietBytes();

        Assert.True(quiet.Count > 20, $"only {quiet.Count} frames were quiet");
        Assert.Equal([0], quiet.Distinct());

        List<long> QuietBytes() => Fight(frames: 300).QuietBytes(300, () => World.Current.Step(Frame));
    }

    [Fact]
    public void Numbers_make_way_for_each_other()
    {
        Fight(frames: 30);
        foreach (var monster in StageFixture.Monsters)
        {
            monster.Transform.Position = StageFixture.Hero.Transform.Position;
            monster.DamageAction(12345, EHUDDAMAGE_ANI.Damage_Normal);
        }
        stage.Play(0.2f);

        var rooms = VezHUDManager.Instance.FindAll(EHUDType.Damage)!
            .Where(number => number.GameObject.ActiveSelf)
            .Select(number => ((BaseTextHUD)number).Room)
            .ToList();
        Assert.InRange(rooms.Count, 10, 16);
        for (var i = 0; i < rooms.Count; i++)
            Assert.DoesNotContain(rooms[..i], other => Overlap(rooms[i], other));

        static bool Overlap((Vector2 Middle, Vector2 Half) one, (Vector2 Middle, Vector2 Half) other) =>
            Vector2.LessThanAll(Vector2.Abs(one.Middle - other.Middle), (one.Half + other.Half) * 0.9f);
    }

    Brawl Fight(int frames)
    {
        stage.Open(8, mode: eAutoMode.Mode_Auto);
        Assert.True(stage.PlayUntil(() => VezFenceManager.Instance.IsInBattle));
        var brawl = new Brawl(Brawl.Crowd);
        for (var i = 0; i < frames; i++)
        {
            brawl.Shoot();
            stage.Play(Frame);
        }
        return brawl;
    }
}
