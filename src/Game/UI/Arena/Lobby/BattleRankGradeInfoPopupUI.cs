using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The grades of a league from the lowest up, and after them the first place.</summary>
public sealed class BattleRankGradeInfoPopupUI : UIPopup
{
    const uint FromPoints = 255030002, UpToPlace = 255030004;
    const int MIN_TIER = 5, MasterTier = 9;

    [Record]
    public sealed class Row
    {
        public RankBadge Rank = null!;
        public Text Title = null!, Condition = null!;
    }

    [Content] List<Row> m_Rows = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.BattleRankGradeInfoPopupUI;

    public static void Open(BattleType type) =>
        Bus?.ShowHighPopupUI(PopupUIType.BattleRankGradeInfoPopupUI, (int)type);

    protected override void OnShowPopup(object? obj)
    {
        var type = (BattleType)(int)obj!;
        var ranks = Tables.Rank;
        foreach (var (i, row) in m_Rows.Index())
        {
            var grade = (RankGrade)Math.Min(i + 1, (int)RankGrade.LEGEND);
            var isTop = i >= (int)RankGrade.LEGEND;
            row.Rank.Set(grade, 0, isTop ? 1 : 0);
            if (isTop)
            {
                row.Title.SetTextFormat(Texts.Place, 1);
                row.Condition.SetTextFormat(Texts.Place, 1);
                continue;
            }
            row.Title.SetText(ranks.GetRankGradeName(grade, type));
            var tier = grade == RankGrade.MASTER ? MasterTier : MIN_TIER;
            if (grade == RankGrade.LEGEND)
                row.Condition.SetTextFormat(UpToPlace, ranks.GetArenaViewRankMin(grade, tier, type));
            else
                row.Condition.SetTextFormat(FromPoints, ranks.GetArenaViewRankPointMin(grade, tier, type));
        }
    }
}
