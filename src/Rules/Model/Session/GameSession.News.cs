using Rules.Tables;

namespace Rules.Model;

/// <summary>What is new: things that nobody has looked at, notices, mail.</summary>
partial class GameSession
{
    /// <summary>Something changed that a mark in the lobby shows. It is named by the mark's address.</summary>
    public event Action<string>? BadgeChanged;

    internal void ChangeBadge(string address) => BadgeChanged?.Invoke(address);

    // Indexes of what the hero got and nobody has looked at. They outlive the program.
    public readonly List<long> GetNewItemIDXs = [];
    public readonly List<long> GetNewRuneIDXs = [];
    public readonly List<long> GetNewCoreIDXs = [];
    public readonly List<long> GetNewCostumeIDXs = [];

    /// <summary>What is new in the storage box, by the ids of its rows.</summary>
    public readonly List<uint> GetNewStorageIDs = [];

    void ClearNew()
    {
        GetNewItemIDXs.Clear();
        GetNewRuneIDXs.Clear();
        GetNewCoreIDXs.Clear();
        GetNewCostumeIDXs.Clear();
        GetNewStorageIDs.Clear();
    }

    public void AddNewStorageItemId(uint id)
    {
        if (GetNewStorageIDs.Contains(id))
            return;
        GetNewStorageIDs.Add(id);
        ChangeBadge("Hero_Storage_New");
    }

    public void RemoveNewStorageItemId(uint id)
    {
        if (GetNewStorageIDs.Remove(id))
            ChangeBadge("Hero_Storage_New");
    }

    public bool GetHasNewStorageItemOfType(StorageCategory type) =>
        GetNewStorageIDs.Any(id => VezTemplateManager.Storage.FindContext(id)?.m_eStorageCategory == type);

    /// <summary>There is unread mail.</summary>
    public bool IsNewPost
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ChangeBadge("Mail");
        }
    }

    /// <summary>Tells the player that something was opened or won, when a screen asks for such notices.</summary>
    public void Announce(string text, string iconPath) => News.Announced?.Invoke(text, iconPath);

    // ---- The list of notices in the lobby

    readonly OrderedDictionary<NoticeType, NotificationData> m_dicNotifications = [];

    public IReadOnlyList<NotificationData> Notifications => m_dicNotifications.Values;

    public int NotificationCount => m_dicNotifications.Count;

    /// <summary>Something waits for the player, or no longer does.</summary>
    public void SetNotification(NoticeType type, bool value)
    {
        if (value)
            AddNotification(type);
        else
            RemoveNotification(type);
    }

    public NotificationData? FindNotificationType(NoticeType type) => m_dicNotifications.GetValueOrDefault(type);

    void AddNotification(NoticeType type)
    {
        if (FindNotificationType(type) == null && VezTemplateManager.Notice.FindContext((uint)type) is { } row)
        {
            m_dicNotifications.Add(type, new(row));
            News.NoticeAdded?.Invoke(m_dicNotifications[type]);
        }
    }

    void RemoveNotification(NoticeType type)
    {
        if (m_dicNotifications.Remove(type))
            News.NoticeRemoved?.Invoke(type);
    }
}
