using System.Collections;
using System.Reflection;
using Engine.Core;
using Game.App;
using Game.Net;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Rules.Failures;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Game.Tests.Net;

/// <summary>
/// What a server leaves out of a reply, or what only its own tables know, costs the player nothing of the rest.
/// </summary>
public sealed class SparseReplyTests : IDisposable
{
    const int Gold = 777;

    enum Records { Missing, Unknown }

    /// <summary>They tell of another hero, or of one value.</summary>
    static readonly MsgID[] leavesGoldAlone = [MsgID.MsgLinkAccount, MsgID.MsgWorldBossInviteOn];

    readonly GameFixture game = GameFixture.Whole();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_reply_without_its_records_still_brings_the_gold()
    {
        game.PlayToTitle();
        Trial.SignIn(CharacterConstant.SINA, level: 30, power: 100_000);
        var net = new GameObject("Net").Add<WebNet>();

        Assert.Empty(from message in Messages.Web.Values
                     where message is { Handler: not null, Reply: not null }
                     from records in Enum.GetValues<Records>()
                     let fault = Hand(net, message, records)
                     where fault != ""
                     select $"{message.Id}, {records}: {fault}");
    }

    [Fact]
    public void A_promotion_without_its_item_is_told_as_a_failure()
    {
        game.PlayToTitle();
        Trial.SignIn(CharacterConstant.SINA, level: 30, power: 100_000);
        var screen = new GameObject("Screen").Add<Workbench>();

        Assert.Equal("", Hand(new GameObject("Net").Add<WebNet>(), Messages.Web[MsgID.MsgItemPromotion], Records.Missing));
        Assert.Equal(["MsgItemPromotion failed"], screen.Heard);
    }

    sealed class Workbench : EventMessageHandler
    {
        public readonly List<string> Heard = [];

        public override void OnUpdatePromotion() => Heard.Add("promoted");

        public override void OnRequestFailed(MsgID id, ErrorCode code) => Heard.Add($"{id} failed");
    }

    /// <returns>What went wrong.</returns>
    static string Hand(WebNet net, Message message, Records records)
    {
        var hero = VezDataManager.Hero;
        hero.gold = 0;
        var reply = Make(message.Reply!, records);
        var brings = 0;
        foreach (var field in reply.Descriptor.Fields.InDeclarationOrder())
        {
            object value;
            if (field.Name == "gold")
                value = Gold;
            else if (field is { FieldType: FieldType.Message, IsRepeated: false }
                && field.MessageType.ClrType == typeof(HeroUpdateInfos))
                value = new HeroUpdateInfos { HeroIdx = hero.hero_idx, Gold = Gold, HasGold = true };
            else
                continue;
            field.Accessor.SetValue(reply, value);
            brings = leavesGoldAlone.Contains(message.Id) ? 0 : Gold;
        }
        var asked = new OvrinWebRequest { MsgId = message.Id, Data = Ask(message.Request) };
        typeof(BaseWebNet).GetProperty(nameof(BaseWebNet.CurrentOvrinHttpRequest))!
            .SetValue(net, new ZarnHttpResult(asked, "", RequestStatus.Success));
        try
        {
            typeof(ProtoWebParser).GetMethod("SendMessage", BindingFlags.Instance | BindingFlags.NonPublic)!
                .CreateDelegate<Action<MsgID, OvrinWebResponse>>(net)(message.Id, new() { MsgId = message.Id, Data = reply.ToByteString() });
        }
        catch (UserDataException.HeroDataNotFound)
        {
            // Without a hero there is nobody to play, or to fight. The screen that has asked is told.
        }
        catch (Exception e)
        {
            return $"{e}";
        }
        return hero.gold == brings ? "" : $"{hero.gold} gold";
    }

    static IMessage Make(Type type, Records records)
    {
        var made = (IMessage)Activator.CreateInstance(type)!;
        if (records == Records.Unknown)
            foreach (var field in made.Descriptor.Fields.InDeclarationOrder())
                if (field is { FieldType: FieldType.Message, IsMap: false })
                {
                    var record = Activator.CreateInstance(field.MessageType.ClrType);
                    if (field.IsRepeated)
                        ((IList)field.Accessor.GetValue(made)).Add(record);
                    else
                        field.Accessor.SetValue(made, record);
                }
        return made;
    }

    /// <summary>No request has only zeros.</summary>
    static ByteString Ask(Type? type)
    {
        if (type == null)
            return ByteString.Empty; // it comes unasked
        var request = (IMessage)Activator.CreateInstance(type)!;
        foreach (var field in request.Descriptor.Fields.InDeclarationOrder())
            if (!field.IsRepeated && field.FieldType is FieldType.Int32 or FieldType.Int64 or FieldType.UInt32)
                field.Accessor.SetValue(request, Convert.ChangeType(1, field.Accessor.GetValue(request).GetType()));
        return request.ToByteString();
    }
}
