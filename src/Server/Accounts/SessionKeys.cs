using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Protocol.Packets;
using Server.Storage;

namespace Server.Accounts;

/// <summary>
/// Works out the key and IV of each session from its id, so that a session outlives this program, and the player of one
/// that is over can still be told so.
/// </summary>
sealed class SessionKeys
{
    const int Size = 32;

    readonly byte[] secret;

    /// <param name="file">Holds the secret; made when it is missing.</param>
    public SessionKeys(string file)
    {
        if (File.Exists(file) && new FileInfo(file).Length != Size)
        {
            var aside = KeptFiles.FreeName(file + ".broken");
            File.Move(file, aside);
            Log.Error($"{file} is damaged, and was put aside as {aside}. Players have to sign in again.");
        }
        if (!File.Exists(file))
            AtomicFile.Write(file, RandomNumberGenerator.GetBytes(Size), isPrivate: true);
        secret = File.ReadAllBytes(file);
    }

    public static string NewSession() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    public (ByteString Key, ByteString Iv) Of(string sessionId)
    {
        var both = HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(sessionId));
        var key = ByteString.CopyFrom(both, 0, CEncrypter.KeySize);
        var iv = ByteString.CopyFrom(both, CEncrypter.KeySize, CEncrypter.KeySize);
        return (key, iv);
    }
}
