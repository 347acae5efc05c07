using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.UI.Arena;

/// <summary>What each rank brings when the week is over.</summary>
public sealed class BattleLeagueRewardPopupUI : UIPopup
{
    public sealed class LeagueRewardScroll : BaseInventoryModule<RankInfo>
    {
        internal BattleType Type;

        protected override IEnumerable<RankInfo> GetScrollList() => VezTemplateManager.Rank.GetBattleRankList(Type);
    }

    [Content] LeagueRewardScroll m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.BattleLeagueRewardPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_scrollModule.Type = (BattleType)(obj as int? ?? 0);
        m_scrollModule.OnEnter();
        m_scrollModule.OnRefresh();
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();

    protected override void OnFrame() => m_scrollModule.OnUpdate();
}
