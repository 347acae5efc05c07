using OvrinProtocol;
using Server.Web;

namespace Server.Tests;

public sealed class LostReplyTests
{
    const int Cuts = 1000;

    /// <summary>A message whose being carried out leaves a trace.</summary>
    static class Chest
    {
        public static readonly List<int> Opened = [];

        public static ExpandInventoryResponse Open(Call call, ExpandInventoryRequest request)
        {
            Opened.Add(request.ExpandCount);
            call.Hero.Gold++;
            return new() { InventorySizeCurrent = call.Hero.Gold };
        }
    }

    [Fact]
    public void No_request_is_carried_out_twice_however_connections_break()
    {
        using var server = new TestServer(typeof(Chest));
        var player = server.Enter("Sina");
        var random = new Random(1);
        var cuts = 0;
        using var proxy = new Proxy(() => server.Port, () =>
        {
            if (random.Next(3) == 0)
                return (int.MaxValue, int.MaxValue);
            cuts++;
            return random.Next(3) == 0 ? (random.Next(400), int.MaxValue) : (int.MaxValue, random.Next(300));
        });
        player.Port = proxy.Port;

        var answered = new List<int>();
        for (var i = 1; cuts < Cuts; i++)
        {
            if (i % 100 == 0)
                server.StartAgain();
            if (player.Send(MsgID.MsgExpandInventory,
                new ExpandInventoryRequest { ExpandCount = i }) is (Game.Net.RequestStatus.Success, { } reply))
            {
                Assert.Equal(ErrorCode.Ok, reply.ErrorCode);
                answered.Add(i);
            }
        }

        Assert.Equal(Chest.Opened.Distinct(), Chest.Opened);
        Assert.Empty(answered.Except(Chest.Opened));
        Assert.Equal(Chest.Opened.Count, server.Now.Accounts.Find(player.Login.UserInfo.UserIdx)!.Hero!.Gold);
    }
}
