using Google.Protobuf;
using Google.Protobuf.Collections;
using Google.Protobuf.Reflection;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Tables;
using Server.Daily;
using Server.Deeds;
using Server.Events;

namespace Server.Web;

/// <summary>How a reply tells the client what a request has changed.</summary>
partial class Call
{
    /// <summary>The rewards that have been granted through this call, in their order.</summary>
    public List<RewardData> Given { get; } = [];

    /// <summary>
    /// What happens counts towards missions and the codex. What cheats bring about doesn't: their reply couldn't tell.
    /// </summary>
    public bool Counts => Message != MsgID.MsgCheatGame && !Account.IsMadeUp;

    /// <summary>
    /// Fills in whichever of these the reply has and its family has left empty: the totals of
    /// hero and account, the rewards (if it has one list for them), the lists of changed
    /// materials and soul stones, the codex, quests, achievements, the journey, the main quest,
    /// play events and hot times. It is the last thing that an operation does.
    /// </summary>
    /// <param name="reply">Or a record within it that has such fields.</param>
    public T Tell<T>(T reply) where T : IMessage
    {
        var shape = ReplyShape.Of(reply.Descriptor);
        var news = State<News>();
        var hero = Hero;
        One(() => new HeroUpdateInfos(Totals(shape, (before, now) => HeroChangesSince(HeroIn(before), HeroIn(now))))
        {
            HasHeroIdx = true, HeroIdx = hero.HeroIdx,
        });
        One(() => Totals(shape, Changes.OfUser));
        if (shape.FieldsOf<RewardData>().Count() == 1)
            Many(() => Given);
        Many(() => Changed(HeroBefore.Material, hero.Material, stack => stack.MaterialEa = 0));
        Many(() => Changed(HeroBefore.SoulInventory, hero.SoulInventory, souls => souls.SoulCount = 0));
        Many(() => TakeCodexNews(int.MaxValue));
        One(() => TakeCodexNews(1).FirstOrDefault());
        Many(() => hero.QuestList.Values.Where(quest => news.Quests.Remove(quest.QuestIdx)));
        Many(() => hero.AchieveList.Values.Where(achieve => news.Achieves.Remove(achieve.AchieveIdx)));
        Many(() => hero.JourneyEventList.Where(task => news.Journeys.Remove(task.JourneyId)));
        Many(() => hero.ContentPlayEventList.Where(count => news.PlayEvents.Remove(count.TemplateID))
            .Select(PlayEvents.WithTime));
        One(() => Interlocked.Exchange(ref news.MainQuest, false) ? hero.ChangeMainQuest : null);
        One(() => HotTimes.At(Calendar.Now).GetValueOrDefault((int)shape.HotTimeContent) ?? new());
        return reply;

        void One<TRecord>(Func<TRecord?> make) where TRecord : class
        {
            var field = shape.FieldsOf<TRecord>().FirstOrDefault(field => !field.IsRepeated);
            if (field != null && field.Accessor.GetValue(reply) == null)
                field.Accessor.SetValue(reply, make());
        }

        void Many<TRecord>(Func<IEnumerable<TRecord>> make)
        {
            var field = shape.FieldsOf<TRecord>().FirstOrDefault(field => field.IsRepeated);
            if (field?.Accessor.GetValue(reply) is RepeatedField<TRecord> { Count: 0 } list)
                list.AddRange(make());
        }
    }

    /// <summary>Whether the reply has a way to bring the client such a reward.</summary>
    public bool CanTell(RewardType kind) => kind switch
    {
        RewardType.MATERIAL => CanTell(Material.Descriptor),
        RewardType.SOULSTONE => CanTell(Soul.Descriptor),
        RewardType.MONEY => CanTell(RewardData.Descriptor) || CanTell(HeroUpdateInfos.Descriptor),
        _ => CanTell(RewardData.Descriptor),
    };

    /// <summary>
    /// Whether the reply has a place for such a record. Outside of requests, whoever makes the change sees to that.
    /// </summary>
    public bool CanTell(MessageDescriptor record)
    {
        return Message == MsgID.MsgNone || Messages.Web.GetValueOrDefault(Message)?.Reply is not { } type
            || Holds(((IMessage)Activator.CreateInstance(type)!).Descriptor);

        bool Holds(MessageDescriptor message) => message.Fields.InDeclarationOrder()
            .Where(field => field.FieldType == FieldType.Message)
            .Any(field => field.MessageType == record || Holds(field.MessageType));
    }

    HeroUpdateInfos? HeroChangesSince(Hero before, Hero now)
    {
        var changes = Changes.OfHero(before, now);
        if (changes is { HasStamina: true })
        {
            changes.HasRemainSec = true;
            changes.RemainSec = Refills.Ask(Account, Hero, MoneyType.STAMINA).Seconds;
        }
        return changes;
    }

    /// <summary>
    /// The client adds the money of rewards by itself. Totals that it takes before that leave this money out. Those that
    /// it takes afterwards hold it, even where as much was paid, and nothing has changed in the end.
    /// </summary>
    TRecord Totals<TRecord>(ReplyShape shape, Func<User, User, TRecord?> between)
        where TRecord : class, IMessage<TRecord>, new()
    {
        var before = Account.Saved.User ?? new();
        var unrewarded = User;
        if (Given.Where(reward => reward.RewardType == (int)RewardType.MONEY).ToList() is { Count: > 0 } rewards)
        {
            unrewarded = User.Clone();
            foreach (var money in rewards.Select(reward => Wire.Parse<MoneyData>(reward.Data)))
                Wallet.Add(unrewarded, HeroIn(unrewarded), (MoneyType)money.MoneyType, -money.Value);
        }
        var told = shape.HasTotalsFirst ? unrewarded : User;
        var totals = between(before, told) ?? new();
        if (between(unrewarded, told) is { } rewarded)
            totals.MergeFrom(rewarded);
        return totals;
    }

    Hero HeroIn(User user) => user.HeroList.FirstOrDefault(hero => hero.HeroIdx == Hero.HeroIdx) ?? new();

    static IEnumerable<T> Changed<T>(MapField<long, T> before, MapField<long, T> now, Action<T> empty)
        where T : IMessage<T>
    {
        foreach (var (index, stack) in now)
            if (!before.TryGetValue(index, out var old) || !old.Equals(stack))
                yield return stack;
        foreach (var gone in before.Where(old => !now.ContainsKey(old.Key)).Select(old => old.Value.Clone()))
        {
            empty(gone);
            yield return gone;
        }
    }

    List<AddCodexInfo> TakeCodexNews(int most)
    {
        var untold = State<CodexBook>().Untold;
        var taken = untold[..Math.Min(most, untold.Count)];
        untold.RemoveRange(0, taken.Count);
        return taken;
    }
}
