using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>What one difficulty pays. It takes the boss's row.</summary>
public sealed class WorldBossClearRewardUI : UIPopup
{
    const uint Normal = 257030009;

    [Content] Text m_txtTitle;
    [Content] RewardItem phase1Reward, phase2Reward;
    [Content] List<RewardItem> m_listClearIconModule = [], m_listBonusIconModule = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossCrearReward;

    public static void Open(WorldBossInfo boss) => Bus?.ShowHighPopupUI(PopupUIType.WorldBossCrearReward, boss);

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not WorldBossInfo boss
            || Tables.WorldBossReward.GetWorldBossPhaseReward(boss.m_uWorldBossRewardTGIDRef) is not { } row)
        {
            OnClickHidePopupUI();
            return;
        }
        m_txtTitle.SetText(Normal + (uint)(boss.m_eWorldBossLevel - WorldBossLevel.NORMAL));
        phase1Reward.SetInfo(new(RewardType.MATERIAL, row.m_uPhase1RewardStorageTIDRef, row.m_iPhase1RewardCount), true);
        phase2Reward.SetInfo(new(RewardType.MATERIAL, row.m_uPhase2RewardStorageTIDRef, row.m_iPhase2RewardCount), true);
        SetRewardIcon(m_listClearIconModule, row.m_uPhase3SpecialRewardInfoTGIDRef);
        SetRewardIcon(m_listBonusIconModule, row.m_uPhase3RewardInfoTGIDRef);
    }

    static void SetRewardIcon(List<RewardItem> icons, uint group) =>
        RewardItem.Fill(icons, Tables.RewardInfo.GetRewardGroup(group).ConvertAll(row => new RewardInfo(row, 0)));
}
