using Microsoft.Data.Sqlite;

namespace Server.Storage;

/// <summary>The SQLite file. Statements are constants with $1, $2, … for their values. One thread at a time.</summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];

    /// <summary>Makes the file if it is missing, for the owner of this server alone.</summary>
    public Database(string file, bool isReadOnly = false)
    {
        if (!isReadOnly)
            MakePrivate(file);
        connection = new(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            Mode = isReadOnly ? SqliteOpenMode.ReadOnly : SqliteOpenMode.ReadWriteCreate,
        }.ToString());
        try
        {
            connection.Open();
            if (!isReadOnly)
                Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    static void MakePrivate(string file)
    {
        if (!File.Exists(file) && !OperatingSystem.IsWindows())
            new FileStream(file, new FileStreamOptions
            {
                Mode = FileMode.CreateNew, Access = FileAccess.Write,
                UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite,
            }).Dispose();
    }

    /// <summary>Counts what has been written since this was opened.</summary>
    public long Changes => (long)Value("SELECT total_changes()")!;

    /// <summary>
    /// Writes all that it holds into a new file, as it is at this moment. That may not have reached the disk yet.
    /// </summary>
    public void CopyTo(string file)
    {
        MakePrivate(file);
        Run("VACUUM INTO $1", file);
    }

    public void Dispose()
    {
        foreach (var command in prepared.Values)
            command.Dispose();
        prepared.Clear();
        connection.Dispose();
    }

    public void Run(string sql, params ReadOnlySpan<object> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>The first value of the first row; null without a row.</summary>
    public object? Value(string sql, params ReadOnlySpan<object> values) => Prepare(sql, values).ExecuteScalar();

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>Writes in one transaction: all is on the disk when this returns, and nothing when it throws.</summary>
    public void Write(Action write)
    {
        Run("BEGIN");
        try
        {
            write();
            Run("COMMIT");
        }
        catch
        {
            // Some failures have taken it back already.
            if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
                Run("ROLLBACK");
            throw;
        }
    }

    SqliteCommand Prepare(string sql, ReadOnlySpan<object> values)
    {
        if (!prepared.TryGetValue(sql, out var command))
        {
            prepared[sql] = command = new(sql, connection);
            for (var i = 1; i <= values.Length; i++)
                command.Parameters.Add(new() { ParameterName = $"${i}" });
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i];
        return command;
    }
}
