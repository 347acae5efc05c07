namespace Game.Net;

/// <summary>Digests to compare texts by, in capitals or not.</summary>
public static class MD5Hash
{
    public static string GetMd5Hash(string input) => NetUtil.Md5Sum(input);

    public static bool IsMd5Hash(string input, string hash) =>
        GetMd5Hash(input).Equals(hash, StringComparison.OrdinalIgnoreCase);
}
