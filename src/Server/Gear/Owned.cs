using Google.Protobuf.Collections;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Gear;

/// <summary>Finds what a request names in the hero's bags, and refuses it if that is not there.</summary>
static class Owned
{
    /// <summary>
    /// The thing of that index. If it is missing, nothing is said: the same request, sent twice, may have used it up.
    /// </summary>
    public static T One<T>(this MapField<long, T> bag, long index) =>
        bag.TryGetValue(index, out var thing) ? thing : throw new Refusal(Refusal.Silently);

    /// <summary>All that a request names: at least one thing, and none twice.</summary>
    public static List<T> Several<T>(this MapField<long, T> bag, IList<long> indexes, int most = Bags.MostSlots)
    {
        Call.Require(indexes.Count > 0, ErrorCode.WrongValue);
        Call.Require(indexes.Count <= most, ErrorCode.TooManyItems);
        Call.Require(indexes.Distinct().Count() == indexes.Count, ErrorCode.DuplicatedIdx);
        return [.. indexes.Select(bag.One)];
    }

    /// <summary>Takes them out of the bag. What is locked or worn stays, and so does all the rest.</summary>
    /// <param name="target">What they are used for.</param>
    public static List<T> Spend<T>(this MapField<long, T> bag, IList<long> indexes, int most, long target = 0)
    {
        var things = bag.Several(indexes, most);
        Call.Require(!indexes.Contains(target), ErrorCode.WrongMaterial);
        foreach (var (isLocked, isWorn) in things.Select(StateOf))
        {
            Call.Require(!isLocked, ErrorCode.LockedItem);
            Call.Require(!isWorn, ErrorCode.EquippedItem);
        }
        foreach (var index in indexes)
            bag.Remove(index);
        return things;
    }

    /// <summary>Pays the hero for what it has parted with.</summary>
    /// <param name="rows">Of each piece the flag, of which 1 forbids the sale, and the price.</param>
    public static void Sell(Call call, IEnumerable<(int Forbidden, long Gold)> rows,
        AchieveType deed = AchieveType.NONE)
    {
        var sold = rows.ToList();
        var gold = sold.Sum(row => row.Gold);
        Call.Require(sold.All(row => row.Forbidden != 1), ErrorCode.ItemCanNotBeSold);
        Call.Require(Bags.HasRoomForGold(call.Hero.Gold, gold), ErrorCode.MaxGoodsValue);
        Wallet.Earn(call, MoneyType.GOLD, (int)gold);
        Progress.Count(call, deed, sold.Count);
    }

    static (bool IsLocked, bool IsWorn) StateOf<T>(T thing) => thing switch
    {
        Item item => (item.Lockflag, item.Equipped || item.PreSetBit != 0 || item.PossessionIdx != 0),
        RuneStone rune => (rune.Lockflag, rune.Equipped),
        OvrinCommon.Core core => (core.Lockflag, core.Equipped),
        OvrinCommon.Costume costume => (costume.Lockflag, costume.Equipped),
        _ => throw new ArgumentException($"{typeof(T).Name} stands in no bag"),
    };
}
