namespace Engine.UI;

/// <summary>What a player can write into an <see cref="InputField"/>.</summary>
public enum InputKind
{
    Any,
    Number,
    /// <summary>An address, a code or a command: no key writes Korean there.</summary>
    Latin,
    /// <summary>Shown as dots, and never copied.</summary>
    Password,
}
