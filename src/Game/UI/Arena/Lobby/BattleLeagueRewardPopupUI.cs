using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>What each rank brings when the week is over.</summary>
public sealed class BattleLeagueRewardPopupUI : UIPopup
{
    [Content] ListModule<RankInfo> m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.BattleLeagueRewardPopupUI;

    public static void Open(BattleType type) =>
        Bus?.ShowHighPopupUI(PopupUIType.BattleLeagueRewardPopupUI, (int)type);

    protected override void OnShowPopup(object? obj)
    {
        m_scrollModule.OnEnter();
        m_scrollModule.Show(Tables.Rank.GetBattleRankList((BattleType)(int)obj!));
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();
}
