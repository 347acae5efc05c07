using Server.Accounts;

namespace Server.Storage;

/// <summary>
/// All that the server keeps. It is read and changed in transactions, one at a time: whoever is in
/// one changes the objects that he is handed, of as many accounts as he likes, and either all of
/// that reaches the disk or none. No object may be kept beyond its transaction.
/// </summary>
sealed class Store : IDisposable
{
    public const string FileName = "store.sqlite";

    readonly Lock turn = new();
    readonly IChanges[] parts;
    readonly List<Action> afterwards = [];
    bool isClosed;

    public Store(string folder)
    {
        Database = new(Path.Combine(Directory.CreateDirectory(folder).FullName, FileName));
        Accounts = new(this, Database);
        States = new(this, Database);
        parts = [Accounts, States];
    }

    /// <summary>
    /// The file behind all of it. Families have no business with that: they keep <see cref="States"/>.
    /// </summary>
    public Database Database { get; }

    public AccountStore Accounts { get; }

    public States States { get; }

    public void Dispose()
    {
        lock (turn)
        {
            isClosed = true;
            Database.Dispose();
        }
    }

    /// <summary>One transaction; within another one, a part of that. What throws leaves nothing behind.</summary>
    public T Run<T>(Func<T> work)
    {
        if (turn.IsHeldByCurrentThread)
            return work();
        T result;
        Action[] due;
        lock (turn)
        {
            if (isClosed)
                throw new OperationCanceledException("the server has ended");
            var isKept = false;
            try
            {
                result = work();
                Commit();
                isKept = true;
                due = [.. afterwards];
            }
            finally
            {
                afterwards.Clear();
                foreach (var part in parts)
                    part.End(isKept);
            }
        }
        foreach (var action in due)
            action();
        return result;
    }

    /// <inheritdoc cref="Run{T}"/>
    public void Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>
    /// For what can't be taken back, like a word over a link: it happens once this transaction is on the disk.
    /// </summary>
    public void Afterwards(Action action) => Run(() => afterwards.Add(action));

    /// <summary>Takes back all that this transaction has changed so far, and goes on with it.</summary>
    public void TakeBack()
    {
        afterwards.Clear();
        foreach (var part in parts)
            part.End(isKept: false);
    }

    void Commit()
    {
        var hasChanged = false;
        foreach (var part in parts)
            hasChanged |= part.Collect();
        if (hasChanged)
            Database.Write(() => Array.ForEach(parts, part => part.Write()));
    }
}
