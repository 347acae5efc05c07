using Rules.Model;

namespace Playthrough.Tests;

/// <summary>A new player fights the first battle in the window.</summary>
public sealed class FirstBattleStageTests : Journey
{
    [Fact]
    public void A_new_player_learns_every_key_and_arrives_in_the_lobby()
    {
        using var player = new Person("first-battle", server, home, SystemLanguage.English, draws: true);
        MakeHero(player, "Odessa", fightsFirstBattle: true);

        var battle = new FirstBattle();
        var learned = battle.Fight(player);

        Assert.True(battle.HasSeenTriumph);
        Assert.Equal(FirstBattle.Lessons.Order(), learned.Distinct().Order());
        player.StartAgain(); // which comes to the lobby, not to the battle again
    }
}
