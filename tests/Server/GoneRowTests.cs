using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;

namespace Server.Tests;

/// <summary>Whoever owns or waits for what a later version of the tables has no longer.</summary>
public sealed class GoneRowTests : BagRules
{
    const int Gone = 987_654_321;
    const uint Daggers = 121111001;

    [Fact]
    public void A_row_that_has_gone_keeps_its_owner_from_nothing()
    {
        var worn = Piece(Daggers, item => (item.ItemId, item.Equipped, item.PreSetBit) = (Gone, true, 1));
        var spare = Piece(Daggers);
        server.Act(player, call =>
        {
            Post.Send(call, 1, new Reward(RewardType.ITEMEQUIP, Gone, 1));
            Post.Send(call, 1, Reward.Money(MoneyType.GOLD, 100));
            call.Hero.RequestForFollowerMap.Values.First(place => place.Opened).RequestId = Gone;
        });

        var again = new Player(server.Port, player.PlatformId);

        var letters = again.Ask<ReceiveMailResponse>(MsgID.MsgReceiveMail, new ReceiveMailRequest()).MailList;
        again.Ask<EquipItemResponse>(MsgID.MsgEquipItem, new EquipItemRequest { ItemList = { spare }, Equipped = true, PreSetID = 1 });
        Assert.Single(letters); // the one that can't be opened
        Assert.Equal((Gone, false, true),
            (Hero.ItemInventory[worn].ItemId, Hero.ItemInventory[worn].Equipped, Hero.ItemInventory[spare].Equipped));
        Assert.DoesNotContain(Hero.RequestForFollowerMap.Values, place => place.RequestId == Gone);
    }
}
