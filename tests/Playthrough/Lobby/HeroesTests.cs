using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The heroes of an account, in the lobby.</summary>
public sealed class HeroesTests : Journey
{
    // Texts.
    const uint Create = 200010002;
    const uint Heroes = 203030001;

    [Fact]
    public void Another_hero_is_made_and_the_first_one_played_again()
    {
        var player = Begin("Odessa");
        player.Watch(1);

        var before = Hero.Transform.LocalYaw;
        player.Drag("Image_RotateBoard_Player", 200);
        Assert.NotEqual(before, Hero.Transform.LocalYaw, 1f);
        player.Shoot("turned");

        Look(player, "Rai");
        player.Shoot("looked-at");
        player.Click("Select");
        player.Write("Maro");
        player.Press(Key.Escape); // ends the writing, and nothing else
        player.Shoot("name");
        player.Click(Create);
        WaitForHero(player, CharacterConstant.RAI, "Maro");
        player.Shoot("new");

        var first = VezDataManager.User.GetHero(CharacterConstant.SINA)!;
        var dayLeft = first.dailyRemainTimeSec;
        var leftAt = Time.RealNow;
        VezDataManager.GameData.GetNewItemIDXs.Add(VezDataManager.Hero.item_inventory.Keys.First());
        Look(player, "Sina");
        VezUIManager.Instance.FindPopupUI<HeroSelectPopupUI>(PopupUIType.LobbyHeroSelectUI)!.OnUIClickConfirm();
        VezControllerManager.Instance.TouchBackButton(); // too late, while the server is asked
        WaitForHero(player, CharacterConstant.SINA, "Odessa");
        Assert.Empty(VezDataManager.GameData.GetNewItemIDXs);
        Assert.True(dayLeft - first.dailyRemainTimeSec >= Time.RealNow - leftAt, "the clocks of a hero that waited catch up");
        player.Shoot("first-again");

        Look(player, "Resiak");
        player.Press(Key.Escape); // only looked
        WaitForHero(player, CharacterConstant.SINA, "Odessa");
    }

    static LobbyPlayerLifeObject Hero => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>()!;

    static void Look(Person player, string hero)
    {
        player.Click("Menu");
        player.Click(Heroes);
        player.Click(hero);
        player.Watch(2);
    }

    /// <summary>Waits until a hero is played, and is the one who walks in the lobby.</summary>
    static void WaitForHero(Person player, CharacterConstant type, string heroName)
    {
        player.Read(heroName);
        player.WaitFor($"{heroName} to walk", () => VezDataManager.Hero.Type == type
            && VezUIManager.Instance.GetLastActivePopup() == null
            && VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>() is { PcInfo: { } row } hero
            && row.m_eCharacterConstant == type
            && hero.GetCurrentStateType() == eLobbyPlayerFsm.Walk);
        player.Watch(2);
    }
}
