using Game.Model;
using Game.Tables;
using OvrinCommon;
using OvrinProtocol;
using Server.Events;
using Server.Rules;
using Server.Web;
using Tables = Game.Tables.VezTemplateManager;

namespace Server.Tests;

/// <summary>What the game promises beyond its fights is paid: more gold and experience, and whatever a hot time gives.</summary>
public sealed class PromiseTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(OptionType.GOLD_UP_PER, 1.3, 1)]
    [InlineData(OptionType.EXP_UP_PER, 1, 1.3)]
    public void Whoever_wears_more_gold_or_experience_gets_it_from_a_fight(OptionType option, double gold, double exp)
    {
        var player = server.Enter("Odessa");
        server.Act(player, call =>
        {
            const HOT_TIME_EVENT_CONTENT Play = HOT_TIME_EVENT_CONTENT.HotTimeEventNone;
            Assert.Equal((1000, 1000), (Spoils.Gold(call, 1000).Amount, Spoils.Exp(call, 1000, Play)));
            (call.Hero.PassiveSkillList[0].OptionType, call.Hero.PassiveSkillList[0].OptionValue) = ((int)option, 0.3f);

            Assert.Equal((1000 * gold, 1000 * exp), (Spoils.Gold(call, 1000).Amount, Spoils.Exp(call, 1000, Play)));
        });
    }
}
