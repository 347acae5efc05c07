using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using OvrinCommon;
using Protocol;
using Server.Storage;

namespace Server.Accounts;

/// <summary>All accounts. Whatever a transaction changes of one that it has found here is saved with it.</summary>
sealed class AccountStore : IChanges
{
    /// <summary>So many accounts stay in memory between requests.</summary>
    const int MostLoaded = 1000;

    readonly Store store;
    readonly Database database;
    readonly Dictionary<long, Account> loaded = [];
    readonly HashSet<Account> open = [];
    readonly List<(Account Account, byte[] Bytes, StoredReplies Replies)> changed = [];
    readonly ArrayBufferWriter<byte> written = new();
    (Account Account, StoredReplies Replies)? answered;
    long lastIndex, savedIndex;

    public AccountStore(Store store, Database database)
    {
        this.store = store;
        this.database = database;
        database.Run("""
            CREATE TABLE IF NOT EXISTS accounts (
                idx INTEGER PRIMARY KEY, checksum INTEGER NOT NULL, record BLOB NOT NULL, replies BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS heroes (idx INTEGER PRIMARY KEY, account INTEGER NOT NULL, name TEXT NOT NULL);
            CREATE INDEX IF NOT EXISTS heroes_by_name ON heroes (name);
            CREATE INDEX IF NOT EXISTS heroes_of_account ON heroes (account);
            CREATE TABLE IF NOT EXISTS sign_ins (id TEXT PRIMARY KEY, account INTEGER NOT NULL);
            CREATE INDEX IF NOT EXISTS sign_ins_of_account ON sign_ins (account);
            CREATE TABLE IF NOT EXISTS last_index (one INTEGER PRIMARY KEY, idx INTEGER NOT NULL)
            """);
        lastIndex = savedIndex = (long?)database.Value("SELECT idx FROM last_index") ?? 0;
    }

    /// <summary>
    /// A number that nothing else has: accounts, heroes, items, guilds and all the rest are told apart by one count.
    /// </summary>
    public long NextIndex() => store.Run(() => ++lastIndex);

    /// <summary>No index up to this one will be given out.</summary>
    public void Reserve(long index) => store.Run(() => lastIndex = Math.Max(lastIndex, index));

    /// <exception cref="DamagedException"/>
    public Account? Find(long index) => store.Run(() =>
    {
        if ((loaded.GetValueOrDefault(index) ?? Load(index)) is not { } account)
            return null;
        open.Add(account);
        return account.IsGone ? null : account;
    });

    /// <summary>Finds an account by what the client keeps of a sign-in: all that proves who a guest is.</summary>
    public Account? FindByPlatformId(string id) => FindBy(
        account => account.Record.PlatformIds.Values.Contains(id), "SELECT account FROM sign_ins WHERE id = $1", id);

    public Account? FindByHero(long heroIdx) => FindBy(
        account => account.HeroOf(heroIdx) != null, "SELECT account FROM heroes WHERE idx = $1", heroIdx);

    /// <summary>Whoever goes by that name, in large letters or small ones.</summary>
    public Hero? FindHero(string name) => store.Run(() =>
    {
        var owner = FindBy(
            account => Named(account) != null, "SELECT account FROM heroes WHERE name = $1", Plain(name));
        return owner == null ? null : Named(owner);

        Hero? Named(Account account) =>
            account.User.HeroList.FirstOrDefault(hero => Plain(hero.Nickname) == Plain(name));
    });

    /// <summary>The indexes of the heroes that were made last, the newest first.</summary>
    public List<long> NewestHeroes(int count) => store.Run(() =>
        database.Rows("SELECT idx FROM heroes ORDER BY idx DESC LIMIT $1", row => row.GetInt64(0), count));

    /// <summary>
    /// The sign-in and the chosen hero of the only account with heroes that
    /// belongs to a person; null if there are several, or none.
    /// </summary>
    public (string Id, Hero Hero)? OnlyPlayer() => store.Run<(string, Hero)?>(() =>
    {
        var ids = database.Rows(
            "SELECT id FROM sign_ins WHERE account IN (SELECT account FROM heroes) LIMIT 2", row => row.GetString(0));
        return ids is [var id] && FindByPlatformId(id)?.Hero is { } hero ? (id, hero.Clone()) : null;
    });

    /// <summary>The chosen hero of an account, by its session; null if that is over. The hero is a copy.</summary>
    public Hero? HeroIn(long index, string sessionId) => store.Run(() =>
    {
        var account = Find(index);
        return sessionId != "" && account?.User.SessionId == sessionId ? account.Hero?.Clone() : null;
    });

    /// <summary>A copy of an account's chosen hero.</summary>
    public Hero? HeroOf(long index) => store.Run(() => Find(index)?.Hero?.Clone());

    /// <summary>Makes an account without heroes, reached by the platform of that code.</summary>
    public Account Create(int platformCode, string country = "") => store.Run(() => Add(new()
    {
        User = new() { UserIdx = NextIndex() },
        PlatformIds = { [platformCode] = RandomNumberGenerator.GetHexString(32, lowercase: true) },
        Country = country,
    }));

    public Account Add(StoredAccount record) => store.Run(() =>
    {
        var account = new Account(record, []);
        loaded.Add(account.Index, account);
        open.Add(account);
        return account;
    });

    /// <summary>Deletes an account for good.</summary>
    public void Delete(Account account) => store.Run(() =>
    {
        open.Add(account);
        account.IsGone = true;
        store.States.Forget(account.Index);
        foreach (var hero in account.User.HeroList)
            store.States.Forget(hero.HeroIdx);
    });

