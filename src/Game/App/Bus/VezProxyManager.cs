namespace Game.App;

/// <summary>Holds the event bus.</summary>
public sealed class VezProxyManager : MonoSingleton<VezProxyManager>
{
    GameProxy? m_gameProxy;

    /// <summary>
    /// The event bus; null before the start and after the end of the game. Never a destroyed one, so <c>?.</c> serves
    /// here: <c>VezProxyManager.GetGameProxy()?.OnRefreshMoney();</c>
    /// </summary>
    public static GameProxy? GetGameProxy() => IsInstance() && Instance.m_gameProxy ? Instance.m_gameProxy : null;

    protected override void Init() => m_gameProxy = ComponentFactory.AddChildComponent<GameProxy>(Transform);
}
