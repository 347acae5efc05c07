namespace Game.UI.Framework;

/// <summary>Something that the player has got.</summary>
public sealed class OpenGetMessage() : BaseMessage(PopupUIType.MsgOpenGet)
{
    /// <summary>The sprite of it; "" for none.</summary>
    public string iconPath = "";
}
