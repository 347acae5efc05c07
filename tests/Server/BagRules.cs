using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Tests;

/// <summary>A rich hero whose bags a test fills, and who sends what no honest client would.</summary>
public abstract class BagRules : IDisposable
{
    private protected readonly TestServer server = new();
    private protected readonly Player player;

    protected BagRules()
    {
        player = server.Enter("Sina", CharacterConstant.SINA);
        server.Act(player, call => (call.Hero.Gold, call.User.CashPoint) = (50_000_000, 1000));
    }

    private protected Hero Hero => server.Act(player, call => call.Hero.Clone());

    public void Dispose()
    {
        server.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected long Piece(uint id, Action<Item>? change = null) =>
        Give(call => Bag.Put(call, Things.Item(call, id)), change).ItemIdx;

    private protected long Rune(uint id, Action<RuneStone>? change = null) =>
        Give(call => Bag.Put(call, Things.Rune(call, id)), change).RuneIdx;

    private protected long Core(uint id, Action<Core>? change = null) =>
        Give(call => Bag.Put(call, Things.Core(call, id)), change).CoreIdx;

    private protected long Costume(uint id, Action<Costume>? change = null) =>
        Give(call => Bag.Put(call, Things.Costume(call, id)), change).CostumeIdx;

    private protected long Stack(uint id, int count) =>
        server.Act(player, call => Bag.Add(call, id, count).MaterialIdx);

    private protected ErrorCode Send(IMessage request) =>
        player.Send(Protocol.Messages.Web.Values.Single(message => message.Request == request.GetType()).Id, request).Item2!.ErrorCode;

    /// <summary>Each is refused for its reason, and nothing of the hero changes by any.</summary>
    private protected void AreRefused(params (ErrorCode Reason, IMessage Request)[] cases)
    {
        var before = Hero;
        Assert.All(cases, one => Assert.Equal(one.Reason, Send(one.Request)));
        Assert.Equal(before, Hero);
    }

    T Give<T>(Func<Call, T> put, Action<T>? change) => server.Act(player, call =>
    {
        var thing = put(call);
        change?.Invoke(thing);
        return thing;
    });
}
