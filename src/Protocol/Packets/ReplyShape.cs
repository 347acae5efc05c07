using System.Collections.Concurrent;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using OvrinCommon;
using OvrinProtocol;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Protocol.Packets;

/// <summary>
/// Where a reply carries its change records. Each message has other names for them, so they are found by their types: by
/// the client to take them up, and by a server to fill them.
/// </summary>
public sealed class ReplyShape
{
    static readonly ConcurrentDictionary<MessageDescriptor, ReplyShape> all = [];

    readonly ILookup<Type, FieldDescriptor> fields;

    ReplyShape(MessageDescriptor message)
    {
        var type = message.ClrType;
        fields = message.Fields.InFieldNumberOrder()
            .Where(field => field is { FieldType: FieldType.Message, IsMap: false })
            .ToLookup(field => field.MessageType.ClrType);
        HasTotalsFirst = type == typeof(GachaStoreResponse) || type == typeof(GachaBlessResponse)
            || type == typeof(UseStorageItemResponse) || type == typeof(BuyGuildShopItemResponse);
        HotTimeContent = type.Name switch
        {
            nameof(ClearScenarioResponse) or nameof(ClearReverseStoryResponse) => HotTimeEventStage,
            nameof(ClearZarnResponse) => HotTimeEventZarn,
            nameof(ClearRaidResponse) => HotTimeEventRaid,
            nameof(ClearDailyInvasionResponse) => HotTimeEventDaily,
            nameof(GachaStoreResponse) => HotTimeEventGacha,
            nameof(EnchantItemResponse) => HotTimeEventEnchant,
            _ => HotTimeEventNone,
        };
    }

    /// <summary>The reply's totals leave out the money of its rewards. Those of all others include it.</summary>
    public bool HasTotalsFirst { get; }

    /// <summary>The kind of play whose hot times the reply brings.</summary>
    public HOT_TIME_EVENT_CONTENT HotTimeContent { get; }

    public static ReplyShape Of(MessageDescriptor message) => all.GetOrAdd(message, static message => new(message));

    /// <summary>The fields that hold such a record, or a list of them.</summary>
    public IEnumerable<FieldDescriptor> FieldsOf<T>() => fields[typeof(T)];

    /// <summary>All such records that a reply holds.</summary>
    public IEnumerable<T> Read<T>(IMessage reply) => FieldsOf<T>().SelectMany(field => field.Accessor.GetValue(reply) switch
    {
        T one => [one],
        IEnumerable<T> many => many,
        _ => [],
    });
}
