using System.Numerics;

namespace Game.UI.Framework;

/// <summary>Tells what lies under the finger.</summary>
public sealed class ToolTipDialog() : BaseMessage(PopupUIType.MsgToolTip)
{
    /// <summary>The sprite of it; "" for none.</summary>
    public string iconPath = "";

    /// <summary>The pixel that was pressed.</summary>
    public Vector2 position;
}
