using OvrinCommon;
using Rules.Tables;
using Server.Events;
using Server.Web;

namespace Server.Deeds;

/// <summary>
/// Gold and experience of a fight that was won: more in a hot time, and for a hero whose gear and company see to it.
/// </summary>
static class Spoils
{
    /// <param name="play">None for what has no hot times.</param>
    public static Reward Gold(Call call, float amount,
        HOT_TIME_EVENT_CONTENT play = HOT_TIME_EVENT_CONTENT.HotTimeEventNone)
    {
        var share = Stats.Model(call).GetStatusInfo().GetGoldAdd;
        return Reward.Money(MoneyType.GOLD, Raise(amount, play, HOT_TIME_EVENT_BUFF.Gold, share));
    }

    /// <inheritdoc cref="Gold"/>
    public static int Exp(Call call, float amount, HOT_TIME_EVENT_CONTENT play) =>
        Raise(amount, play, HOT_TIME_EVENT_BUFF.Exp, Stats.Model(call).GetStatusInfo().GetExpAdd);

    /// <summary>A reward of a table as a fight pays it: of gold there may be more.</summary>
    public static Reward Of(Call call, RewardType type, uint id, int amount) =>
        (type, id) == (RewardType.MONEY, (uint)MoneyType.GOLD) ? Gold(call, amount) : new(type, id, amount);

    static int Raise(float amount, HOT_TIME_EVENT_CONTENT play, HOT_TIME_EVENT_BUFF bonus, float share) =>
        (int)Math.Min(int.MaxValue, Math.Round(HotTimes.Boost(play, bonus, (int)amount) * (1 + (double)share)));
}
