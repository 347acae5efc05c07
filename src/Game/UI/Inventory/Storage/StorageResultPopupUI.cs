using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>Shows rewards one at a time. It is opened with a queue of <see cref="RewardInfo"/>.</summary>
public sealed class StorageResultPopupUI : UIPopup
{
    [Content] RewardItem m_rewardItem;
    [Content] EffectSpot m_effect;

    Queue<RewardInfo> m_rewardList = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.StorageResult;

    protected override void OnShowPopup(object? obj)
    {
        m_rewardList = obj as Queue<RewardInfo> ?? [];
        OnClickConfirm();
    }

    public void OnClickConfirm()
    {
        if (!m_rewardList.TryDequeue(out var reward))
        {
            OnClickHidePopupUI();
            return;
        }
        VezSoundManager.Instance.PlayUISound("button_gotchaopen");
        m_rewardItem.SetInfo(reward, true);
        m_effect.Play();
    }
}
