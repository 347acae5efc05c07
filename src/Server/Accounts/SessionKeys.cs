using System.Security.Cryptography;
using System.Text;
using Engine.Device;
using Game.Net;
using Google.Protobuf;

namespace Server.Accounts;

/// <summary>
/// Works out the key and IV of each session from its id, so that a session outlives this program, and the player of one
/// that is over can still be told so.
/// </summary>
sealed class SessionKeys
{
    readonly byte[] secret;

    /// <param name="file">Holds the secret; made when it is missing.</param>
    public SessionKeys(string file)
    {
        if (!File.Exists(file))
            AtomicFile.Write(file, RandomNumberGenerator.GetBytes(32), isPrivate: true);
        secret = File.ReadAllBytes(file);
    }

    public static string NewSession() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    public (ByteString Key, ByteString Iv) Of(string sessionId)
    {
        var both = HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(sessionId));
        return (ByteString.CopyFrom(both, 0, CEncrypter.KeySize), ByteString.CopyFrom(both, CEncrypter.KeySize, CEncrypter.KeySize));
    }
}
