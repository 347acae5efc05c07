using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>What so many matches of a day bring at the hero's grade.</summary>
public sealed class BattleDailyRewardPopupUI : UIPopup
{
    const uint OfTeams = 255040002, OfDuels = 254010005, Matches = 255050006;

    [Record]
    public sealed class BattleDailyRewardItem
    {
        public GameObject m_goRow = null!, m_CompleteObject = null!;
        public Text m_PlayCountText = null!;
        public MoneyRow m_DailyReward = null!;
    }

    [Content] Text m_BattleDaliyInfoText;
    [Content] List<BattleDailyRewardItem> m_Rows = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.BattleDailyRewardPopupUI;

    public static void Open(BattleType type) =>
        Bus?.ShowHighPopupUI(PopupUIType.BattleDailyRewardPopupUI, (int)type);

    protected override void OnShowPopup(object? obj)
    {
        var type = (BattleType)(int)obj!;
        var steps = GetRewardModule.StepsOfTheDay(type);
        m_BattleDaliyInfoText.SetText(type == BattleType.TEAM ? OfTeams : OfDuels);
        foreach (var (i, row) in m_Rows.Index())
        {
            row.m_goRow.SetActive(i < steps.Count);
            if (i >= steps.Count)
                continue;
            row.m_CompleteObject.SetActive(i < MyHero.StandingIn(type).DailyReceiveRewardCount);
            row.m_PlayCountText.SetTextFormat(Matches, $"<color=Gold>{steps[i].m_iPlayValue}</color>");
            row.m_DailyReward.Set(MoneyRow.Of(steps[i].m_iGold, steps[i].m_iCashBonus, steps[i].m_iHonorPoint));
        }
    }
}
