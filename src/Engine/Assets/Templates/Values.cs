/*
 * Turns the text of a content file into a typed object, chosen by the type that the receiving
 * field or parameter has. Read tries the types in a fixed order and passes the text to a helper
 * for numbers, vectors, colours or enums, or to a reader kept in a shared table that Register
 * fills. Text that a built-in reader refuses ends in a FormatException built by Not, which quotes
 * the text and says what was wanted.
 */
using System.Globalization;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Engine.Assets.Templates;

/// <summary>Reads values as content writes them. Numbers stand apart by blanks, entries of a list by commas.</summary>
public static class Values
{
    /// <summary>
    /// Keyed by the exact type, so a base class or interface does not find the reader of a derived
    /// one; a second Register for a type replaces the first.
    /// </summary>
    static readonly Dictionary<Type, Func<string, object>> others = [];

    static Values()
    {
        Register(Between.Parse);
        Register(Mark.Parse);
    }

    /// <summary>
    /// Teaches a further class of values; <paramref name="read"/> throws a FormatException that says what it wants.
    /// </summary>
    public static void Register<T>(Func<string, T> read) where T : notnull => others[typeof(T)] = text => read(text);

    /// <summary>The value, or a FormatException whose message names what was expected.</summary>
    public static object? Read(Type type, string text, Theme theme)
    {
        // Must come first, since a nullable type matches none of the checks below. Empty text
        // means null; anything else is read as the inner type.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Length == 0 ? null : Read(inner, text, theme);
        if (type == typeof(string))
            return text.Replace("\\n", "\n");
        // Only these exact spellings count, so "True" is refused.
        if (type == typeof(bool))
            return text switch { "true" => true, "false" => false, _ => throw Not(NameOf(type), text) };
        if (type.IsEnum)
            return ReadEnum(type, text);
        if (type == typeof(Color))
            return ReadColor(text, theme);
        // Asked after string, bool, enums and Color, so a reader registered for one of those is
        // not reached, but before the numbers and vectors, which it can replace.
        if (others.TryGetValue(type, out var read))
            return read(text);
        if (type.IsPrimitive)
            return ReadNumber(type, text);
        if (type == typeof(Vector2))
            return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3))
            return new Vector3(Numbers(text, 3));
        if (type == typeof(Vector4))
            return new Vector4(Numbers(text, 4));
        if (type == typeof(Quaternion))
            return Angles.Rotation(new(Numbers(text, 3)));
        throw new FormatException($"a {type.Name} can't be written as a value");
    }

    /// <summary>The entries of a list, which stand apart by commas.</summary>
    public static string[] Split(string text) =>
        text.Length == 0 ? [] : text.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>Numbers with blanks between them, as many as one of the counts says.</summary>
    public static float[] Numbers(string text, params ReadOnlySpan<int> counts)
    {
        // Several blanks in a row count as one, so "1  2" gives two parts.
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (!counts.Contains(parts.Length))
            throw Not($"{string.Join(" or ", counts.ToArray())} number{(counts is [1] ? "" : "s")}", text);
        return [.. parts.Select(part => (float)ReadNumber(typeof(float), part))];
    }

    /// <summary>What content writes for a class of values, for messages.</summary>
    internal static string NameOf(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.String => "a text",
        TypeCode.Boolean => "true or false",
        TypeCode.Single or TypeCode.Double => "a number",
        TypeCode.Int32 or TypeCode.Int64 when !type.IsEnum => "a whole number",
        not TypeCode.Object when type.IsPrimitive && !type.IsEnum =>
            $"a whole number from {type.GetField("MinValue")!.GetValue(null)} to {type.GetField("MaxValue")!.GetValue(null)}",
        _ => $"a {type.Name}",
    };

    static object ReadNumber(Type type, string text)
    {
        // "0,5" is no number here, and certainly not 5.
        if (type == typeof(float) || type == typeof(double))
            return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                && double.IsFinite(number)
                ? Convert.ChangeType(number, type)
                : throw Not(NameOf(type), text);
        // ChangeType reports bad digits and values out of range differently; both become one
        // message. For a byte, "300" overflows and gives: "300" is not a whole number from 0 to
        // 255.
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw Not(NameOf(type), text);
        }
    }

    /// <summary>
    /// The theme is asked first, so its name wins over a literal of the same spelling.
    /// </summary>
    static Color ReadColor(string text, Theme theme) =>
        theme.Colors.TryGetValue(text, out var color) || Color.TryParse(text, out color)
            ? color
            : throw Not("a colour of the theme, nor one like #f2c14e", text, theme.Colors.Keys);

    static object ReadEnum(Type type, string text)
    {
        var value = 0L;
        // A flags enum takes several names between single blanks and joins their bits: members
        // worth 1 and 4 give 5. IsDefined is needed because TryParse also accepts numbers that no
        // member has.
        foreach (var name in type.IsDefined(typeof(FlagsAttribute), false) ? text.Split(' ') : [text])
            value |= Enum.TryParse(type, name, out var member) && Enum.IsDefined(type, member!)
                ? Convert.ToInt64(member)
                : throw Not(NameOf(type), name, Enum.GetNames(type));
        return Enum.ToObject(type, value);
    }

    static FormatException Not(string expected, string text, IEnumerable<string>? known = null) =>
        new($"\"{text}\" is not {expected}{(known == null ? "" : Nearest.Hint(text, known))}");
}
