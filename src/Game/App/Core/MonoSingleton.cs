using Engine.Core;

namespace Game.App;

/// <summary>
/// A manager: one component of its class, reached from anywhere by <see cref="Instance"/>. It lives as long as its
/// object. What must not bring a manager into being (clearing up, optional calls) asks <see cref="IsInstance"/> first.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? m_Instance;

    /// <summary>The manager, made on first use if no scene holds one.</summary>
    public static T Instance
    {
        get
        {
            if (m_Instance)
                return m_Instance;
            m_Instance = GameObject.FindFirst<T>();
            return m_Instance ? m_Instance : m_Instance = new GameObject(typeof(T).FullName!).Add<T>();
        }
    }

    public static bool IsInstance() => m_Instance;

    /// <summary>
    /// The first of its class takes the place; another one stays idle. A manager that overrides this is found by its
    /// first <see cref="Instance"/> and gets no <see cref="Init"/>.
    /// </summary>
    protected override void OnCreate()
    {
        if (m_Instance)
            return;
        m_Instance = (T)this;
        Init();
    }

    /// <summary>Called once, when the manager has taken its place.</summary>
    protected virtual void Init() { }

    protected override void OnQuit() => m_Instance = null;
}
