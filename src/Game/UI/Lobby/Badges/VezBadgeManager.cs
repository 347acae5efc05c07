using Engine.Core;
using Game.App;

namespace Game.UI.Lobby;

/// <summary>
/// Knows behind which buttons something waits. The answers are kept, and worked out again only where somebody says that
/// they may have changed: <see cref="BadgeManagerEventHandler"/> does so for what the bus tells. A screen shows one with
/// the cell Dot.
/// </summary>
public sealed partial class VezBadgeManager : MonoSingleton<VezBadgeManager>
{
    public interface INoticeObserver
    {
        /// <param name="changed">The addresses that were lit or put out, in small letters.</param>
        void OnBadgeEvent(IReadOnlyList<string> changed);
    }

    /// <summary>Somebody has said something to the player or in the guild since the chat was open last.</summary>
    public static bool isReceiveNewChatting
    {
        get;
        set
        {
            field = value;
            if (IsInstance())
                Instance.UpdateValueOfType(NoticeableType.Chat);
        }
    }

    readonly HierarchicalFlagStruct root = new("", null, null);
    readonly Dictionary<string, HierarchicalFlagStruct> m_caching = new(StringComparer.OrdinalIgnoreCase);
    readonly List<INoticeObserver> m_observers = [];
    Notificator m_notificatorComp;
    bool m_bDataInitialized;

    protected override void Init()
    {
        InitNoticeableFlags();
        m_notificatorComp = new(this);
        ConnectObserver(m_notificatorComp);
        GameObject.Add<BadgeManagerEventHandler>();
    }

    void InitNoticeableFlags()
    {
        foreach (var address in BadgeAddress.All)
        {
            var above = m_caching.GetValueOrDefault(BadgeAddress.Above(address), root);
            m_caching.Add(address, new(address, above, BadgeRules.FindCheckHandler(address)));
        }
    }

    /// <summary>A login has brought the player's data. Until the first one nothing is lit, and nothing is worked out.</summary>
    public void InitNoticeDatas()
    {
        m_bDataInitialized = true;
        UpdateValuesAll();
        m_notificatorComp.UpdateAll();
    }

    // ---- Reading

    public bool GetValue(string address) => FindOutAddress(address)?.Value ?? false;

    public bool GetValue(NoticeableType type) => GetValue(type.ToString());

    HierarchicalFlagStruct? FindOutAddress(string address)
    {
        if (!m_caching.TryGetValue(address, out var flag))
            VezLogManager.Warning("Flag address not found : \"<color=yellow>{0}</color>\"", address);
        return flag;
    }

    // ---- Working out

    /// <summary>Some rules walk through whole tables: this is for when everything may have changed.</summary>
    public void UpdateValuesAll()
    {
        if (m_bDataInitialized)
            UpdateObserver(root.Update());
    }

    /// <summary>With all that is below it.</summary>
    public void UpdateValueOfAddress(string address)
    {
        if (m_bDataInitialized && FindOutAddress(address)?.Update() is [_, ..] changed)
            UpdateObserver(changed);
    }

    public void UpdateValueOfType(NoticeableType type) => UpdateValueOfAddress(type.ToString());

    // ---- Observers

    /// <summary>They are told in the order in which they connected last.</summary>
    public void ConnectObserver(INoticeObserver observer)
    {
        m_observers.Remove(observer);
        m_observers.Add(observer);
    }

    public void DisconnectObserver(INoticeObserver observer) => m_observers.Remove(observer);

    void UpdateObserver(List<string> changed)
    {
        m_observers.RemoveAll(observer => observer is EngineObject gone && !gone);
        // An observer may show or hide something with dots on it, and those come and go meanwhile.
        foreach (var observer in m_observers.ToArray())
            if (m_observers.Contains(observer))
                observer.OnBadgeEvent(changed);
    }
}
