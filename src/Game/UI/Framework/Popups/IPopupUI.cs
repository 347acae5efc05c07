using Engine.Core;

namespace Game.UI.Framework;

/// <summary>What <see cref="VezUIManager"/> opens and closes, one of each type.</summary>
public interface IPopupUI : IBaseUI
{
    PopupUIType GetPopupUIType();
    Transform GetTransform();

    /// <summary>The title that the lobby shows for it; "" for none.</summary>
    string GetPopupName();
}
