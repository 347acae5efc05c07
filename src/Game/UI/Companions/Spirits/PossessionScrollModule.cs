using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>All spirits, the hero's own first.</summary>
public sealed class PossessionScrollModule : BaseInventoryModule<PossessionData>
{
    protected override IEnumerable<PossessionData> GetScrollList() => MyHero.Spirits
        .OrderByDescending(spirit => (spirit.IsSommon, spirit.IsEquipped, spirit.Grade, spirit.AwakeStep, spirit.IDX));

    public override void OnSelectEvent(BaseScrollItem value) =>
        Bus?.OnSelectItemPreview(new() { ID = value.ITEM_ID, IDX = value.ITEM_IDX });
}

public sealed class PossessionScrollItemModule : CompanionTile
{
    [Content] List<GameObject> ListStarGrade = [];

    protected override void Draw(object? data)
    {
        if (data is not PossessionData spirit)
            return;
        Draw(spirit, spirit.PossessionInfo.m_uNameStringTIDRef, spirit.BigIcon, (GradeType)spirit.Grade, spirit.IsEquipped,
            spirit.GetIsSummonable() || spirit.GetIsPromotable() || spirit.GetAwakable());
        for (var i = 0; i < ListStarGrade.Count; i++)
            ListStarGrade[i].SetActive(i < spirit.AwakeStep);
    }
}
