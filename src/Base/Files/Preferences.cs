using System.Globalization;
using System.Text.Json;

namespace Base;

/// <summary>
/// Small values that outlive the program, by key, in one file that only its owner can read. Changes reach the disk with
/// <see cref="Save"/>. Several games can share the file: each leaves alone what it hasn't changed itself.
/// </summary>
public static class Preferences
{
    const string Spare = ".spare";

    static Dictionary<string, string> values = [];

    // The values as this program has read or written them last. Where they differ, it has changed them since.
    static Dictionary<string, string> kept = [];

    static string? file;
    static bool isFailing;

    /// <summary>
    /// The values don't reach the disk. Raised once, and again only after a <see cref="Save"/> that worked.
    /// </summary>
    public static event Action? SavingFailed;

    /// <summary>
    /// Takes up the values of a file. One that can't be understood is put aside, and its spare copy counts; without
    /// that, losing the options is better than not starting.
    /// </summary>
    /// <param name="lasting">The keys of values that nothing else brings back. They outlive the file: who deletes it
    /// wants other options.</param>
    /// <exception cref="UnauthorizedAccessException">It belongs to somebody else, and would be lost with the next
    /// <see cref="Save"/>.</exception>
    public static void Open(string path, params string[] lasting)
    {
        values = Read(path, orSpare: true)
            ?? Read(path + Spare, orSpare: false)?.Where(value => lasting.Contains(value.Key)).ToDictionary()
            ?? [];
        kept = new(values);
        file = path;
        isFailing = false;
    }

    /// <summary>
    /// Hears of what other games of the same player have saved since. What has been changed here stays.
    /// </summary>
    public static void Refresh()
    {
        if (file != null && Read(file, orSpare: true) is { } there)
        {
            values = Join(there);
            kept = there;
        }
    }

    /// <summary>
    /// Puts what has been changed here into what lies on the disk by now, where other games may have saved, too.
    /// </summary>
    static Dictionary<string, string> Join(Dictionary<string, string> there)
    {
        var joined = new Dictionary<string, string>(there);
        foreach (var key in kept.Keys.Except(values.Keys))
            joined.Remove(key);
        foreach (var (key, value) in values)
            if (value != kept.GetValueOrDefault(key))
                joined[key] = value;
        return joined;
    }

    static Dictionary<string, string>? Read(string path, bool orSpare)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(path));
        }
        catch (JsonException e)
        {
            File.Move(path, path + ".broken", overwrite: true);
            var spare = orSpare ? Read(path + Spare, orSpare: false) : null;
            Log.Warning($"{path} is damaged ({e.Message}); it is kept as {path}.broken, and " +
                (spare == null ? "its values are lost" : "its spare copy is taken"));
            if (spare != null)
                File.Move(path + Spare, path); // needs no room on the disk
            return spare;
        }
    }

    /// <summary>
    /// Writes the changes to the disk. Where that is full or locked, the file stays as it was, the values hold, and the
    /// next call tries again.
    /// </summary>
    public static void Save()
    {
        if (file == null)
            return;
        try
        {
            var there = Read(file, orSpare: true);
            var bytes = JsonSerializer.SerializeToUtf8Bytes(there != null ? Join(there) : values);
            AtomicFile.Write(file, bytes, isPrivate: true);
            AtomicFile.Write(file + Spare, bytes, isPrivate: true);
            kept = new(values);
            isFailing = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (isFailing)
                return;
            isFailing = true;
            Log.Warning($"{file} can't be written: {e.Message}");
            SavingFailed?.Invoke();
        }
    }

    /// <summary>Whether any value has this in it.</summary>
    public static bool Mention(string text) =>
        values.Values.Any(value => value.Contains(text, StringComparison.Ordinal));

    public static bool Has(string key) => values.ContainsKey(key);

    public static void Remove(string key) => values.Remove(key);

    public static string GetText(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public static int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetText(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(GetText(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    /// <summary>A value that is kept as "True" or "False".</summary>
    public static bool GetBool(string key, bool otherwise = false) =>
        bool.TryParse(GetText(key), out var value) ? value : otherwise;

    public static void Set(string key, string value) => values[key] = value;

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, bool value) => Set(key, value.ToString());
}
