using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>Whom the player hears nothing of.</summary>
public sealed class ChattingBlockPopupUI : UIPopup
{
    [Content] ListModule<ChattingTargetBase> m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.ChattingBlockListUI;

    protected override void OnShowPopup(object? obj)
    {
        m_scrollModule.OnEnter();
        OnChattingBlockListRefresh();
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();

    public override void OnChattingBlockListRefresh() =>
        m_scrollModule.Show(Now.chattingBlockList.FindAll(target => target.nickName != ""), keepsPlace: true);
}

/// <summary>Somebody whom the player hears nothing of, with the way to change that.</summary>
public sealed class ChattingBlockNickName : BaseScrollItem
{
    [Content] Text m_txtTargetName;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver) =>
        m_txtTargetName.Value = (data as ChattingTargetBase)?.nickName ?? "";

    public void OnClickBlockCancel()
    {
        Now.Unblock(m_txtTargetName.Value);
        Bus?.OnChattingBlockListRefresh();
    }
}
