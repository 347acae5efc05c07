using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Engine.Assets;

/// <summary>
/// Content files in one archive, to be sent over a network. What a bundle holds is told by its hash, which depends on
/// the names and bytes of the files alone.
/// </summary>
public static class Bundle
{
    /// <summary>How large an archive can be, and all that is in it. Nothing larger is fetched or unpacked.</summary>
    public const int MostBytes = 512 << 20;

    const int HashBytes = 16, Piece = 1 << 16;

    public static byte[] Pack(IReadOnlyDictionary<string, byte[]> files)
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, bytes) in files.OrderBy(f => f.Key, StringComparer.Ordinal))
            {
                var entry = zip.CreateEntry(name);
                entry.LastWriteTime = new(1980, 1, 1, 0, 0, 0, default); // the same files make the same archive
                using var into = entry.Open();
                into.Write(bytes);
            }
        return archive.ToArray();
    }

    /// <summary>The files of an archive, by their names.</summary>
    /// <exception cref="InvalidDataException">It isn't a whole archive, or holds too much.</exception>
    public static Dictionary<string, byte[]> Unpack(byte[] archive, int most = MostBytes)
    {
        var files = new Dictionary<string, byte[]>();
        var piece = new byte[Piece];
        using var zip = new ZipArchive(new MemoryStream(archive));
        foreach (var entry in zip.Entries)
        {
            var bytes = new MemoryStream();
            using var from = entry.Open();
            while (from.Read(piece) is > 0 and var count)
            {
                most -= count; // what the archive says of its lengths proves nothing
                if (most < 0)
                    throw new InvalidDataException("the archive holds more than any bundle");
                bytes.Write(piece, 0, count);
            }
            files[entry.FullName] = bytes.ToArray();
        }
        return files;
    }

    /// <summary>The hash of a bundle: 128 bits as 32 hexadecimal digits.</summary>
    public static string Hash(IReadOnlyDictionary<string, byte[]> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (name, bytes) in files.OrderBy(f => f.Key, StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{name}\n{bytes.Length}\n"));
            hash.AppendData(bytes);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, HashBytes));
    }

    public static bool IsHash(string text) => text.Length == 2 * HashBytes && text.All(char.IsAsciiHexDigitLower);
}
