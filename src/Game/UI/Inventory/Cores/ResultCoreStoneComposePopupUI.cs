using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The stones that have come out of the fire.</summary>
public sealed class ResultCoreStoneComposePopupUI : UIPopup
{
    [Content] RewardItem m_rewardItem;
    [Content] EffectSpot m_effect;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreStoneResultPopupUI;

    public override void OnCoreStoneComposeResult(int stoneID, int stoneCount)
    {
        m_rewardItem.SetInfo(new(RewardType.MATERIAL, (uint)stoneID, stoneCount), true);
        m_effect.Play();
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
    }
}
