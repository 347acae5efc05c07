/*
 * Puts a weapon and a hat into the hero's bag, wears both through the server while still in the
 * lobby, then sets out into a stage. The fighter there must have the same attack as the hero's
 * status in the lobby.
 */
using Game.App;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>What was put on in the lobby comes along into a stage.</summary>
public sealed class WornInBattleTests : StoryJourney
{
    const uint Daggers = 121114006;
    const uint Hat = 221025001;

    [Fact]
    public void A_better_weapon_and_a_hat_are_fought_with()
    {
        var player = Begin("Dressed", "setlevel 40", $"additem {Daggers}", $"addcostume {Hat}");
        var hero = VezDataManager.Hero;
        var web = VezNetworkManger.Web!;
        // Read before the daggers are worn, so that the rise can be measured.
        var before = hero.GetStatusInfo().ATK;
        var daggers = hero.item_inventory.Values.Single(item => item.item_id == Daggers);
        web.ReqEquipItem([daggers.item_idx], true, 1);
        web.ReqEquipCostume([.. hero.costume_inventory.Keys], true);
        // Both requests have to be answered before outfit and attack are read.
        player.WaitForServer();
        Assert.Equal(Hat, hero.GetOutfitData(OutfitSlot.Helmet)!.Id);
        Assert.True(hero.GetStatusInfo().ATK > before);

        SetOut(player);
        player.Watch(2);
        player.ShootNow("dressed");
        Assert.Equal(hero.GetStatusInfo().ATK, Fighter.Attr.Status.ATK);
    }
}
