using System.Collections.Concurrent;
using System.Security.Cryptography;
using Engine.Core;
using Engine.Device;
using Google.Protobuf;
using OvrinCommon;
using Protocol;

namespace Server.Accounts;

/// <summary>All accounts, each in a file of its own that only the owner of this server can read.</summary>
sealed class AccountStore
{
    const string Ending = ".account";

    readonly string folder;
    readonly ConcurrentDictionary<long, Account> all = [];
    readonly ConcurrentDictionary<string, Account> byPlatformId = [];
    readonly ConcurrentDictionary<string, long> ownersOfNames = new(StringComparer.OrdinalIgnoreCase);
    long lastIndex;

    public AccountStore(string folder)
    {
        this.folder = Directory.CreateDirectory(folder).FullName;
        foreach (var file in Directory.EnumerateFiles(folder, "*" + Ending))
            Load(file);
    }

    /// <summary>
    /// A number that no other thing of any account has: heroes, items and all the rest are told apart by one count. It
    /// counts as given once the account that got it is saved.
    /// </summary>
    public long NextIndex() => Interlocked.Increment(ref lastIndex);

    public Account? Find(long index) => all.GetValueOrDefault(index);

    /// <summary>By what the client keeps of a sign-in. For a guest it is all that proves who he is.</summary>
    public Account? FindByPlatformId(string id) => byPlatformId.GetValueOrDefault(id);

    /// <summary>Gives a name to a hero of this account, unless somebody goes by it already.</summary>
    public bool TakeName(string name, Account account) => ownersOfNames.GetOrAdd(name, account.Index) == account.Index &&
        !account.User.HeroList.Any(h => h.Nickname.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The chosen hero of an account, by its session; null if that is over. The hero is a copy.</summary>
    public Hero? HeroIn(long index, string sessionId) => HeroOf(index, account => sessionId != "" && account.User.SessionId == sessionId);

    /// <summary>A copy of the chosen hero.</summary>
    public Hero? HeroOf(long index) => HeroOf(index, static _ => true);

    Hero? HeroOf(long index, Func<Account, bool> fits)
    {
        if (Find(index) is not { } account)
            return null;
        lock (account.Lock)
            return fits(account) ? account.Hero?.Clone() : null;
    }

    /// <summary>An account without heroes, reached by the platform of that code.</summary>
    public Account Create(int platformCode)
    {
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        var account = new Account(new() { User = new User { UserIdx = NextIndex() }, PlatformIds = { [platformCode] = id } }, []);
        Save(account);
        return account;
    }

    /// <summary>Writes what has changed. When it returns, that survives whatever happens to this program.</summary>
    public void Save(Account account)
    {
        if (account.IsGone || !account.HasChanged)
            return;
        account.Record.LastIndex = Interlocked.Read(ref lastIndex);
        account.Write(bytes => AtomicFile.Write(FileOf(account), bytes, isPrivate: true));
        Enter(account);
    }

    /// <summary>There is no way back.</summary>
    public void Delete(Account account)
    {
        account.IsGone = true;
        File.Delete(FileOf(account));
        all.TryRemove(account.Index, out _);
        foreach (var id in account.Record.PlatformIds.Values)
            byPlatformId.TryRemove(id, out _);
        foreach (var hero in account.User.HeroList)
            ownersOfNames.TryRemove(hero.Nickname, out _);
    }

    string FileOf(Account account) => Path.Combine(folder, account.Index + Ending);

    void Load(string file)
    {
        try
        {
            var bytes = File.ReadAllBytes(file);
            var record = Wire.Parse<StoredAccount>(bytes);
            if (record.User == null)
                throw new InvalidDataException("there is no account in it");
            lastIndex = Math.Max(lastIndex, record.LastIndex);
            Enter(new(record, bytes));
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidDataException)
        {
            File.Move(file, file + ".broken", overwrite: true);
            Log.Error($"{file} is damaged and was put aside as {file}.broken: {e.Message}");
        }
    }

    void Enter(Account account)
    {
        all[account.Index] = account;
        foreach (var id in account.Record.PlatformIds.Values)
            byPlatformId[id] = account;
        foreach (var hero in account.User.HeroList)
            ownersOfNames[hero.Nickname] = account.Index;
    }
}
