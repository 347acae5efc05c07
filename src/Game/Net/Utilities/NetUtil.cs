using System.Text;

namespace Game.Net;

public static class NetUtil
{
    static readonly DateTime start = new(2012, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Whole seconds since the beginning of 2012.</summary>
    public static int GetSeconds() => SecondsAt(DateTime.UtcNow);

    public static int SecondsAt(DateTime moment) => (int)(moment - start).TotalSeconds;

    /// <summary>The MD5 digest in small hexadecimal digits. It tells texts apart; it protects nothing.</summary>
    public static string Md5Sum(string str) =>
        Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(Encoding.UTF8.GetBytes(str)));

    public static bool IsNumericType(object? o) =>
        o is sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal;
}
