using Google.Protobuf;
using Protocol;
using Server.Storage;

namespace Server.Accounts;

/// <summary>
/// Earlier versions kept each account in a file of its own. Those are taken over, and left beside the store under
/// another ending.
/// </summary>
static class AccountFiles
{
    const string Ending = ".account", Taken = ".taken", Broken = ".broken";

    public static void TakeOver(string folder, Store store)
    {
        if (!Directory.Exists(folder))
            return;
        var files = Directory.GetFiles(folder, "*" + Ending).Select(file => (Path: file, Record: Read(file))).ToList();
        store.Run(() =>
        {
            foreach (var file in Directory.GetFiles(folder)) // the index of a damaged one stays its own, too
                store.Accounts.Reserve(IndexOf(file));
            foreach (var record in files.Select(file => file.Record).OfType<StoredAccount>())
            {
                store.Accounts.Reserve(record.LastIndex);
                if (store.Accounts.Find(record.User.UserIdx) != null)
                    continue; // an earlier start got as far as this
                store.Accounts.Add(record).Replies.InSession = record.LastReply;
                record.LastIndex = 0;
                record.LastReply = null;
            }
        });
        foreach (var (file, record) in files)
        {
            File.Move(file, KeptFiles.FreeName(file + (record == null ? Broken : Taken)));
            if (record == null)
                Log.Error($"{file} is damaged, and was put aside with the ending {Broken}.");
        }
    }

    static long IndexOf(string file) => int.TryParse(Path.GetFileName(file).Split('.')[0], out var index) ? index : 0;

    /// <summary>
    /// Null if it is damaged. One that was cut short lacks the last index, which stands behind all that players own.
    /// </summary>
    static StoredAccount? Read(string file)
    {
        try
        {
            var record = Wire.Parse<StoredAccount>(File.ReadAllBytes(file));
            return record is { User: not null, PlatformIds.Count: > 0, LastIndex: > 0 }
                && record.User.UserIdx == IndexOf(file)
                ? record
                : null;
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }
    }
}
