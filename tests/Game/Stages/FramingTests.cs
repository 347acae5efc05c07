using System.Numerics;
using Engine.Graphics;
using Game.Battle;
using Game.Stage;
using Rules.Fight;

namespace Game.Tests;

/// <summary>A boss and his hero stand where nothing of the screen lies over them.</summary>
public sealed class FramingTests(StageFixture stage) : IClassFixture<StageFixture>
{
    const uint KilnWarden = 1092, Reaper = 1201, Erenos = 1301;

    /// <summary>The bar of the boss is above, buttons and stick are below, and the party to the left.</summary>
    static readonly Vector2 lowest = new(0.16f, 0.2f);
    static readonly Vector2 highest = new(0.84f, 0.86f);

    /// <summary>Opens a wide hall with that boss, who does nothing.</summary>
    MonsterFsmLifeObject Stand(uint who)
    {
        stage.Open(2, layout: """<Use cell="Stage/Plan"><Hall Size="80 80"><StartPoint/></Hall></Use>""");
        var serial = VezSpawnManager.Instance.GetNextSerialID();
        VezPlayerManager.Instance.CreateMonster(serial, who, default, Quaternion.Identity, eSpawnType.None);
        var boss = (MonsterFsmLifeObject)StageFixture.Monsters.Single();
        boss.ReSetSightRangeInfo(0);
        boss.Skillset!.SetAutoSkillUse(false);
        return boss;
    }

    /// <summary>As the last form of a raid's boss does, when the first has gone.</summary>
    [Fact]
    public void Who_comes_right_after_a_cut_scene_is_seen_whole_at_once()
    {
        var boss = Stand(Reaper);
        boss.SetForcePosition(new(0, 0, 30));
        StageFixture.Hero.SetForcePosition(default);
        stage.Play(2);
        VezCameraManager.Instance.CameraObject!.Get<CameraMovement>()!.ChangeCameraState(eCameraState.Normal);
        stage.Play(0.1f);

        boss.SetForcePosition(new(-8, 0, -8));
        stage.Play(0.1f);

        AssertSeen(boss, "at once");
    }

    static void AssertSeen(BaseLifeObject actor, string when)
    {
        foreach (var height in (ReadOnlySpan<float>)[0, actor.GetHeight(true)])
        {
            var place = actor.GetDummy("Dum_Bottom").Transform.Position + height * Vector3.UnitY;
            var seen = Camera.Main!.WorldToViewport(place);
            var isInside = seen.X >= lowest.X && seen.X <= highest.X && seen.Y >= lowest.Y && seen.Y <= highest.Y;
            Assert.True(isInside, $"{actor.Name} at {seen} {when}");
        }
    }

    [Theory]
    [InlineData(KilnWarden, false)]
    [InlineData(Reaper, true)]
    [InlineData(Erenos, false)]
    public void Both_are_seen_whole_from_every_side_and_at_every_distance(uint who, bool zoomed)
    {
        var boss = Stand(who);
        VezCameraManager.Instance.SetOffsetZoom(zoomed);
        for (var away = boss.GetRange() + 1; away < 14.5f; away += 4)
            for (var degrees = 0; degrees < 360; degrees += 45)
            {
                StageFixture.Hero.SetForcePosition(Vector3.UnitZ.Turned(degrees) * away);
                stage.Play(1.5f);
                AssertSeen(boss, $"{away} away at {degrees}");
                AssertSeen(StageFixture.Hero, $"{away} away at {degrees}");
            }
    }
}
