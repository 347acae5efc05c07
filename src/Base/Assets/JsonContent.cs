using System.Text.Json;
using System.Text.Json.Serialization;

namespace Base;

/// <summary>
/// Reads lists that content has as JSON. Who reads one has a rule beside that for "./tool check", or nobody would
/// notice a slip before a player does.
/// </summary>
public static class JsonContent
{
    static readonly JsonSerializerOptions form = new()
    {
        Converters = { new JsonStringEnumConverter() },
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    /// <param name="file">Its path, without the ending. If there is none, the list is empty.</param>
    /// <exception cref="ContentException">Something in it can't be read.</exception>
    public static T Read<T>(string file) where T : new() =>
        Content.Load<string>(file) is { } text ? Parse<T>(file, text) : new();

    /// <inheritdoc cref="Read{T}"/>
    public static T Parse<T>(string file, string text)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, form) ?? throw new JsonException("it is empty");
        }
        catch (JsonException e)
        {
            var place = new Place(file + ".json", (int)(e.LineNumber ?? 0) + 1);
            var what = e.Message.Split([" Path: ", " LineNumber: "], StringSplitOptions.None)[0];
            throw place.Error(e.Path is null or "$" ? what : $"{e.Path[1..].TrimStart('.')}: {what}");
        }
    }
}
