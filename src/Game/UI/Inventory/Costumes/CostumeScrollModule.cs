using Game.App;
using Game.Model;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

public enum CostumeSelectMode
{
    Default = 0,
    CostumePromotion = 1,
    CostumeAwake = 2,
    CostumeAwakeShift = 3,
    CostumeCustomize = 4,
    CostumeChangeColor = 5,
    MultiSelectLock = 6,
    MultiSelectUnLock = 7,
}

/// <summary>The list of the hero's costumes. During a work it holds what can go into that.</summary>
public sealed class CostumeScrollModule : BagList<Costume, InventoryType, CostumeSelectMode>
{
    protected override (CostumeSelectMode Lock, CostumeSelectMode Unlock) LockModes =>
        (CostumeSelectMode.MultiSelectLock, CostumeSelectMode.MultiSelectUnLock);

    protected override uint NoneYetText => 207090027;

    protected override IEnumerable<Costume> GetScrollList() =>
        ItemSort(MyHero.CostumeTypeList.GetValueOrDefault(Tab, []).Where(IsListed), m_sortType);

    protected override Action<SelectItemData>? EventOfMode(GameProxy bus) => Mode switch
    {
        CostumeSelectMode.CostumePromotion => bus.OnSelectPromotionItem,
        CostumeSelectMode.CostumeAwake => bus.OnSelectAwake,
        CostumeSelectMode.CostumeAwakeShift => bus.OnSelectAwakeShift,
        CostumeSelectMode.CostumeCustomize => bus.OnSelectCustomize,
        _ => null,
    };

    bool IsListed(Costume costume)
    {
        if (Mode is < CostumeSelectMode.CostumePromotion or > CostumeSelectMode.CostumeCustomize)
            return FitsLockMode(costume.IsLock);
        return MyHero.GetCostume(GetMultiTarget()) is { } target && costume != target && !costume.IsLock && Mode switch
        {
            CostumeSelectMode.CostumeAwakeShift =>
                Tailor.AreAlike(costume.context, target.context) && costume.Awake < target.Awake,
            CostumeSelectMode.CostumeCustomize => !costume.Equipped && Tailor.CanLendLook(costume, target),
            _ => !costume.Equipped && Tailor.AreAlike(costume.context, target.context),
        };
    }

    /// <summary>Each order falls back on the keys of those after it.</summary>
    static IEnumerable<Costume> ItemSort(IEnumerable<Costume> costumes, SortType order) => order switch
    {
        SortType.NEW => ByGrade(costumes
            .OrderByDescending(costume => VezBadgeManager.Instance.GetIsNewCostum(costume.CostumeIdx))
            .ThenByDescending(costume => costume.Equipped)),
        SortType.BASE => ByGrade(costumes.OrderByDescending(costume => costume.Equipped)),
        SortType.PROPERTY => ByGrade(costumes.OrderBy(_ => 0)),
        _ => costumes.OrderBy(costume => costume.CostumeIdx),
    };

    static IEnumerable<Costume> ByGrade(IOrderedEnumerable<Costume> costumes) => costumes
        .ThenByDescending(costume => costume.Grade)
        .ThenBy(costume => costume.context.m_eSubClass)
        .ThenByDescending(costume => costume.context.m_eItemAttribute)
        .ThenBy(costume => costume.CostumeIdx);
}
