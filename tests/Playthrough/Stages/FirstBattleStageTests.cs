using Rules.Model;

namespace Playthrough.Tests;

/// <summary>A new player fights the first battle in the window.</summary>
public sealed class FirstBattleStageTests : Journey
{
    /// <summary>Each has words of its own for what is seen: the others are there for their pictures.</summary>
    public static TheoryData<string> Heroes => Person.TakesPictures ? ["Sina", "Resiak", "Rai"] : ["Sina"];

    [Theory]
    [MemberData(nameof(Heroes))]
    public void A_new_player_learns_every_key_and_arrives_in_the_lobby(string hero)
    {
        using var player = new Person($"first-battle-{hero}", server, home, SystemLanguage.English, draws: true);
        MakeHero(player, "Odessa", hero, fightsFirstBattle: true);

        var battle = new FirstBattle();
        var learned = battle.Fight(player);

        Assert.True(battle.HasSeenAll);
        Assert.Equal(FirstBattle.Lessons.Order(), learned.Distinct().Order());
        player.StartAgain(); // which comes to the lobby, not to the battle again
    }
}
