using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Stays over the scene that follows until that is ready to be seen.</summary>
public sealed class LoadingMainUI : BaseMainUI
{
    protected override void OnStart() => GameObject.MakePersistent();

    /// <summary>Who looks at it is waiting already, and has nothing to press.</summary>
    public override void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha) { }
}