    /// <summary>
    /// What this transaction answers the account's player. It is written along with whatever has changed.
    /// </summary>
    public void Answer(Account account, StoredReplies replies)
    {
        open.Add(account);
        answered = (account, replies);
    }

    static string Plain(string name) => name.ToUpperInvariant();

    Account? FindBy(Func<Account, bool> fits, string sql, object value) => store.Run(() =>
        open.FirstOrDefault(account => !account.IsGone && fits(account))
        ?? (database.Value(sql, value) is long index && Find(index) is { } filed && fits(filed) ? filed : null));

    /// <summary>Whether all accounts that a file holds can be read.</summary>
    public static bool IsSound(Database database)
    {
        try
        {
            Read(database, "SELECT idx, checksum, record, replies FROM accounts");
            return true;
        }
        catch (Exception e) when (Mishaps.IsDamage(e))
        {
            return false;
        }
    }

    Account? Load(long index)
    {
        try
        {
            var found = Read(database, "SELECT idx, checksum, record, replies FROM accounts WHERE idx = $1", index);
            return found is [var account] ? loaded[index] = account : null;
        }
        catch (Exception e) when (Mishaps.IsDamage(e)
            && database.Value("SELECT id FROM sign_ins WHERE account = $1", index) == null)
        {
            Log.Warning($"Account {index} is damaged. Nobody signs in to it: the next start makes that player anew.");
            Drop(index);
            return null;
        }
    }

    void Drop(long index)
    {
        database.Run("DELETE FROM heroes WHERE account = $1", index);
        try
        {
            database.Run("DELETE FROM accounts WHERE idx = $1", index);
        }
        catch (Exception e) when (Mishaps.IsDamage(e))
        {
            // It stays, and nothing leads to it.
        }
    }

    /// <exception cref="DamagedException"/>
    static List<Account> Read(Database database, string sql, params ReadOnlySpan<object> values) =>
        database.Rows(sql, Read, values);

    static Account Read(SqliteDataReader row)
    {
        var index = row.GetInt64(0);
        var bytes = row.GetFieldValue<byte[]>(2);
        if (row.GetInt64(1) != Checksum(bytes))
            throw new DamagedException($"Account {index} is damaged, and left as it is in {Store.FileName}. "
                + "The next start goes back to a copy, if that is sound.");
        var account = new Account(Wire.Parse<StoredAccount>(bytes), bytes)
        {
            Replies = Wire.Parse<StoredReplies>(row.GetFieldValue<byte[]>(3)),
        };
        account.Entries = EntriesOf(account);
        return account;
    }

    static long Checksum(ReadOnlySpan<byte> bytes)
    {
        var sum = (uint)bytes.Length;
        foreach (var word in MemoryMarshal.Cast<byte, ulong>(bytes))
            sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in bytes[(bytes.Length / sizeof(ulong) * sizeof(ulong))..])
            sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }

    static string EntriesOf(Account account)
    {
        if (account.IsGone)
            return "";
        var heroes = account.User.HeroList.Select(hero => $"{hero.HeroIdx} {hero.Nickname}");
        return string.Join('\n', heroes.Concat(account.Record.PlatformIds.Values));
    }

    bool IChanges.Collect()
    {
        var hasChanged = lastIndex != savedIndex;
        foreach (var account in open)
        {
            written.ResetWrittenCount();
            account.Record.WriteTo(written); // spares a pass over all of it for its size
            var differs = account.IsGone || !written.WrittenSpan.SequenceEqual(account.Bytes);
            var bytes = differs ? written.WrittenSpan.ToArray() : account.Bytes;
            if (answered is var (asker, replies) && asker == account)
                changed.Add((account, bytes, replies));
            else if (differs)
                changed.Add((account, bytes, account.Replies));
            hasChanged |= differs;
        }
        return hasChanged;
    }

    void IChanges.Write()
    {
        if (lastIndex != savedIndex)
            database.Run("INSERT OR REPLACE INTO last_index VALUES (1, $1)", lastIndex);
        foreach (var (account, bytes, replies) in changed)
        {
            if (account.IsGone)
                database.Run("DELETE FROM accounts WHERE idx = $1", account.Index);
            else
                database.Run("""
                    INSERT INTO accounts VALUES ($1, $2, $3, $4)
                    ON CONFLICT DO UPDATE SET checksum = $2, record = $3, replies = $4
                    """, account.Index, Checksum(bytes), bytes, replies.ToByteArray());
            if (account.Entries != EntriesOf(account))
                WriteEntries(account);
        }
    }

    void WriteEntries(Account account)
    {
        database.Run("DELETE FROM heroes WHERE account = $1", account.Index);
        database.Run("DELETE FROM sign_ins WHERE account = $1", account.Index);
        if (account.IsGone)
            return;
        foreach (var hero in account.User.HeroList)
            database.Run("INSERT INTO heroes VALUES ($1, $2, $3)", hero.HeroIdx, account.Index, Plain(hero.Nickname));
        foreach (var id in account.Record.PlatformIds.Values)
            database.Run("INSERT INTO sign_ins VALUES ($1, $2)", id, account.Index);
    }

    void IChanges.End(bool isKept)
    {
        if (isKept)
            foreach (var (account, bytes, replies) in changed)
            {
                account.Bytes = bytes;
                account.Replies = replies;
                account.Entries = EntriesOf(account);
            }
        foreach (var account in open)
        {
            var isThere = isKept ? !account.IsGone : account.Bytes.Length > 0;
            if (!isThere)
                loaded.Remove(account.Index);
            else if (!isKept)
                account.Restore();
        }
        lastIndex = savedIndex = isKept ? lastIndex : savedIndex;
        answered = null;
        changed.Clear();
        open.Clear();
        if (loaded.Count > MostLoaded)
            loaded.Clear();
    }
}
