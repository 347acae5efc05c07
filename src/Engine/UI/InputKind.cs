namespace Engine.UI;

/// <summary>What a player can write into an <see cref="InputField"/>.</summary>
public enum InputKind
{
    Any,
    Number,
    /// <summary>Shown as dots, and never copied.</summary>
    Password,
}
