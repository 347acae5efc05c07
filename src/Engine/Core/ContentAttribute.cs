namespace Engine.Core;

/// <summary>
/// Content fills a component's public fields and properties, and copies of the object inherit them. This marks a field
/// that is not public for the same. Everything else starts in each copy as the class initialises it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ContentAttribute : Attribute;

/// <summary>
/// Marks a plain class whose objects belong to the component that holds them: content fills their fields, and a copy of
/// the component gets copies of them. Objects of other plain classes are shared with the copy.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RecordAttribute : Attribute;

/// <summary>Moves the steps of a component class before (negative) or behind those of the others.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order => order;
}
