namespace Engine.UI;

/// <summary>
/// Marks a component class whose objects stand in the UI, so content gives them a <see cref="RectTransform"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UsesRectAttribute : Attribute;
