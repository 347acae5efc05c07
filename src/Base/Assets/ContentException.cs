namespace Base;

/// <summary>Content that breaks a rule: where, what, and the way out.</summary>
public sealed class ContentException(Place place, string message) : Exception($"{place}: {message}")
{
    public Place Place => place;
}
