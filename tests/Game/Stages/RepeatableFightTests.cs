using Game.Battle;
using Game.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The same dice bring the same fight: what all tests of fights rest on.</summary>
public sealed class RepeatableFightTests(StageFixture stage) : IClassFixture<StageFixture>
{
    /// <summary>Answers for each frame where everybody was, and how well.</summary>
    List<string> Fight(uint id, CharacterConstant kind, float seconds)
    {
        List<string> frames = [];
        stage.Open(id, kind, eAutoMode.Mode_Skill);
        stage.PlayUntil(() =>
        {
            IEnumerable<BaseLifeObject> all = [StageFixture.Hero, .. StageFixture.Monsters];
            frames.Add(string.Join(' ', all.Select(one => $"{one.Transform.Position} {one.Attr.GetHPRate()}")));
            return frames.Count >= seconds * 30;
        }, seconds * 10);
        return frames;
    }

    [Fact]
    public void A_seed_plays_the_same_fight_whatever_was_played_before()
    {
        var first = Fight(3, CharacterConstant.SINA, 30);
        Fight(2, CharacterConstant.RAI, 7.1f);

        Assert.Equal(first, Fight(3, CharacterConstant.SINA, 30));
        Assert.True(StageFixture.Hero.Attr.GetHPRate() < 1, "nobody fought");
    }
}
