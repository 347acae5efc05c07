namespace Engine.Assets;

/// <summary>Takes down what the rules find, each breach once.</summary>
public sealed class ContentReport
{
    readonly List<string> breaches = [];
    readonly HashSet<string> known = [];

    public IReadOnlyList<string> Breaches => breaches;

    /// <summary>The element of the component that is being looked at.</summary>
    public Place Place { get; internal set; }

    /// <summary>Something is wrong with the component that the rule was called for.</summary>
    public void Add(string message) => Add(Place, message);

    public void Add(Place place, string message) => Add(place.Error(message));

    public void Add(ContentException problem)
    {
        if (known.Add(problem.Message))
            breaches.Add(problem.Message);
    }
}
