namespace Game.UI.Framework;

/// <summary>What can be shown and hidden.</summary>
public interface IBaseUI
{
    /// <summary>Whether it is shown.</summary>
    bool Enabled { get; }

    void Show(object? argument);

    void Hide();

    /// <summary>Hides it past the UI manager, which goes on counting it among what is open.</summary>
    void OnHide();
}
