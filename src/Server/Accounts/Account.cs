using OvrinCommon;
using Protocol;

namespace Server.Accounts;

/// <summary>
/// One account. What a request changes of it stays only if the request
/// succeeds; so a handler may change first and refuse later.
/// </summary>
sealed class Account(StoredAccount record, byte[] bytes)
{
    StoredAccount? saved;

    public StoredAccount Record { get; private set; } = record;

    /// <summary>The account with its heroes, as the login sends it.</summary>
    public User User => Record.User;

    /// <summary>The hero that the player has chosen; null before he has any.</summary>
    public Hero? Hero => HeroOf(User.ActiveHeroIdx);

    public long Index { get; } = record.User.UserIdx;

    /// <summary>Whether nobody signs in to it: the server plays it.</summary>
    public bool IsMadeUp => Record.IsMadeUp;

    /// <summary>Whether its player has had it deleted.</summary>
    public bool IsGone { get; set; }

    /// <summary>What the player was told last; on the disk only together with what a request has changed.</summary>
    public StoredReplies Replies { get; set; } = new();

    /// <summary>The account as it was before this transaction. Not to be changed.</summary>
    public StoredAccount Saved => saved ??= Wire.Parse<StoredAccount>(Bytes);

    /// <summary>What the file holds of it; nothing while it is new.</summary>
    internal byte[] Bytes
    {
        get;
        set
        {
            if (value != field)
                saved = null;
            field = value;
        }
    } = bytes;

    /// <summary>The heroes and sign-ins by which the file finds it.</summary>
    internal string Entries { get; set; } = "";

    public Hero? HeroOf(long heroIdx) => User.HeroList.FirstOrDefault(hero => hero.HeroIdx == heroIdx);

    internal void Restore()
    {
        Record = Wire.Parse<StoredAccount>(Bytes);
        IsGone = false;
    }
}
