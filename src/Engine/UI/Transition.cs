namespace Engine.UI;

/// <summary>How a control shows its state.</summary>
public enum Transition
{
    None,
    /// <summary>A colour is laid over its graphic.</summary>
    Tint,
    /// <summary>Its image shows another sprite.</summary>
    Sprites,
}
