using System.Collections;
using Engine.Core;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A raid that was won. Its soul stones have a place of their own.</summary>
public sealed class RaidResultPopupUI : BaseResultPopupUI
{
    const float SoulSeconds = 0.5f;

    [Content] GameObject m_goSoulStone;
    [Content] RewardItem m_rewardSoulStone;

    protected override float GainSeconds => 1;

    protected override MsgID ClearRequest => MsgID.MsgClearRaid;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameRaidResultUI;

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        m_goSoulStone.SetActive(false);
        BlurBattle();
        if (obj is not true)
            return;
        Web?.ReqClearRaid(Now.SelectedRaidID, Now.SelectedRaidIDX);
        VezGameServicesManager.Instance.OnConfirmLeaderBoard(m_iClearSec);
    }

    public override void OnResClearRaid(RaidContentsResult resultInfo) => Present(resultInfo);

    protected override IEnumerator SpecialRewardDirect()
    {
        var rewards = m_resultData!.RewardList;
        if (rewards.Find(reward => reward.SavedType == RewardType.SOULSTONE) is not { } souls)
            yield break;
        rewards.Remove(souls);
        m_goSoulStone.SetActive(souls.Value > 0);
        m_rewardSoulStone.SetInfo(souls, true);
        yield return UpdateCall(SoulSeconds, 0, souls.Value, SetSoulCount);
    }

    void SetSoulCount(float value) => m_rewardSoulStone.SetCount((int)value);
}
