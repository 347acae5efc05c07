using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The emblem of a rank, with its tier where it has one.</summary>
public sealed class RankBadge : Component
{
    public const string TopHonor = "UI/Rank_Icon/Rank_Top_Honor";

    /// <summary>The first so many of the masters bear the emblem of legends.</summary>
    public const int Legends = 10;

    [Content] Image m_RankImage;

    /// <summary>The number of the tier. Its parent is the plate behind it, and goes with it.</summary>
    [Content] Text m_TierText;

    /// <param name="ranking">Among masters the place decides on the emblem; 0 leaves that to the row.</param>
    public void Set(long rankId, long ranking = 0)
    {
        var row = Tables.Rank.FindContext((uint)rankId) ?? new();
        Set(row.m_eViewRankGrade, row.m_iTier, ranking);
    }

    /// <inheritdoc cref="Set(long, long)"/>
    public void Set(RankGrade grade, int tier, long ranking = 0)
    {
        var shown = grade;
        if (grade >= RankGrade.MASTER && ranking != 0)
            shown = ranking is > 0 and <= Legends ? RankGrade.LEGEND : RankGrade.MASTER;
        m_RankImage.Sprite = grade >= RankGrade.MASTER && ranking == 1
            ? GameData.GetPVPRankIcon(TopHonor)
            : GameData.GetPVPRankIcon(shown, BattleType.TEAM);
        m_RankImage.Color = grade == RankGrade.NONE ? new(0.45f, 0.5f, 0.62f) : Engine.Graphics.Color.White;
        m_TierText.Transform.Parent!.GameObject.SetActive(grade is >= RankGrade.BRONZE and <= RankGrade.CRYSTAL && tier > 0);
        m_TierText.Value = tier.ToString();
    }
}
