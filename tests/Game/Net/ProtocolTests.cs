using System.Reflection;
using Game.Net;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;

namespace Game.Tests.Net;

/// <summary>
/// The wire messages are what other programs expect: a field that is lost or typed otherwise shows up here.
/// </summary>
public sealed class ProtocolTests
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly FileDescriptor[] files = [CommonReflection.Descriptor, OvrinReflection.Descriptor, Ovrin2Reflection.Descriptor];

    [Theory]
    [InlineData("messages", 107, 399, 44)]
    [InlineData("fields", 843, 1344, 131)]
    [InlineData("maps", 24, 24, 0)]
    [InlineData("enumerations", 17, 10, 0)]
    [InlineData("values", 90, 694, 0)]
    [InlineData("int32", 403, 339, 54)]
    [InlineData("int64", 80, 138, 12)]
    [InlineData("string", 37, 86, 13)]
    [InlineData("bool", 100, 55, 7)]
    [InlineData("double", 39, 17, 0)]
    [InlineData("uint32", 6, 51, 3)]
    [InlineData("uint64", 4, 4, 15)]
    [InlineData("bytes", 3, 3, 0)]
    [InlineData("float", 56, 0, 0)]
    [InlineData("enum", 8, 25, 1)]
    public void Nothing_is_missing(string what, int common, int ovrin, int ovrin2)
    {
        foreach (var (file, least) in files.Zip([common, ovrin, ovrin2]))
            Assert.True(Count(file, what) >= least, $"{file.Name} had {least} {what}");
    }

    /// <summary>
    /// Bytes that others read and write: lists, values that are left out, times, records within records.
    /// </summary>
    public static TheoryData<IMessage, string> Samples => new()
    {
        { new EnchantItemRequest { TargetItemIdx = 7, UseItemIdxList = { 5, 300 } }, "08 07 12 03 05 AC 02" },
        { new EnchantItemRequest(), "" },
        { new EquipItemRequest { Equipped = false, ItemList = { 5 }, PreSetID = 2 }, "12 01 05 18 02" },
        { new RefreshGoodsResponse { MoneyType = 8, GoodsCount = 30, GoodsRemainSec = 120.5 }, "08 08 10 1E 19 00 00 00 00 00 20 5E 40" },
        { new RebirthRequest { ContentType = 2, ZarnID = 301, ScenarioID = 301 }, "08 02 20 AD 02 28 AD 02" },
        { new EquipRuneStoneRequest { RuneStoneIdx = 1234, RunePageIdx = 56, RuneSlot = 2, IsEquip = true }, "08 D2 09 10 38 18 02 20 01" },
        { new EnchantCoreResponse { EnchantResult = CORE_ENCHANT_RESULT.Keep, CoreInfo = new() { CoreIdx = 300, Level = 5 } }, "08 02 12 05 08 AC 02 20 05" },
        { new ManufactureItemResponse { Gold = -1 }, "08 FF FF FF FF FF FF FF FF FF 01" },
        { new WorldBossInviteOnResponse { HeroUpdateInfos = new() }, "0A 00" },
        { new PublicChatting { ServerPort = 22002, ChatType = PUBLIC_CHATTING_TYPE.Ad }, "80 01 F2 AB 01 88 01 02" },
    };

    [Theory]
    [MemberData(nameof(Samples))]
    public void Messages_have_the_bytes_that_others_expect(IMessage message, string bytes)
    {
        var expected = Convert.FromHexString(bytes.Replace(" ", ""));

        Assert.Equal(expected, message.ToByteArray());
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(expected));
    }

    /// <summary>Numbers of a list may come one by one; what a message does not declare is not passed on.</summary>
    [Fact]
    public void What_comes_in_another_form_is_understood() => Assert.Equal(
        Convert.FromHexString("0807120305AC02"),
        Wire.Parse<EnchantItemRequest>(Convert.FromHexString("0807" + "1005" + "10AC02" + "7801")).ToByteArray());

    [Fact]
    public void Every_reply_has_its_operation()
    {
        Assert.Empty(Handlers(Messages.Web).Except(Operations(typeof(WebNet))));
        Assert.Empty(Handlers(Messages.Link).Except(Operations(typeof(WebNet).Assembly.GetType("Game.Net.Link.Response")!)));
    }

    static IEnumerable<string> Handlers(IReadOnlyDictionary<MsgID, Message> messages) =>
        messages.Values.Select(m => m.Handler).OfType<string>();

    static IEnumerable<string> Operations(Type type) =>
        type.GetMethods(Own | BindingFlags.Instance | BindingFlags.Static).Select(o => o.Name);

    /// <summary>An operation with a slip in its name would never be called.</summary>
    [Fact]
    public void Every_operation_has_its_reply()
    {
        Assert.Empty(Operations(typeof(WebNet)).Where(name => name.StartsWith("Res")).Except(Handlers(Messages.Web)));
        _ = new WebNet(); // takes a look at what they take
    }

    static int Count(FileDescriptor file, string what)
    {
        var fields = file.MessageTypes.SelectMany(m => m.Fields.InDeclarationOrder()).ToList();
        return what switch
        {
            "messages" => file.MessageTypes.Count,
            "fields" => fields.Count,
            "maps" => fields.Count(f => f.IsMap),
            "enumerations" => file.EnumTypes.Count,
            "values" => file.EnumTypes.Sum(e => e.Values.Count),
            _ => fields.Count(f => f.FieldType.ToString().Equals(what, StringComparison.OrdinalIgnoreCase)),
        };
    }
}
