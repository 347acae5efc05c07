using System.Security.Cryptography;
using System.Text;

namespace Game.Net;

/// <summary>
/// Texts made unreadable by a key of 16, 24 or 32 bytes. Equal blocks come out equal, so this is for what peers expect
/// in this form, not for secrets.
/// </summary>
public static class AES256Cipher
{
    /// <summary>Hides a text. Null, with a line in the log, if it can't be done.</summary>
    public static string? Encrypt(string toEncrypt, string keyToken) =>
        Try(keyToken, cipher =>
        {
            var bytes = cipher.EncryptEcb(Encoding.UTF8.GetBytes(toEncrypt), PaddingMode.PKCS7);
            return Convert.ToBase64String(bytes);
        });

    /// <summary>Brings a hidden text back. Null, with a line in the log, if it can't be done.</summary>
    public static string? Decrypt(string toDecrypt, string keyToken) =>
        Try(keyToken, cipher =>
        {
            var bytes = Convert.FromBase64String(ForceBase64String(toDecrypt));
            return Encoding.UTF8.GetString(cipher.DecryptEcb(bytes, PaddingMode.PKCS7));
        });

    /// <summary>Drops what doesn't belong into Base64, and adds the end that may have been lost.</summary>
    public static string ForceBase64String(string data)
    {
        var kept = string.Concat(data.Where(c => char.IsAsciiLetterOrDigit(c) || c is '=' or '+' or '/'));
        return kept.PadRight((kept.Length + 3) / 4 * 4, '=');
    }

    public static bool IsBase64String(string data)
    {
        data = data.Trim();
        var letters = data.TrimEnd('=');
        return data.Length % 4 == 0
            && data.Length - letters.Length <= 3
            && letters.All(c => char.IsAsciiLetterOrDigit(c) || c is '+' or '/');
    }

    static string? Try(string key, Func<Aes, string> work)
    {
        try
        {
            using var cipher = Aes.Create();
            cipher.Key = Encoding.UTF8.GetBytes(key);
            return work(cipher);
        }
        catch (Exception e) when (e is CryptographicException or FormatException)
        {
            Log.Error(e.Message);
            return null;
        }
    }
}
