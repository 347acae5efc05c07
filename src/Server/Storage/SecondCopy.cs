using Microsoft.Data.Sqlite;
using Server.Accounts;
using static SQLitePCL.raw;

namespace Server.Storage;

/// <summary>
/// A second copy of the store, which lies beside it and is a few minutes old at most. When
/// the server starts and finds the store damaged, the copy takes its place.
/// </summary>
sealed class SecondCopy : IDisposable
{
    /// <summary>What the game is told when nothing was left to go back to.</summary>
    public const string Never = "never";

    const string Ending = ".copy", Unfinished = ".new", Broken = ".broken";
    static readonly TimeSpan often = TimeSpan.FromMinutes(5);

    readonly Store store;
    readonly string copy;
    readonly Timer timer;
    long copied = -1;
    bool isFailing;

    /// <summary>
    /// From now on there is one. The last is made when this ends, so that a store that only lies there loses nothing.
    /// </summary>
    public SecondCopy(Store store, string folder)
    {
        this.store = store;
        copy = Path.Combine(folder, Store.FileName + Ending);
        timer = new(_ => Renew(), null, File.Exists(copy) ? often : TimeSpan.Zero, often);
    }

    public void Dispose()
    {
        timer.DisposeAsync().AsTask().Wait(); // for one that is just being made
        Renew();
    }

    void Renew()
    {
        try
        {
            var changes = store.Run(() => store.Database.Changes);
            if (changes == copied)
                return;
            Make();
            copied = changes;
            isFailing = false;
        }
        catch (Exception e) when (Mishaps.Explain(e) is { } words)
        {
            if (!isFailing)
                Log.Warning($"There is no new copy of {Store.FileName}. {words}");
            isFailing = true;
        }
    }

    /// <summary>Makes the copy. That takes its name only when it is whole, sound and on the disk.</summary>
    void Make()
    {
        var draft = copy + Unfinished;
        File.Delete(draft);
        try
        {
            store.Run(() => store.Database.CopyTo(draft));
            if (Look(draft, isThorough: true) == null)
                throw new DamagedException($"{Store.FileName} is damaged. The next start goes back to its copy.");
            using (var whole = File.OpenWrite(draft))
                whole.Flush(flushToDisk: true);
            File.Move(draft, copy, overwrite: true);
        }
        finally
        {
            File.Delete(draft); // where the disk is full, it needs the room
        }
    }

    /// <summary>
    /// Before the store is opened: if it is damaged, missing, or has lost what its copy still has, that takes its
    /// place. The damaged one is kept under another ending, and so is a copy that is all there is and can't be read.
    /// </summary>
    /// <returns>When the copy was made, <see cref="Never"/> if a new world
    /// begins in place of both, or null if the store stays.</returns>
    public static string? GoBack(string folder)
    {
        var file = Path.Combine(folder, Store.FileName);
        var copy = file + Ending;
        if (!File.Exists(copy)
            || (File.Exists(file) && Look(file, isThorough: true) >= (Look(copy, isThorough: false) ?? 0)))
            return null;
        if (Look(copy, isThorough: true) == null)
        {
            if (File.Exists(file))
            {
                Log.Error($"{file} is damaged, and so is its copy.");
                return null;
            }
            var rest = KeptFiles.FreeName(copy + Broken);
            File.Move(copy, rest);
            Log.Error($"{file} is gone, and its copy is damaged: a new world begins. The copy is kept as {rest}.");
            return Never;
        }
        var time = File.GetLastWriteTime(copy);
        var aside = KeptFiles.FreeName(file + Broken);
        foreach (var part in (ReadOnlySpan<string>)["", "-wal"]) // which would be taken for that of the copy
            if (File.Exists(file + part))
                File.Move(file + part, aside + part);
        File.Move(copy, file); // needs no room on the disk
        Log.Error($"{file} was damaged, and is kept as {aside}. Its copy of {time:yyyy-MM-dd HH:mm} has taken its place.");
        return $"{time:s}";
    }

    /// <summary>The last index that a store has given out; null if it is damaged.</summary>
    /// <param name="isThorough">Reads all that people have in it.</param>
    static long? Look(string file, bool isThorough)
    {
        try
        {
            using var database = new Database(file,
                isReadOnly: !file.EndsWith(Store.FileName, StringComparison.Ordinal));
            var isSound = !isThorough
                || database.Value("PRAGMA integrity_check(1)") is "ok"
                && AccountStore.IsSound(database)
                && States.IsSound(database);
            return isSound ? (long?)database.Value("SELECT idx FROM last_index") ?? 0 : null;
        }
        // The latter: a table is missing.
        catch (SqliteException e) when (Mishaps.IsDamage(e) || e.SqliteErrorCode == SQLITE_ERROR)
        {
            return null;
        }
    }
}
