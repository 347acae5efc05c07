using System.Text.Json;

namespace Game.App;

/// <summary>Files outside the content.</summary>
public static class UtilFile
{
    const int Step = 1024;

    static readonly string[] units = ["Bytes", "KB", "MB", "GB", "TB"];
    static readonly JsonSerializerOptions plain = new() { IncludeFields = true }, pretty = new(plain) { WriteIndented = true };

    /// <summary>Reads an object from a file; null if that can't be read or understood.</summary>
    public static T? LoadJsonToObject<T>(string loadPath) where T : class
    {
        try
        {
            var loaded = JsonSerializer.Deserialize<T>(File.ReadAllBytes(loadPath), plain);
            if (loaded == null)
                VezLogManager.Error("UtilFile.LoadObject( {0} ) - failed read json data", loadPath);
            return loaded;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    /// <summary>Writes an object to a file. Where it throws, the file is as it was.</summary>
    public static void SaveObjectToJson<T>(T saveObject, string savePath, bool prettyPrint) =>
        AtomicFile.Write(savePath, JsonSerializer.SerializeToUtf8Bytes(saveObject, prettyPrint ? pretty : plain));

    /// <summary>The size of a file for people to read, such as "1.5 KB".</summary>
    public static string FileLengthToString(long fileLength)
    {
        var size = (double)fileLength;
        var unit = 0;
        for (; size >= Step && unit < units.Length - 1; unit++)
            size /= Step;
        return $"{size:0.##} {units[unit]}";
    }
}
