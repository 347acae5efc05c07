using Engine.Core;

namespace Game.UI.Lobby;

/// <summary>
/// The dot on a button, seen while any of its addresses is lit. It needs nothing of its screen: see the cell Dot.
/// </summary>
public sealed class LobbyAlram : Component, VezBadgeManager.INoticeObserver
{
    /// <summary>Several for a button that folds others out.</summary>
    [Content] List<string> m_addresses = [];
    [Content] GameObject m_goBadge;

    protected override void OnEnable()
    {
        if (!VezBadgeManager.IsInstance())
            return; // looked at without a game, all dots are seen
        VezBadgeManager.Instance.ConnectObserver(this);
        CheckBadgeAll();
    }

    protected override void OnDisable()
    {
        if (VezBadgeManager.IsInstance())
            VezBadgeManager.Instance.DisconnectObserver(this);
    }

    /// <summary>For a row or a tab that stands for something else each time.</summary>
    public void SetAddress(params string[] addresses)
    {
        m_addresses = [.. addresses];
        CheckBadgeAll();
    }

    public void OnBadgeEvent(IReadOnlyList<string> changed) => CheckBadgeAll();

    void CheckBadgeAll() => m_goBadge.SetActive(m_addresses.Exists(VezBadgeManager.Instance.GetValue));

    [ContentRule]
    static void AddressesExist(LobbyAlram dot, ContentReport report)
    {
        foreach (var address in dot.m_addresses.Except(BadgeAddress.All, StringComparer.OrdinalIgnoreCase))
            report.Add($"there is no badge {address}{Nearest.Hint(address, BadgeAddress.All)}");
    }
}
