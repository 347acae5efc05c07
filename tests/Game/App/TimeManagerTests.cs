using Engine.Core;
using Game.App;

namespace Game.Tests;

public class TimeManagerTests
{
    readonly World world = new();
    readonly VezTimeManager clock = VezTimeManager.Instance;
    readonly List<string> seen = [];

    [Fact]
    public void Timers_call_back_once_or_again_and_again_and_stand_still_in_a_pause_only_if_they_count_game_time()
    {
        clock.RegistTimerAction(() => seen.Add("once"), 0.25, false, false);
        clock.RegistTimerAction(() => seen.Add("again"), 0.25, true, false);
        clock.RegistTimerAction(() => seen.Add("game"), 0.25, false, true);
        clock.PauseGame();

        world.Play(1, 0.1f);
        Assert.Equal(["again", "once", "again", "again"], seen);

        clock.ResumeGame();
        world.Play(0.5f, 0.1f);
        Assert.Contains("game", seen);
    }

    [Fact]
    public void A_timer_may_remove_others()
    {
        var other = clock.RegistTimerAction(() => seen.Add("other"), 0, false, false);
        clock.RegistTimerAction(() => seen.Add($"removed {clock.RemoveTimerAction(other)}"), 0, false, false);

        world.Play(1, 0.1f);

        Assert.Equal(["removed True"], seen);
        Assert.False(clock.RemoveTimerAction(other));
    }

    [Theory]
    [InlineData(eTimeScaleUsage.SkillAttack, 3, eTimeScaleUsage.Tag, 0.5f)]
    [InlineData(eTimeScaleUsage.SkillAttack, 3, eTimeScaleUsage.NormalAttack, 0.2f)]
    [InlineData(eTimeScaleUsage.Tag, 3, eTimeScaleUsage.Tag, 0.2f)]
    [InlineData(eTimeScaleUsage.Tag, 1, eTimeScaleUsage.Tag, 0.5f)]
    public void What_weighs_more_or_lasts_longer_decides_how_fast_time_passes(eTimeScaleUsage second, float length,
        eTimeScaleUsage first, float expected)
    {
        clock.TimeScaleEvent(first, 2, 0.5f, 100);
        clock.TimeScaleEvent(second, length, 0.2f, 100);

        world.Play(0.5f, 0.1f);

        Assert.Equal(expected, Time.Scale, 3);
    }

    [Fact]
    public void Slow_motion_ends_after_its_game_time_however_long_a_pause_lay_in_it()
    {
        clock.TimeScaleEvent(eTimeScaleUsage.General, 1, 0.5f, 1000);
        world.Play(1, 0.1f);
        clock.PauseGame();
        clock.PauseGame();
        world.Play(60, 0.1f);
        Assert.Equal(0, Time.Scale);

        clock.ResumeGame();
        world.Play(0.5f, 0.1f);
        Assert.Equal(0.5f, Time.Scale);
        world.Play(1, 0.1f);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void Countdowns_run_in_the_order_of_their_kinds_and_may_end_themselves()
    {
        clock.AddCalculateServerTimer(() => seen.Add("clock"));
        clock.AddPvPTicketTimer(Ticket);
        clock.AddPvPTicketTimer(Ticket);
        clock.AddUpdateTimer(() => seen.Add("gacha"));

        world.Step(0.1f);
        world.Step(0.1f);

        Assert.Equal(["gacha", "ticket", "clock", "gacha", "clock"], seen);

        void Ticket()
        {
            seen.Add("ticket");
            clock.DeletePvPTicketTimer(Ticket);
        }
    }

    [Fact]
    public void Who_has_to_be_silent_does_not_wait_longer_for_signing_out()
    {
        clock.AddChattingProhibitionTimer(() => seen.Add("silence"));
        clock.AddPvPTicketTimer(() => seen.Add("ticket"));

        clock.CleanUp();
        world.Step(0.1f);

        Assert.Equal(["silence"], seen);
    }

    [Fact]
    public void Countdowns_that_put_themselves_last_run_once_in_a_frame()
    {
        clock.AddUpdateTimer(First);
        clock.AddUpdateTimer(Second);

        world.Step(0.1f);

        Assert.Equal(["first", "second"], seen);

        void First() => Again("first", First);
        void Second() => Again("second", Second);

        void Again(string name, Action countdown)
        {
            seen.Add(name);
            if (seen.Count < 10)
                clock.AddUpdateTimer(countdown);
        }
    }
}
