using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// The drops that wishes of a kind have left, and the three boxes along their way. Only the one that they would bring
/// has colours.
/// </summary>
public sealed class GachaBonusBar : Component
{
    [Content] Slider m_BonusSlide;
    [Content] Text m_txtCurrentPoint;
    /// <summary>Children of the bar, each with a label.</summary>
    [Content] List<UIGrayScale> m_boxes = [];
    [Content] List<Text> m_txtBoxes = [];

    public void SetBonusPoint(GachaCategory category)
    {
        var points = MyHero.gachaPointData[(GachaPoint)category];
        var bonus = Tables.GachaBonus.FindContext((uint)category, true)!;
        m_BonusSlide.Value = (float)points / GachaRules.MostPoints;
        m_txtCurrentPoint.Value = CommonUtil.Amount(points);
        foreach (var (tier, box, label) in bonus.Tiers().Zip(m_boxes, m_txtBoxes))
        {
            box.GrayedOut = tier != bonus.TierFor(points);
            var place = (RectTransform)box.Transform;
            place.AnchorMin = place.AnchorMax = new((float)tier.Points / GachaRules.MostPoints, place.AnchorMin.Y);
            label.Value = CommonUtil.Amount(tier.Points);
        }
    }
}
