namespace Base;

/// <summary>
/// The name of a sound or of music, in a row of a table or a component of content's. "./tool check" says when there is
/// none of that name.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HeardAttribute : Attribute;
