/*
 * Plays clips with hand-written event rows on dummies and checks when the events are told and
 * where they carry the actor. A row holds the event's name, its first and last frame and then its
 * own numbers; Performing hands the rows to a fresh dummy, and yard.Play lets time pass. The
 * expected frames fit 30 to the second: 0.3 seconds are 9 frames, and a looping clip repeats its
 * events 30 frames later.
 */
using System.Globalization;
using System.Numerics;
using Game.Battle;

namespace Game.Tests;

/// <summary>What the events of a clip do, and how they move an actor.</summary>
public sealed class FightingMotionTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    /// <summary>
    /// An event is told at the first whole frame not before its own, so 5.5 becomes 6. The row with
    /// 0.3 repeats at 14.5 and 23.5, told as 15 and 24; the next would be 32.5, behind the end at
    /// 29.5, so the repeating stops at 24 and the event itself ends at 30.
    /// </summary>
    [Fact]
    public void Events_begin_and_end_at_their_frames()
    {
        (bool Loops, string[] Rows, string Told)[] cases =
        [
            (false, ["Attack 5.5 0"], "+Attack 6"),
            (false, ["UnBeatAble 2.5 8.5", "Attack 5.5 0"], "+UnBeatAble 3, +Attack 6, -UnBeatAble 9"),
            (false, ["UnBeatAble 2.2 2.4"], "+UnBeatAble 3, -UnBeatAble 3"),
            (false, ["Attack 5.5 29.5 0 0.3"], "+Attack 6, +Attack 15, +Attack 24, -Attack 24, -Attack 30"),
            (false, ["NextAttack 40.5 0"], "+NextAttack 41"), // behind the end of the clip
            (true, ["Attack 5.5 0"], "+Attack 6, +Attack 36, +Attack 66"),
        ];
        // Rows are written with a point. Read by this culture, the point would part groups of
        // digits and 5.5 would become 55.
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = ",", NumberGroupSeparator = "." } };
        var actors = Array.ConvertAll(cases, one => Performing(one.Loops, one.Rows));
        yard.Play(2.5f);
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

        Assert.Equal(cases.Select(one => one.Told), actors.Select(one => string.Join(", ", one.Events)));
    }

    [Fact]
    public void An_event_that_begins_another_clip_is_the_last_of_its_own()
    {
        // Both events lie on frame 3, and the first begins another clip; Attack_Up must then not
        // be told any more.
        var actor = Performing(false, "Attack 3 0", "Attack_Up 3 0");
        actor.OnEvent = () =>
        {
            // Cleared first, or the events of the new clip would begin it over and over.
            actor.OnEvent = null;
            actor.Perform(1, false, "Pause 9.5 0", "NextAttack 19.5 0");
        };
        yard.Play(1);

        Assert.Equal(["+Attack", "+Pause", "+NextAttack"], actor.Events.Select(told => told.Split(' ')[0]));
    }

    [Fact]
    public void A_hit_stops_the_clip_for_a_moment_and_one_that_is_left_meanwhile_doesnt_stay_stopped()
    {
        var stopped = Performing(false, "Attack 5.5 0");
        var free = Performing(false, "Attack 5.5 0");
        // Kept, because the last check asks the clip that was left and not the one played then.
        var clip = stopped.CurClip!;
        stopped.SetPauseDelayTime();
        yard.Play(0.5f);
        Assert.InRange(free.CurClip!.Time - clip.Time, 0.09f, 0.17f);

        stopped.SetPauseDelayTime();
        stopped.Perform(1, false);
        Assert.Equal(1, clip.Speed);
    }

    [Fact]
    public void A_missing_clip_is_told_once_and_counts_as_over()
    {
        var actor = Performing(true);
        actor.ChangeMotion("Dummy_NONE", 0);
        yard.Play(1);
        actor.ChangeMotion("Dummy_NONE", 0);

        // Whoever waits for the end of a missing clip must get on, so it counts as finished and
        // past any share of its length.
        Assert.True(actor.IsEndPlayingCurAnimation() && actor.IsUpperNormalizedTimeCurAnimation(0.5f));
        Assert.Contains("Dummy_NONE", Assert.Single(yard.Warnings));
    }

    [Fact]
    public void Skipped_events_are_made_up_for()
    {
        // The two numbers of AddHitDist are the way ahead and the way to the right, so 1.5 and
        // -0.5 become Z = 1.5 and X = -0.5.
        var actor = Performing(false, "AddHitDist 3 20 1.5 -0.5", "UnBeatAble 25 28");
        yard.Play(0.3f);
        Assert.Equal(new(-0.5f, 0, 1.5f), actor.AddHitPos);
        Assert.Equal(eAniFrameState.AniFrame_Pre, actor.CheckMotionEventFrameState("Event_UnBeatAble"));

        // At frame 9 AddHitDist has begun and lacks only its end, which takes the offset back.
        // UnBeatAble has not begun and gets both its beginning and its end.
        actor.PlaySkippedMotionEvent("Event_AddHitDist");
        actor.PlaySkippedMotionEvent("Event_UnBeatAble");

        Assert.Equal(default, actor.AddHitPos);
        Assert.Equal("+-+-", string.Concat(actor.Events.Select(told => told[0])));
    }

    [Fact]
    public void Each_kind_of_move_covers_its_distance()
    {
        (string Move, float Right, float Ahead)[] cases =
        [
            ("10 0", 0, 5), ("-4 0", 0, -2), ("10 1", 0, 5), ("2 2", 0, 8.2f), ("10 3", 5, 0), ("2 7", 0, 1.7f), ("3 8", 0, 12.5f), ("fast 0", 0, 0),
        ];
        // Frames 6 to 21 last half a second, so a speed of 10 covers 5. A number that can't be
        // read moves nothing.
        var actors = Array.ConvertAll(cases, one => Performing(false, "MoveToTarget 6 21 " + one.Move));
        yard.Play(1.2f);

        Assert.All(cases.Zip(actors), pair =>
        {
            var wanted = new Vector3(pair.First.Right, 0, pair.First.Ahead);
            // The allowance is a fifth of the way, so the actor that should stay must not move at
            // all.
            Assert.InRange(Vector3.Distance(wanted, pair.Second.Transform.Position), 0, wanted.Length() * 0.2f);
        });
    }

    [Fact]
    public void A_lunge_ends_where_it_touches_its_target()
    {
        var actor = Performing(false, "MoveToTarget 1 25 12 1");
        var target = yard.Dummy(new(3, 0, 0));
        target.SetNoCollision(bExit: true);
        actor.SetTarget(target.GameObject);
        yard.Play(1);

        // Left alone, a speed of 12 over 24 frames would cover 9.6; the target at 3 stops it 1.2
        // short.
        Assert.Equal(1.8f, actor.Transform.Position.X, 0.01f);
        Assert.Equal(1, actor.Transform.Forward.X, 0.01f);
    }

    [Fact]
    public void Who_is_killed_in_the_air_is_dead_when_it_has_landed()
    {
        var actor = Performing(false, "MoveUpDown 0 21 60 4");
        yard.Play(0.35f);
        actor.SetForceDeadState(false);
        // Half of the 21 frames are over, so it is near the top of its leap of 4 when it is
        // killed.
        Assert.InRange(actor.Pose.LocalPosition.Y, 3, 4);
        Assert.False(actor.IsDead());

        yard.Play(0.6f);
        Assert.True(actor.IsDead());
        Assert.Equal(default, actor.Pose.Position);
    }

    [Fact]
    public void An_anchored_actor_still_leaps_to_its_target()
    {
        var actor = Performing(false, "Teleport 3 0 1");
        var target = yard.Dummy(new(20, 0, 20));
        actor.SetTarget(target.GameObject);
        actor.SetNavWalkAbleLayer(BaseLifeObject.AnchorMask);
        yard.Play(0.3f);

        Assert.Equal(2, Vector3.Distance(actor.Transform.Position, target.Transform.Position), 0.01f);
    }

    Dummy Performing(bool loops, params string[] rows)
    {
        var actor = yard.Dummy();
        actor.Perform(1, loops, rows);
        return actor;
    }
}
