using Engine.Core;

namespace Game.UI.Framework;

/// <summary>What <see cref="VezUIManager"/> opens and closes, one of each type.</summary>
public interface IPopupUI
{
    bool Enabled { get; }
    PopupUIType GetPopupUIType();
    Transform GetTransform();

    /// <summary>The title that the lobby shows for it; "" for none.</summary>
    string GetPopupName();

    void Show(object? argument);
    void Hide();
}
