namespace Base;

/// <summary>Takes down what the rules find, each breach once.</summary>
public sealed class ContentReport
{
    readonly List<string> breaches = [];
    readonly HashSet<string> known = [];

    public IReadOnlyList<string> Breaches => breaches;

    /// <summary>The element of the component that is being looked at.</summary>
    public Place Place { get; internal set; }

    /// <summary>Where a row of a table stands in its source.</summary>
    public Func<object, Place>? PlaceOf { private get; set; }

    /// <summary>Something is wrong with the component or table that the rule was called for.</summary>
    public void Add(string message) => Add(Place, message);

    /// <summary>Something is wrong with a row of the table.</summary>
    public void Add(object row, string message) => Add(PlaceOf?.Invoke(row) ?? Place, message);

    public void Add(Place place, string message) => Add(place.Error(message));

    public void Add(ContentException problem)
    {
        if (known.Add(problem.Message))
            breaches.Add(problem.Message);
    }
}
