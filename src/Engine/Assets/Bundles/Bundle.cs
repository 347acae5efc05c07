using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Engine.Assets;

/// <summary>
/// Content files in one archive, to be sent over a network. What a bundle holds is told by its hash, which depends on the
/// names and bytes of the files alone.
/// </summary>
public static class Bundle
{
    /// <summary>Of an archive, and of all that is in it. Nothing larger is fetched or unpacked.</summary>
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

    /// <summary>Throws <see cref="InvalidDataException"/> for anything but a whole archive.</summary>
    public static Dictionary<string, byte[]> Unpack(byte[] archive, int most = MostBytes)
    {
        var files = new Dictionary<string, byte[]>();
        var piece = new byte[Piece];
        using var zip = new ZipArchive(new MemoryStream(archive));
        foreach (var entry in zip.Entries)
        {
            var bytes = new MemoryStream();
            using var from = entry.Open();
            // What the archive says of its lengths proves nothing.
            for (int count; (count = from.Read(piece)) > 0; most -= count)
                bytes.Write(piece, 0, count <= most ? count : throw new InvalidDataException("the archive holds more than any bundle"));
            files[entry.FullName] = bytes.ToArray();
        }
        return files;
    }

    /// <summary>128 bits as 32 hexadecimal digits.</summary>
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
