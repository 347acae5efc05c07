using Game.Net;
using OvrinProtocol;
using static Game.Net.Afterwards;
using static Game.Net.Reaction;

namespace Game.Tests.Net;

/// <summary>What the client does about every result that a server can give, by number.</summary>
public sealed class ResultRuleTests
{
    static readonly (int[] Codes, ResultRule Rule)[] web =
    [
        ([1601], new(Dialog, 208000103)),
        ([0, 17, 21, 23, 86, 115, 116, 117, 118, 119, 131, 605, 1301, 1302, 1304, 1307, 1309], new(Pass)),
        ([61, 1501, 1802], new(Ignore)),
        ([5], new(Dialog, 299000101, RestartGame)),
        ([14], new(Dialog, 202020009)),
        ([303], new(Dialog, 200020102, GotoLobby)),
        ([403], new(Dialog, 108300001, RestartGame)),
        ([32], new(Dialog, 200020039)),
        ([33], new(Dialog, 250050013)),
        ([1152], new(Dialog, 200020028)),
        ([206], new(Dialog, 252030008)),
        ([404], new(Dialog, 253010035)),
        ([310], new(Dialog, 254010016)),
        ([2402], new(Dialog, 258020001)),
        ([1305], new(Dialog, 209000095, AskForGuildMembers)),
        ([1311], new(Notice, 209000128)),
        ([1312], new(Dialog, 209000089, AskForGuildMembers)),
        ([1313], new(Notice, 209000084)),
        ([1316], new(Dialog, 209000072, AskForGuildMembers)),
        ([1317], new(Dialog, 209000093, AskForGuildMembers)),
        ([1306], new(Dialog, 209000116)),
        ([1314, 1315, 1321], new(Dialog, 209000100)),
        ([1322], new(Dialog, 209000031, AskForGuildMembers)),
        ([1323], new(Notice, 209000079)),
        ([2200], new(Dialog, 205010006)),
        ([2400], new(Dialog, 258020014, LeaveTower)),
        ([2401], new(Dialog, 258020011, LeaveTower)),
        ([40], new(AskAgain, 254010901)),
        ([62], new(Dialog, 254010902)),
        ([2600], new(Dialog, 203090003)),
        ([304], new(Dialog, 254010012)),
        ([2601], new(Dialog, 203090004)),
        ([2602], new(Dialog, 203090005)),
        ([2603], new(Dialog, 203090006)),
    ];

    static readonly (int[] Codes, ResultRule Stream, ResultRule? Datagram)[] link =
    [
        ([0, 22, 48, 60007, 60010, 60011], new(Ignore), new(Ignore)),
        ([60114], new(Ignore), null),
        ([50001], new(Dialog, 299000101, RestartGame), null),
        ([60104], new(Notice, 257020025), null),
        ([310], new(Notice, 257020001), null),
        ([60107], new(Notice, 257020013), null),
        ([60109], new(Notice, 257020014), null),
    ];

    [Fact]
    public void Each_result_has_its_consequence()
    {
        foreach (var code in Enum.GetValues<ErrorCode>().Select(code => (int)code))
        {
            var rule = web.FirstOrDefault(r => r.Codes.Contains(code), ([], new(Dialog, 0, RestartGame))).Rule;
            Assert.Equal((code, rule), (code, ResultRules.OfWeb((ErrorCode)code)));

            var notice = new ResultRule(Notice, 299000000 + (uint)code);
            var (_, stream, datagram) = link.FirstOrDefault(r => r.Codes.Contains(code), ([], notice, null));
            Assert.Equal((code, stream), (code, ResultRules.OfLink((ErrorCode)code)));
            Assert.Equal((code, datagram ?? notice), (code, ResultRules.OfDatagram((ErrorCode)code)));
        }
    }
}
