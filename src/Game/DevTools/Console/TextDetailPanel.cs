/*
 * Copies the string handed over on opening into its one label; anything else, null included, shows
 * as empty text.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.DevTools;

/// <summary>Shows one text in full.</summary>
public sealed class TextDetailPanel : UIPopup
{
    [Content] Text m_txtValue;

    public override PopupUIType GetPopupUIType() => PopupUIType.ConsoleTextDetailUI;

    protected override void OnShowPopup(object? obj) => m_txtValue.Value = obj as string ?? "";
}
