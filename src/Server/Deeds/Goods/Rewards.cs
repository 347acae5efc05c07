using Google.Protobuf;
using OvrinCommon;
using Rules.Tables;
using Server.Mail;
using Server.Web;

namespace Server.Deeds;

/// <summary>Gives anything that a table can promise.</summary>
static class Rewards
{
    const uint NoRoom = 205020101, SentAfter = 205020102;

    static readonly Lazy<ILookup<uint, RandomRewardInfo>> groups = new(static () =>
    {
        var table = new RandomRewardTemplate();
        table.Load();
        return table.Collection.Values.ToLookup(row => row.m_uGroupID);
    });

    /// <summary>
    /// Gives a reward. What finds no room in its bag, and what the reply can't tell the client of, comes by mail. For
    /// the hero of another player, who hears of no reply, there is <see cref="Post"/>.
    /// </summary>
    /// <returns>
    /// What was given at once. <see cref="Call.Tell"/> lists that by itself, where a reply has one list for it.
    /// </returns>
    public static List<RewardData> Grant(Call call, Reward reward)
    {
        if (reward.IsNothing())
            return [];
        if (!call.CanTell(reward.Type))
        {
            Post.Send(call, SentAfter, reward);
            return [];
        }
        List<RewardData> given = reward.IsThing() ? GiveThings(call, reward) : [GiveAmount(call, reward)];
        call.Given.AddRange(given);
        return given;
    }

    /// <inheritdoc cref="Grant(Call, Reward)"/>
    public static List<RewardData> Grant(Call call, RewardType type, uint id, int amount) =>
        Grant(call, new Reward(type, id, amount));

    /// <inheritdoc cref="Grant(Call, Reward)"/>
    public static List<RewardData> Grant(Call call, IEnumerable<Reward> rewards) =>
        [.. rewards.SelectMany(reward => Grant(call, reward))];

    /// <summary>Sends rewards by mail, for a reply whose list of them the client only shows.</summary>
    /// <returns>What they will be.</returns>
    public static List<RewardData> Promise(Call call, List<Reward> rewards)
    {
        Post.Send(call, SentAfter, rewards);
        return [.. rewards.Where(reward => !reward.IsNothing())
            .Select(reward => Wrap(reward.Type, Describe(reward), GradeOf(reward)))];
    }

    /// <summary>Whether there is still a row for a reward.</summary>
    public static bool IsKnown(Reward reward) => reward.Type switch
    {
        RewardType.ITEMEQUIP => Tables.ItemEquip.Contains(reward.Id),
        RewardType.ITEMCOSTUME => Tables.ItemCostume.Contains(reward.Id),
        RewardType.ITEMRUNE => Tables.ItemRune.Contains(reward.Id),
        RewardType.ITEMCORE => Tables.ItemCore.Contains(reward.Id),
        RewardType.MATERIAL => Tables.Storage.Contains(reward.Id),
        RewardType.SOULSTONE => Tables.SoulStone.Contains(reward.Id),
        _ => true,
    };

    /// <summary>Whether all of these rewards would find room.</summary>
    public static bool Fit(Call call, ICollection<Reward> rewards) =>
        rewards.GroupBy(reward => reward.Type)
            .All(kind => kind.Sum(reward => reward.Pieces()) <= Bag.Room(call, kind.Key))
        && rewards.Where(reward => reward.Type == RewardType.MONEY).GroupBy(reward => (MoneyType)reward.Id)
            .All(money => money.Sum(reward => (long)reward.Amount) <= int.MaxValue - Wallet.Balance(call, money.Key));

    /// <summary>One reward of a group of chances, of those that this hero can use. It is not given yet.</summary>
    /// <param name="favour">Times the chance of a reward, for blessings and hot times; 0 leaves it out.</param>
    public static Reward Draw(Call call, uint group, Func<Reward, double>? favour = null)
    {
        var hero = (CharacterConstant)call.Hero.HeroId;
        var usable = groups.Value[group].Where(row => WearerOf(Least(row)) is not { } wearer || wearer == hero);
        var row = call.Random.Pick(usable, row => row.m_iChance * (favour?.Invoke(Least(row)) ?? 1));
        return row == null
            ? default
            : Least(row) with { Amount = call.Random.Between(row.m_iValueMin, row.m_iValueMax) };

        static Reward Least(RandomRewardInfo row) => new(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iValueMin);
    }

