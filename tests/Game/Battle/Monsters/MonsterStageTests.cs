using Game.Model;

namespace Game.Tests;

public sealed class MonsterStageTests
{
    [Theory]
    [InlineData(1001u)]
    [InlineData(1081u)] // its boss
    public void A_stage_is_won_without_those_whose_model_is_missing(uint id)
    {
        using var stage = new StageFixture();
        Tables.Monster.Collection[id].m_szModelFile = "Nobody";
        stage.Open(1, mode: eAutoMode.Mode_Skill, share: 10);

        Assert.True(stage.PlayToEnd());
    }
}
