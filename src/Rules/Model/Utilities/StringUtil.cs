using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Web;

namespace Rules.Model;

/// <summary>Texts taken apart, put together and checked.</summary>
public static partial class StringUtil
{
    /// <summary>Splits at each of the separator's letters; null if there is nothing to split, or nothing to split at.</summary>
    public static string[]? Split(string? input, string? separator, StringSplitOptions options) =>
        string.IsNullOrEmpty(input) || string.IsNullOrEmpty(separator)
            ? null
            : input.Split(separator.ToCharArray(), options);

    public static string[]? Split(string? input, string[]? separator, StringSplitOptions options) =>
        string.IsNullOrEmpty(input) || separator is null or [] ? null : input.Split(separator, options);

    /// <summary>Adds the pieces to a list, and answers how many it holds then; 0 if there was nothing to split.</summary>
    public static int Split(string? input, string? separator, List<string> output) =>
        Add(Split(input, separator, StringSplitOptions.None), output);

    /// <summary>Adds the pieces that are not empty to a list, and answers how many it holds then.</summary>
    public static int Explode(string? input, string? separator, List<string> output) =>
        Add(Split(input, separator, StringSplitOptions.RemoveEmptyEntries), output);

    static int Add(string[]? pieces, List<string> output)
    {
        if (pieces == null)
            return 0;
        output.AddRange(pieces);
        return output.Count;
    }

    /// <summary>The text as it arrives elsewhere: halves of letters become the sign for an unknown one.</summary>
    public static string ToUTF8String(string input) => Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(input));

    /// <summary>Fills in what there is. Without anything to fill in, braces are ordinary letters.</summary>
    public static string Format(string format, params object[]? args) =>
        args is null or [] ? format : string.Format(CultureInfo.InvariantCulture, format, args);

    public static string ToUTF8Format(string format, params object[]? args) => ToUTF8String(Format(format, args));

    public static bool MatchRegex(string input, string regex) => Regex.IsMatch(input, regex);

    public static string ReplaceRegex(string input, string replacement, string regex) =>
        Regex.Replace(input, regex, replacement);

    public static bool HasEmail(string email) => Email().IsMatch(email);

    /// <summary>Whether there is a letter that a name could be made of.</summary>
    public static bool HasID(string id) => LetterOfName().IsMatch(id);

    public static string EscapeURL(string input, Encoding e) => HttpUtility.UrlEncode(input, e);

    public static string UTF8EscapeURL(string input) => EscapeURL(input, Encoding.UTF8);

    public static string RandomString(int length, bool lowerCase) =>
        RandomNumberGenerator.GetString(lowerCase ? "abcdefghijklmnopqrstuvwxyz" : "ABCDEFGHIJKLMNOPQRSTUVWXYZ", length);

    /// <summary>Like abcd1234EF.</summary>
    public static string RandomPassword() =>
        RandomString(4, true) + RandomNumberGenerator.GetInt32(1000, 9999) + RandomString(2, false);

    public static string Append(string szStr1, string szStr2) => szStr1 + szStr2;

    [GeneratedRegex(@"^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.([a-zA-Z]{2}|com|org|net|edu|gov|biz|info|mil|mobi|name|aero|asia|jobs|museum)$")]
    private static partial Regex Email();

    [GeneratedRegex("[^ .,'\";:`]")]
    private static partial Regex LetterOfName();
}
