using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using Game.Model;
using Google.Protobuf;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// An account as lines of a place and a value, for comparing what was played with what a sign-in brings.
/// </summary>
static partial class ModelLines
{
    /// <summary>
    /// Fields that a sign-in doesn't bring, or not the same way. A name counts in every class, "Class.name" in one.
    /// </summary>
    static readonly HashSet<string> passing =
    [
        // The session
        "session_id", "cumulativeExp", "IsNew", "isNew",
        // As it was at the sign-in: the tutorial keeps its own record
        "ClearTutorialGroupList",
        // What screens note for each other
        "LatestZarnID", "currentBattleType", "lDuelPvPIdx", "IsPvPCountDown", "IsPvPResign", "ClickPossessionTID", "IsSuccessProduction",
        "currentRequestJourenyData", "CancelGuildIdx", "GuildProductPurchaseID", "UpgradeItemIDX", "CombineTargetItem", "core_pieceIconPath", "IsNewEquip",
        "SelectNormalShopTab", "SelectSpecialShopTab", "IsSpecialShopNotEnoughMoney", "EquipSlotItemList",
        "GachaStroe", "GachaReward", "GachaGradelist", "IsGradeGacha", "IsFreeGacha", "IsBlessGacha", "GachaTicket",
        // What is fetched when its screen opens
        "ArenaInfo", "SyncDuelInfo", "PvPInfo", "SyncPvpInfo", "ArenaRankerList", "PvPRankerList", "WorldBossRankerList", "ArenaTcpGameData", "worldBossData",
        "m_dicCollectionMyRecommendInfo", "IsSetCollectionInfo", "IsSetCollectionRewardInfo", "IsSetCollectionMyRecommend",
        "friendAcceptList", "friendRequestList", "friendRecommendList", "FriendRequestLimitCount", "FriendDeleteLimitCount",
        "FriendRequestWaitCount", "FriendAcceptWaitCount", "FriendData.IsLogin", "FriendData.warPoint",
        "RecommendGuildList", "JoinWaitingGuildList", "GuildRankingList", "GuildContributionRankerList", "GuildMemberList", "GuildWaitingUserList",
        "DicGuildProductPurchaseCount", "ShopLimitData", "DicSpecialProductInfo", "ReverseStoryDataDic", "IsReverseStoryKept", "LatestReverseStage",
    ];

    /// <summary>Clocks run on.</summary>
    [GeneratedRegex("remain|Remain|Sec$|_sec$|Time$|_time$|TimeUTC$|Date$|At$")]
    private static partial Regex Clock();

    /// <summary>What tells a thing from the others in its list.</summary>
    [GeneratedRegex("idx$|index$|id$", RegexOptions.IgnoreCase)]
    private static partial Regex Key();

    public static List<string> Of(UserData account)
    {
        var lines = new List<string>();
        Add(lines, "", account, []);
        return lines;
    }

    /// <summary>What comes back with time may be one more at the later sign-in.</summary>
    [GeneratedRegex(@"^(.*\.stamina = )(\d+)$")]
    private static partial Regex Refill();

    public static void AssertSame(List<string> played, List<string> fresh)
    {
        fresh = fresh.ConvertAll(WithoutRefill);
        var counts = played.Select(line => (line, count: 1))
            .Concat(fresh.Select(line => (line, count: -1)))
            .AggregateBy(l => l.line, 0, (sum, l) => sum + l.count);
        var odd = counts.Where(line => line.Value != 0).OrderBy(line => line.Key, StringComparer.Ordinal)
            .Select(line => $"{(line.Value > 0 ? "played" : "fresh ")} {line.Key}").ToList();
        Assert.True(odd.Count == 0,
            $"A fresh sign-in differs from what was played, in {odd.Count} lines:\n{string.Join('\n', odd.Take(40))}");

        string WithoutRefill(string line)
        {
            var refill = Refill().Match(line);
            if (!refill.Success || played.Contains(line))
                return line;
            var before = $"{refill.Groups[1]}{int.Parse(refill.Groups[2].Value) - 1}";
            return played.Contains(before) ? before : line;
        }
    }

    static void Add(List<string> lines, string place, object? value, List<object> above)
    {
        switch (value)
        {
            case null or Delegate or DateTime or TimeSpan or NetworkData or GameData:
            case not null when above.Contains(value, ReferenceEqualityComparer.Instance):
                return;
            case float or double:
                lines.Add($"{place} = {value:G5}");
                return;
            case not null when value is string or Enum or decimal || value.GetType().IsPrimitive:
                lines.Add($"{place} = {value}");
                return;
            case BaseStandardContext row:
                lines.Add($"{place} = row {row.m_uID}");
                return;
        }
        above.Add(value);
        if (value is IDictionary map)
            foreach (DictionaryEntry entry in map)
                Add(lines, $"{place}[{entry.Key}]", entry.Value, above);
        else if (value is IEnumerable list) // in any order: screens sort them
            foreach (var entry in list)
                Add(lines, $"{place}[{KeyOf(entry)}]", entry, above);
        else
            foreach (var (name, field) in FieldsOf(value))
                if (!passing.Contains(name)
                    && !passing.Contains($"{value.GetType().Name}.{name}")
                    && !Clock().IsMatch(name))
                    Add(lines, $"{place}.{name}", field, above);
        above.RemoveAt(above.Count - 1);
    }

    static object? KeyOf(object? entry) => entry == null ? null : FieldsOf(entry).FirstOrDefault(field =>
        Key().IsMatch(field.Name) && !passing.Contains(field.Name) && field.Value is int or uint or long).Value;

    /// <summary>Those that others can see; private ones are mostly what was worked out from them.</summary>
    static IEnumerable<(string Name, object? Value)> FieldsOf(object value)
    {
        if (value is IMessage message)
            return message.Descriptor.Fields
                .InFieldNumberOrder()
                .Select(field => (field.PropertyName, (object?)field.Accessor.GetValue(message)));
        const BindingFlags seen = BindingFlags.Instance | BindingFlags.Public;
        return value.GetType().GetFields(seen).Select(field => (field.Name, field.GetValue(value))).Concat(
            value.GetType().GetProperties(seen).Where(IsKept).Select(property => (property.Name, property.GetValue(value))));

        static bool IsKept(PropertyInfo property) =>
            property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) != null;
    }
}
