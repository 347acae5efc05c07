using Game.App;
using Game.Battle;
using Game.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The whole story, played by the automatic mode. The output of each test has the times.</summary>
public abstract class StoryStageTests(StageFixture stage, CharacterConstant kind) : IClassFixture<StageFixture>
{
    [Fact]
    public void Every_stage_is_won_at_the_power_that_it_asks_for()
    {
        List<string> faults = [];
        foreach (var row in Tables.Scenario.Collection.Values.Where(row => row.m_eModeType == ModeType.STORY))
        {
            stage.Open(row.m_uID, kind, eAutoMode.Mode_Skill);
            stage.PlayUntil(HasBossOrEnd, row.m_iTimeLimit);
            var bossCame = VezTimeManager.Instance.ScaledPlayTime;
            var isWon = stage.PlayToEnd();
            var time = VezTimeManager.Instance.ScaledPlayTime;
            var hero = StageFixture.Hero;
            var line = $"{kind} in stage {row.m_uID}: {time:0} s, {time - bossCame:0} of them the boss; "
                + $"{hero.Attr.GetHPRate():P1} of its health left";
            TestContext.Current.TestOutputHelper!.WriteLine(line);
            faults.AddRange(stage.Errors.Distinct());
            if (isWon != true || time > 180)
                faults.Add($"{line}, at {hero.Transform.Position} in {hero.CurrentState} among {StageFixture.Monsters.Count}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        bool HasBossOrEnd() =>
            VezPlayerManager.Instance.IsBossAlive() || StageFixture.Hero.IsDying() || stage.Results.Count > 0;
    }

    /// <summary>At a fence, posts and whoever is there hide the fight.</summary>
    [Theory]
    [InlineData(3u)]
    [InlineData(10u)]
    public void A_boss_is_fought_on_open_ground(uint id)
    {
        stage.Open(id, kind, eAutoMode.Mode_Skill);
        Assert.InRange(stage.PlayBossAtEdge(), 0, 0.25f);
    }

    [Fact]
    public void At_half_that_power_the_hero_falls_in_a_wardens_stage()
    {
        stage.Open(10, kind, eAutoMode.Mode_Skill, share: 0.5f);

        Assert.NotEqual(true, stage.PlayToEnd());
        Assert.True(StageFixture.Hero.IsDying(), "he only never came to the end");
    }
}

public sealed class ResiakStoryStageTests(StageFixture stage) : StoryStageTests(stage, CharacterConstant.RESIAK);

public sealed class SinaStoryStageTests(StageFixture stage) : StoryStageTests(stage, CharacterConstant.SINA);

public sealed class RaiStoryStageTests(StageFixture stage) : StoryStageTests(stage, CharacterConstant.RAI);
