using OvrinCommon;
using Rules.Model;
using Server.Events;

namespace Server.Tests;

public sealed class HotTimeTests
{
    static readonly List<HotTimes.Hours> week = JsonContent.Parse<List<HotTimes.Hours>>("HotTimes", """
        [{ "Play": "Raid", "Bonus": "Gold", "Rate": 200, "Days": ["Saturday", "Monday"], "From": 22, "To": 26 }]
        """);

    [Theory]
    [InlineData("2030-01-05 21:30", "0.5 to 4.5, 48.5 to 52.5")] // a Saturday
    [InlineData("2030-01-06 01:00", "-3 to 1, 45 to 49, 165 to 169")]
    [InlineData("2030-01-06 02:00", "44 to 48, 164 to 168")]
    public void What_runs_and_what_comes_within_a_week_is_told_in_hours_from_now(string now, string expected)
    {
        var (play, told) = Assert.Single(HotTimes.At(DateTime.Parse(now), week));

        Assert.Equal((int)HOT_TIME_EVENT_CONTENT.HotTimeEventRaid, play);
        Assert.Equal(expected, string.Join(", ",
            told.Events.Select(e => FormattableString.Invariant($"{e.StartRemainSec / 3600} to {e.EventRemainSec / 3600}"))));
    }

    [Fact]
    public void A_login_brings_the_games_own_and_a_client_can_use_them_all()
    {
        using var server = new TestServer();

        var told = server.Enter("Odessa").Login.HotTimeEvents.Values.SelectMany(play => play.Events).ToList();

        Assert.NotEmpty(told);
        Assert.All(told, e => Assert.True(HotTimeEventData.IsUsable(e.EventType, e.BuffType)));
    }
}
