namespace Rules.Model;

/// <summary>One option of an item, rune, core or costume. Its row stands in the option table of that kind.</summary>
public sealed class ItemOption : BaseNetData
{
    public uint OptionId;

    /// <summary>An amount or a share, by the kind of option.</summary>
    public float Value;

    public static ItemOption Create(OvrinCommon.ItemOption option) => Create((uint)option.OptionId, option.Value);

    public static ItemOption Create(uint tID, float value) => new() { OptionId = tID, Value = value };

    internal static List<ItemOption> CreateAll(IEnumerable<OvrinCommon.ItemOption> options) => [.. options.Select(Create)];
}
