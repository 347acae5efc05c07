/*
 * Plays through the whole reverse story table, once with a hero as strong as each stage asks and
 * once at half of that, and checks who wins. The shared fixture opens each stage and gathers
 * logged errors, while the test collects oddities and judges them together after the loop.
 */
using Game.App;
using Game.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The reverse story, played by the automatic mode. The output has the times.</summary>
public sealed class ReverseStoryStageTests(StageFixture stage) : IClassFixture<StageFixture>
{
    [Theory]
    [InlineData(1, true)]
    [InlineData(0.5f, false)]
    public void Nearly_every_stage_is_won_at_the_power_that_it_asks_for_and_lost_at_half_of_it(float share, bool isWon)
    {
        List<string> faults = [];
        List<string> surprises = [];
        foreach (var row in Tables.ReverseStory.Collection.Values)
        {
            // The row's ID picks one of three neighbouring heroes: 7 % 3 is 1, the one after
            // RESIAK.
            var kind = CharacterConstant.RESIAK + (int)row.m_uID % 3;
            stage.Open(row, kind, eAutoMode.Mode_Skill, share);
            // A null, for time run out or a fallen hero, counts as lost.
            var result = stage.PlayToEnd() == true;
            var time = VezTimeManager.Instance.ScaledPlayTime;
            var line = $"{kind} in stage {row.m_uID}: {time:0} s, {StageFixture.Hero.Attr.GetHPRate():P1} of its health left, "
                + $"best combo {VezDataManager.GameData.BestCombo}";
            TestContext.Current.TestOutputHelper!.WriteLine(line);
            faults.AddRange(stage.Errors.Distinct());
            // A win slower than 180 s is a surprise too, but only where a win is due.
            if (result != isWon || isWon && time > 180)
                surprises.Add($"{line}, at {StageFixture.Hero.Transform.Position} among {StageFixture.Monsters.Count}");
        }
        // One surprise in the table is tolerated, a logged error isn't.
        Assert.True(faults.Count == 0 && surprises.Count <= 1, string.Join('\n', faults.Concat(surprises)));
    }
}
