using System.Text.Json;

namespace Rules.Model;

/// <summary>The players whom this one hears nothing of, as they are kept on the device.</summary>
public sealed class ChattingBlockCollection
{
    static readonly JsonSerializerOptions form = new() { IncludeFields = true };

    public List<ChattingTargetBase> blockList = [];

    /// <summary>What can't be understood counts as nobody.</summary>
    public static ChattingBlockCollection Parse(string text)
    {
        try
        {
            return text != ""
                && JsonSerializer.Deserialize<ChattingBlockCollection>(text, form) is { blockList: not null } kept
                ? kept
                : new();
        }
        catch (JsonException e)
        {
            VezLogManager.Warning("The list of blocked players is damaged: {0}", e.Message);
            return new();
        }
    }

    public override string ToString() => JsonSerializer.Serialize(this, form);
}