    public static GradeType GradeOf(Reward reward) => reward.Type switch
    {
        RewardType.ITEMEQUIP => Tables.ItemEquip.Collection[reward.Id].m_eGrade,
        RewardType.ITEMCOSTUME => Tables.ItemCostume.Collection[reward.Id].m_eGrade,
        RewardType.ITEMRUNE => Tables.ItemRune.Collection[reward.Id].m_eGrade,
        RewardType.MATERIAL => Tables.Storage.Collection[reward.Id].m_eGrade,
        _ => GradeType.GRADE_NORMAL,
    };

    /// <summary>A record as a list of rewards holds it.</summary>
    public static RewardData Wrap(RewardType type, IMessage record, GradeType grade = GradeType.NONE) =>
        new() { RewardType = (int)type, Data = record.ToByteString(), RewardGrade = (int)grade };

    static IMessage Describe(Reward reward) => reward.Type switch
    {
        RewardType.MONEY => new MoneyData { MoneyType = (int)reward.Id, Value = reward.Amount },
        RewardType.MATERIAL => new MaterialReward { MaterialId = (int)reward.Id, Count = reward.Amount },
        RewardType.SOULSTONE => new SoulReward { SoulId = (int)reward.Id, SoulCount = reward.Amount },
        RewardType.ITEMEQUIP => new Item { ItemId = (int)reward.Id, Grade = (int)GradeOf(reward) },
        RewardType.ITEMCOSTUME => new Costume { CostumeId = (int)reward.Id },
        RewardType.ITEMRUNE => new RuneStone { RuneId = (int)reward.Id },
        RewardType.ITEMCORE => new Core { CoreId = (int)reward.Id },
        _ => throw new ArgumentException($"{reward.Type} is for its own family to give"),
    };

    /// <summary>The only hero who can use a reward; null for what is anybody's.</summary>
    static CharacterConstant? WearerOf(Reward reward)
    {
        var wearer = reward.Type switch
        {
            RewardType.ITEMEQUIP => Tables.ItemEquip.Collection[reward.Id].m_eCharacter,
            RewardType.ITEMCOSTUME => Tables.ItemCostume.Collection[reward.Id].m_eCharacter,
            RewardType.ITEMCORE => Tables.ItemCore.Collection[reward.Id].m_eCharacter,
            _ => CharacterConstant.ALL,
        };
        return wearer is CharacterConstant.ALL or CharacterConstant.NONE ? null : wearer;
    }

    static List<RewardData> GiveThings(Call call, Reward reward)
    {
        var fitting = Math.Min(reward.Pieces(), Bag.Room(call, reward.Type));
        if (fitting < reward.Pieces())
            Post.Send(call, NoRoom, reward with { Amount = reward.Pieces() - fitting });
        return [.. Enumerable.Range(0, fitting)
            .Select(_ => Wrap(reward.Type, Bag.PutNew(call, reward.Type, reward.Id), GradeOf(reward)))];
    }

    static RewardData GiveAmount(Call call, Reward reward)
    {
        var (type, id, amount) = reward;
        switch (type)
        {
            case RewardType.MONEY:
                var money = (MoneyType)id;
                amount = Math.Min(amount, int.MaxValue - Wallet.Balance(call, money)); // the client adds it up, too
                Wallet.Earn(call, money, amount);
                var seconds = Refills.Ask(call.Account, call.Hero, money).Seconds;
                var earned = new MoneyData { MoneyType = (int)id, Value = amount, RemainingTimeSec = seconds };
                return Wrap(type, earned, GradeOf(reward));
            case RewardType.MATERIAL:
                Bag.Add(call, id, amount);
                return Wrap(type, Describe(reward), GradeOf(reward));
            case RewardType.SOULSTONE:
                Bag.AddSouls(call, id, amount);
                return Wrap(type, Describe(reward), GradeOf(reward));
            default:
                throw new ArgumentException($"{type} is for its own family to give");
        }
    }
}
