using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A few choices that fold out of a button. A touch anywhere else folds them in again.</summary>
public sealed class DropMenu : Component
{
    public bool IsOpen => GameObject.ActiveSelf;

    public void Open() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);
}
