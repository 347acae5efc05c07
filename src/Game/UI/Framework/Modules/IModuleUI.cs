namespace Game.UI.Framework;

/// <summary>
/// A part of a screen that its owner leads: entered when it opens, refreshed when its data change, disposed when it closes,
/// and destroyed with the owner.
/// </summary>
public interface IModuleUI
{
    bool IsModuleActive { get; }
    bool IsActive();
    void OnEnter();
    void OnRefresh();
    void OnDispose();
    void OnDestroy();
}
