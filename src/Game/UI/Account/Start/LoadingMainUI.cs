using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Stays over the scene that follows until that is ready to be seen.</summary>
public sealed class LoadingMainUI : BaseMainUI
{
    protected override void OnStart() => GameObject.MakePersistent();
}
