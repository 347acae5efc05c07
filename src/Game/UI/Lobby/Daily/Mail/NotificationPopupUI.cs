using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What the player could act on now, below the bell.</summary>
public sealed class NotificationPopupUI : ClaimPopup
{
    const uint NothingNew = 215000001;

    [Content] ClaimList<NotificationData> m_scrollModule = new();

    protected override uint Title => 0;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyNotificationUI;

    protected override void OnOpen(object? argument)
    {
        m_scrollModule.OnEnter(static () => Now.Notifications.OrderBy(notice => notice.Order));
        if (Now.NotificationCount > 0)
            return;
        OnClickHidePopupUI();
        MessagePopupExtension.SystemDlg(NothingNew);
    }

    protected override void OnFrame() => m_scrollModule.OnUpdate();

    protected override void Draw() => m_scrollModule.OnRefresh();

    public override void OnNotificationAdd(NotificationData noti) => Redraw();

    public override void OnNotificationRemove(NoticeType type) => Redraw();
}
