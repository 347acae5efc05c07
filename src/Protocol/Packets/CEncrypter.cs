using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using OvrinProtocol;

namespace Protocol.Packets;

/// <summary>
/// The cipher of web messages: AES-128 in CBC mode. The key and IV that the server hands out at login serve for the whole
/// session; without them, each message brings a pair of its own in front. Either way they are masked.
/// </summary>
public static class CEncrypter
{
    public const int KeySize = 16;

    /// <summary>Encrypts the envelope's data and answers the whole envelope as the text that travels.</summary>
    public static byte[] Serialize(OvrinWebRequest Request, ByteString? key, ByteString? IV)
    {
        Request.Data = Encrypt(Request.Data, key, IV);
        return Encoding.UTF8.GetBytes(Convert.ToBase64String(Request.ToByteArray()));
    }

    /// <summary>The envelope of a reply, its data in the clear.</summary>
    public static OvrinWebResponse Deserialize(string strResponse, ByteString? key, ByteString? IV)
    {
        var response = Wire.Parse<OvrinWebResponse>(Convert.FromBase64String(strResponse));
        response.Data = Decrypt(response.Data, key, IV);
        return response;
    }

    public static ByteString Encrypt(ByteString data, ByteString? key, ByteString? IV)
    {
        if (key == null || IV == null)
            return EncryptAlone(data.Span);
        using var aes = Cipher(Mask(key.Span));
        return UnsafeByteOperations.UnsafeWrap(aes.EncryptCbc(data.Span, Mask(IV.Span)));
    }

    public static ByteString Decrypt(ByteString data, ByteString? key, ByteString? IV)
    {
        var cipher = data.Span;
        if (key == null || IV == null)
        {
            if (cipher.Length < 2 * KeySize)
                throw new CryptographicException("the key is missing in front of the message");
            return Decrypt(cipher[(2 * KeySize)..], cipher[..KeySize], cipher[KeySize..(2 * KeySize)]);
        }
        return Decrypt(cipher, key.Span, IV.Span);
    }

    static ByteString EncryptAlone(ReadOnlySpan<byte> data)
    {
        var key = RandomNumberGenerator.GetBytes(KeySize);
        var iv = RandomNumberGenerator.GetBytes(KeySize);
        using var aes = Cipher(key);
        return UnsafeByteOperations.UnsafeWrap((byte[])[.. Mask(key), .. Mask(iv), .. aes.EncryptCbc(data, iv)]);
    }

    static ByteString Decrypt(ReadOnlySpan<byte> cipher, ReadOnlySpan<byte> key, ReadOnlySpan<byte> iv)
    {
        using var aes = Cipher(Mask(key));
        return UnsafeByteOperations.UnsafeWrap(aes.DecryptCbc(cipher, Mask(iv)));
    }

    static Aes Cipher(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }

    static byte[] Mask(ReadOnlySpan<byte> value)
    {
        var masked = value.ToArray();
        for (var i = 0; i < masked.Length; i++)
            masked[i] ^= NetworkSettings.Current.MaskBytes[i];
        return masked;
    }

    /// <summary>
    /// Messages that go with a key of their own even while there is a session: the server may not know it yet, or no
    /// more.
    /// </summary>
    public static bool BringsItsKey(MsgID id) => id is
        MsgID.MsgFindPlatformId or MsgID.MsgCreateAccount or MsgID.MsgLogin or MsgID.MsgCancelLeaveGame or
        MsgID.MsgTutorialClearList or MsgID.MsgRetry or MsgID.MsgClientErrorTxt;
}
