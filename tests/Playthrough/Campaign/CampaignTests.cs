using Game.App;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>
/// From the title through the story, without a cheat. The output has a line for each fight; the curves of
/// Template/Common.tsv are tuned by it. $CAMPAIGN plays another one, as in "Resiak 15 lazy 1": hero, stages, manner,
/// seed.
/// </summary>
public sealed class CampaignTests : Journey
{
    const int MostRepeats = 4;
    const int MostDefeats = 5;

    [Fact]
    public void A_new_player_gets_through_the_story_with_what_he_is_given_and_meets_no_wall()
    {
        var wish = Environment.GetEnvironmentVariable("CAMPAIGN") is { Length: > 0 } other ? other : "Sina 15 eager 1";
        var words = wish.Split(' ');
        var hero = words[0];
        var stages = int.Parse(words[1]);
        var isEager = words[2] == "eager";
        server.Seed = int.Parse(words[3]);
        using var player = new Person("campaign", server, home, SystemLanguage.English);
        var campaign = new Campaigner(player, server, isEager);
        MakeHero(player, "Odessa", hero, fightsFirstBattle: true);
        new FirstBattle().Fight(player);

        campaign.Play(stages, Tell);

        var fights = campaign.Fights;
        Tell($"{hero}: {campaign.Seconds / 3600:0.00} hours, {fights.Count} fights, "
            + $"{fights.Count(fight => fight.IsRepeat)} repeats, {fights.Count(fight => !fight.IsWon)} defeats, "
            + $"level {VezDataManager.Hero.level}");
        var repeats = 0; // since the story last went on
        foreach (var fight in fights)
        {
            if (fight is { IsStory: true, IsWon: true })
                repeats = 0;
            else if (fight.IsRepeat)
                repeats++;
            Assert.True(repeats <= (fight.Chapter == 1 ? 1 : MostRepeats), $"a wall at {fight}");
        }
        var defeats = fights.Count(fight => fight is { IsWon: false, Asked: > 0 });
        Assert.True(defeats <= MostDefeats, "the recommended power is not enough");
        player.CompareWithFreshSignIn();
        Assert.False(VezTutorialManager.Instance.IsTutorialOngoing());
    }

    static void Tell(string line) => TestContext.Current.TestOutputHelper!.WriteLine(line);
}
