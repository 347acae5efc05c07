namespace Base;

/// <summary>
/// Marks a static method that looks for content which the code beside it could not work with. "./tool check" finds it
/// and calls it: once, for each component of a class in each tree, or with a data table:
/// <code>
/// [ContentRule]
/// static void RowsHaveHeight(ScrollView view, ContentReport report)
/// </code>
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ContentRuleAttribute : Attribute;
