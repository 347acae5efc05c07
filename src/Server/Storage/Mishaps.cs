using Google.Protobuf;
using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Server.Storage;

/// <summary>What goes wrong with the disk, in words.</summary>
static class Mishaps
{
    /// <summary>Tells what to do about a failure; null for one that has nothing to do with the disk.</summary>
    public static string? Explain(Exception failure) => failure switch
    {
        DamagedException => failure.Message,
        SqliteException { SqliteErrorCode: SQLITE_FULL } => "The disk is full: make room on it.",
        _ when IsDamage(failure) =>
            $"{Store.FileName} is damaged. The next start goes back to its copy, if that is sound.",
        SqliteException { SqliteErrorCode: SQLITE_IOERR or SQLITE_CANTOPEN or SQLITE_READONLY } or IOException =>
            $"The disk can't be written to; it may be full. ({failure.Message})",
        UnauthorizedAccessException => $"{failure.Message} Does it belong to another user?",
        _ => null,
    };

    /// <summary>Something that is kept can't be read any more. Room on the disk would not help.</summary>
    public static bool IsDamage(Exception failure) =>
        failure is DamagedException
            or InvalidProtocolBufferException
            or SqliteException { SqliteErrorCode: SQLITE_CORRUPT or SQLITE_NOTADB }
            or SqliteException { SqliteExtendedErrorCode: SQLITE_IOERR_READ };
}
