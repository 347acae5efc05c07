/*
 * Plays seven days of 45 minutes on the project's real tables with a fixed seed, and passes if
 * Pace finds nothing to object to in the diary.
 */
using Rules.Tables;
using Tools.Economy;

namespace Tools.Tests;

public sealed class EconomyTests
{
    /// <summary>"./tool economy" plays for longer, and tells more.</summary>
    [Fact]
    public void The_first_week_keeps_its_pace()
    {
        Content.Open(Project.Here.Output);
        VezTemplateManager.ReadAll();
        using var player = new HonestPlayer(minutesADay: 45, CharacterConstant.SINA, seed: 1);

        for (var day = 0; day < 7; day++)
            player.PlayDay();

        Assert.Equal([], Pace.Judge(player.Diary, minutes: 45));
    }
}
