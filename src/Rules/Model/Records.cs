using Google.Protobuf;
using Rules.Failures;

namespace Rules.Model;

/// <summary>
/// Walks lists that a server sent. One record that can't be taken, as its row is missing or its bytes are broken, leaves a
/// line in the log and nothing else: it must not cost the player the rest.
/// </summary>
static class Records
{
    public static void Each<T>(IEnumerable<T>? records, Action<T> take)
    {
        if (records == null)
            return;
        foreach (var record in records)
        {
            try
            {
                take(record);
            }
            catch (Exception e) when (e is BaseClientException or InvalidProtocolBufferException or KeyNotFoundException)
            {
                VezLogManager.Error("A {0} is left out: {1}", typeof(T).Name, e.Message);
            }
        }
    }

    /// <summary>Takes a single record with the same care. A server may leave it out.</summary>
    /// <returns>It was there, and is taken.</returns>
    public static bool One<T>(T? record, Action<T> take) where T : class
    {
        var isTaken = false;
        if (record != null)
            Each([record], one =>
            {
                take(one);
                isTaken = true;
            });
        return isTaken;
    }

    /// <summary>What is built from a record; none if it is missing, or can't be taken.</summary>
    public static TTo? BuildOne<TFrom, TTo>(TFrom? record, Func<TFrom, TTo?> build) where TFrom : class where TTo : class
    {
        var built = default(TTo);
        One(record, one => built = build(one));
        return built;
    }

    public static List<TTo> Build<TFrom, TTo>(IEnumerable<TFrom> records, Func<TFrom, TTo> build)
    {
        var built = new List<TTo>();
        Each(records, record => built.Add(build(record)));
        return built;
    }
}
