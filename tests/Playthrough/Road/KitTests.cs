using Engine.Core;
using Engine.UI;
using Game.App;
using Rules.Tables;
using Xunit.Sdk;

namespace Playthrough.Tests;

/// <summary>What all playthroughs lean on finds the faults that it is there for.</summary>
public sealed class KitTests : Journey
{
    [Fact]
    public void A_fresh_sign_in_brings_what_was_played_and_shows_what_only_the_game_believes()
    {
        var player = Begin("Odessa", "setlevel 30", "addgold 500");
        player.Cheat("addgold 250");
        Assert.Equal((30, 750), (VezDataManager.Hero.level, VezDataManager.Hero.gold));
        player.CompareWithFreshSignIn();

        VezDataManager.Hero.item_inventory.Values.First().preSetBit = 0;
        Assert.Contains("preSetBit", Assert.ThrowsAny<XunitException>(player.CompareWithFreshSignIn).Message);
        VezLogManager.Error("Something is wrong");
        Assert.Contains("Something is wrong", Assert.ThrowsAny<XunitException>(() => player.Watch(1)).Message);
    }

    [Theory]
    [InlineData("299999999", "doesn't exist")]
    [InlineData("Level {0}", "not filled in")]
    [InlineData("Far too many words for a box as small as this one", "leaves its box")]
    public void Words_that_are_wrong_fail_a_test(string words, string flaw)
    {
        using var world = new World();
        var text = RectTransform.Create("Label").GameObject.Add<Text>();
        (text.Words, ((RectTransform)text.Transform).Size) = (words, new(140, 30));
        var critic = new Critic();
        critic.Expect("Can't find");
        critic.Look([text]);
        Assert.Contains(flaw, Assert.ThrowsAny<XunitException>(critic.Dispose).Message);
    }

    [Fact]
    public void Another_player_plays_in_a_game_of_his_own()
    {
        Begin("Odessa");
        var other = BeginElsewhere("Maro", CharacterConstant.RAI);
        var gold = 70;
        other.Do(person => person.Cheat($"addgold {gold}"));
        Assert.Equal(("Maro", 70), other.Ask(_ => (VezDataManager.Hero.Nickname, VezDataManager.Hero.gold)));
        Assert.Equal(("Odessa", 0), (VezDataManager.Hero.Nickname, VezDataManager.Hero.gold));
        var failure = Assert.ThrowsAny<XunitException>(() => other.Do(_ => Assert.Fail("not here"))).Message;
        Assert.Contains("not here", failure);
        Assert.Contains("Maro sees LobbyScene", failure);
    }
}
