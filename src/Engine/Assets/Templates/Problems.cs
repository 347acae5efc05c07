using System.Reflection;

namespace Engine.Assets.Templates;

/// <summary>
/// What is wrong with a tree. The game stops at the first mistake; a check goes on and lists them all.
/// </summary>
sealed class Problems(List<ContentException>? found = null)
{
    /// <summary>Whether a mistake is written down and the work goes on.</summary>
    public bool AreListed => found != null;

    public void Add(ContentException problem)
    {
        if (found == null)
            throw problem;
        found.Add(problem);
    }

    /// <summary>Takes a step, and adds the mistake that stops it.</summary>
    public T? Try<T>(Func<T> step)
    {
        try
        {
            return step();
        }
        catch (ContentException e)
        {
            Add(e);
            return default;
        }
    }

    public void Try(Action step) => Try(() => { step(); return true; });

    /// <summary>Does what a setting says. Whatever stops it is a mistake in that setting.</summary>
    public void Try(Setting setting, Action step) => Try(() =>
    {
        try
        {
            step();
        }
        catch (Exception e) when (e is not ContentException)
        {
            throw setting.Place.Error($"{setting.Name}: {ReasonOf(e)}");
        }
    });

    /// <summary>What a property says that refuses a value, without what .NET adds behind it.</summary>
    static string ReasonOf(Exception e)
    {
        if (e is TargetInvocationException { InnerException: { } inner })
            e = inner;
        var end = e is ArgumentException ? e.Message.IndexOf(" (Parameter '", StringComparison.Ordinal) : -1;
        return end < 0 ? e.Message : e.Message[..end];
    }
}
