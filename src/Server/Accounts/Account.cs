using Google.Protobuf;
using OvrinCommon;
using Protocol;

namespace Server.Accounts;

/// <summary>
/// One account. Whoever reads or changes it holds its lock. What a request changes stays only if the request succeeds; so a
/// handler may change first and refuse later.
/// </summary>
sealed class Account
{
    byte[] saved;

    public Account(StoredAccount record, byte[] saved) => (Record, LastReply, this.saved) = (record, record.LastReply, saved);

    public Lock Lock { get; } = new();

    public StoredAccount Record { get; private set; }

    /// <summary>The account with its heroes, as the login sends it.</summary>
    public User User => Record.User;

    /// <summary>The hero that the player has chosen; null before he has any.</summary>
    public Hero? Hero => User.HeroList.FirstOrDefault(h => h.HeroIdx == User.ActiveHeroIdx);

    public long Index => User.UserIdx;

    /// <summary>Its player has had it deleted.</summary>
    public bool IsGone { get; set; }

    /// <summary>What the player was told last; on the disk only together with what the request has changed.</summary>
    public StoredReply? LastReply { get; set; }

    public bool HasChanged => !Record.ToByteArray().AsSpan().SequenceEqual(saved);

    /// <summary>The account as it was written last: a copy.</summary>
    public StoredAccount Saved => Wire.Parse<StoredAccount>(saved);

    /// <summary>Takes back what has changed since then.</summary>
    public void Restore() => Record = Saved;

    public void Write(Action<byte[]> write)
    {
        Record.LastReply = LastReply;
        var bytes = Record.ToByteArray();
        write(bytes);
        saved = bytes;
    }
}
