using Engine.Core;
using Game.Net;

namespace Game.App;

/// <summary>Holds what talks to the servers.</summary>
public sealed class VezNetworkManger : MonoSingleton<VezNetworkManger>
{
    static WebNet? m_cWebNet;

    /// <summary>Null before the start. Never a destroyed one, so <c>?.</c> serves here.</summary>
    public static WebNet? Web => m_cWebNet ? m_cWebNet : null;

    protected override void Init() => m_cWebNet = new GameObject("Web", Transform).Add<WebNet>();
}
