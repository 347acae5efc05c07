using Game.App;
using Game.Model;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

public enum RuneSelectMode
{
    Default = 0,
    RuneCompose = 1,
    RunePromotion = 2,
    RuneLock = 3,
    RuneUnLock = 4,
}

/// <summary>The list of the hero's runes, a tab for each colour.</summary>
public sealed class LobbyRuneInventoryScroll : BagList<RuneData, RuneEquipSlot, RuneSelectMode>
{
    /// <summary>What the materials of a work have to be like; none while anything would do.</summary>
    public ItemRuneInfo? Like { get; private set; }

    public override bool IsTabFixed => Mode == RuneSelectMode.RunePromotion && Like != null;

    protected override (RuneSelectMode Lock, RuneSelectMode Unlock) LockModes =>
        (RuneSelectMode.RuneLock, RuneSelectMode.RuneUnLock);
    protected override uint NoneYetText => 207090003;
    protected override uint EmptyText => IsWork ? Texts.NoOtherRuneLikeIt : base.EmptyText;

    bool IsWork => Mode is RuneSelectMode.RuneCompose or RuneSelectMode.RunePromotion;

    /// <param name="idx">The rune that the others have to be like; 0 for none.</param>
    public void SetSelectTypeScroll(long idx)
    {
        Like = MyHero.GetRune(idx)?.context;
        if (Like != null)
            SetTab(Like.m_eEquipSlot);
    }

    protected override IEnumerable<RuneData> GetScrollList() =>
        RuneSort(MyHero.rune_inventory.Values.Where(rune => rune.context.m_eEquipSlot == Tab && IsListed(rune)), m_sortType);

    protected override Action<SelectItemData>? EventOfMode(GameProxy bus) => Mode switch
    {
        RuneSelectMode.RuneCompose => bus.OnSelectStrengthenItem,
        RuneSelectMode.RunePromotion => bus.OnSelectPromotionItem,
        _ => null,
    };

    /// <summary>What a work could take of this tab, the weakest first.</summary>
    public IEnumerable<long> GetFitting() =>
        GetScrollList().OrderBy(rune => rune.Quality).Select(rune => rune.rune_idx);

    bool IsListed(RuneData rune) => IsWork
        ? !rune.equipped && !rune.isLock && (Like == null || Forge.AreAlike(rune.context, Like))
        : FitsLockMode(rune.isLock);

    /// <summary>Each order falls back on the keys of those after it.</summary>
    public static IEnumerable<RuneData> RuneSort(IEnumerable<RuneData> runes, SortType order)
    {
        return order switch
        {
            SortType.NEW => ByGrade(runes
                .OrderByDescending(rune => VezBadgeManager.Instance.GetIsNewRune(rune.rune_idx))
                .ThenByDescending(rune => rune.equipped)),
            SortType.BASE => ByGrade(runes.OrderBy(rune => rune.context.m_eEquipSlot)),
            SortType.PROPERTY => ByValue(runes.OrderByDescending(rune => rune.context.m_eSubClass)),
            SortType.STAT => ByValue(runes.OrderBy(_ => 0)),
            SortType.GET => runes.OrderBy(rune => rune.rune_idx),
            _ => runes,
        };

        static IEnumerable<RuneData> ByGrade(IOrderedEnumerable<RuneData> runes) =>
            ByValue(runes.ThenByDescending(rune => rune.grade).ThenByDescending(rune => rune.context.m_eSubClass));

        static IEnumerable<RuneData> ByValue(IOrderedEnumerable<RuneData> runes) =>
            runes.ThenByDescending(rune => rune.value).ThenBy(rune => rune.rune_idx);
    }
}
