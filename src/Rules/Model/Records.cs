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

    public static List<TTo> Build<TFrom, TTo>(IEnumerable<TFrom> records, Func<TFrom, TTo> build)
    {
        var built = new List<TTo>();
        Each(records, record => built.Add(build(record)));
        return built;
    }
}
